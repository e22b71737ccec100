// The hits of a scene: "hits.xml", and the names and colours in the art of its hit layer.

#include "check-content/artLookups.h"
#include "check-content/checks.h"
#include "engine/util/DataUtils.h"
#include "game/creators/scene/hitKinds.h"
#include "game/data/scene/hit/HitType.h"
#include "platform/display/snapshot.h"

namespace check {
namespace {

using namespace platform;
namespace HitType = game::HitType;

// Compares hits.xml with the art of the hit layer from both sides. examineHits starts from the
// entries, and looks for their clip or paint and for what each component needs; examineHitNames
// starts from the clips, and looks for those whose name alone makes them a hit. Each builds the
// layer with instantiateHitLayer: without one, the first still checks the components, while the
// second has nothing to do. The kinds come from the game's own tables, findHitKind and HitType.
void hitKind(const Place& place, const std::string& word) {
    if (!game::findHitKind(word)) place.fault(fmt::format("\"{}\" is no kind of hit: hitKinds.cpp lists them", word));
}

void hitColour(const Place& place, const std::string& value) {
    const double colour = toNumber(value);
    // The range is negated so that a NaN would be refused too, as every comparison with it is
    // false. Zero is left out because examineHits takes it for "no colour" and paintedColours
    // skips it.
    if (!(colour >= 1 && colour <= 0xFFFFFF))
        place.fault(fmt::format("\"{}\" is no hit colour: write 0xFFCC00", value));
}

// One list serves all kinds of component, so it only says what may stand there and in what form.
// What a certain kind cannot do without is checked in examineHitComponent.
std::vector<Rule> hitComponent() {
    std::vector<Rule> rules{must("@type", hitKind),
                            {"visible", hitClip, {{"@followProperties"}}},
                            {"visibles", each<hitClip>},
                            {"velocity", number, xy()},
                            {"points", nothing, {{"*", nothing, {must("x", number), must("y", number)}}}},
                            {"hitChild"},
                            {"event"},
                            {"type"}};
    for (const char* name : {"acceleration", "friction", "knockBackVelocity"}) rules.push_back({name, nothing, xy()});
    for (const char* name :
         {"stickToPlatforms", "overrideVelocity", "loop", "pause", "velocityByHitAngle", "sceneWide"})
        rules.push_back({name, flag});
    for (const char* name : {"rotationVelocity", "bounce", "knockBackCooldown", "knockBackInterval", "splashColor1",
                             "splashColor2", "density", "viscosity", "rebound", "radius", "lineColor", "lineSize",
                             "motionRate", "visualHeight", "visualWidth", "alpha", "surface", "offsetX", "offsetY"})
        rules.push_back({name, number});
    // The content of these two is accepted as it is.
    for (const char* name : {"e", "emitter"}) rules.push_back({name, nothing, anything()});
    return rules;
}

// Returns the colours of the hit bitmap, rasterised as the game does it.
std::set<Color> paintedColours(const Clip& layer) {
    const Ref<DisplayObject> art = layer.getChildByName(HitType::BITMAP_HITS_CLIP);
    // Without the clip the box is empty too, so the next line returns before `art` is
    // dereferenced.
    const Rectangle box = art ? art->localBounds().box() : Rectangle{};
    if (box.empty()) return {};
    // Half the size and one pixel more: a box 100 wide gives a bitmap 51 wide.
    const auto bitmap = make<Surface>(toInt(box.width / 2 + 1), toInt(box.height / 2 + 1), true, 0);
    // The shift is in the art's own units, so it belongs before the halving: it brings the corner
    // of the box to the origin, also where that corner is negative.
    drawInto(*bitmap, *art, Matrix::scaled(0.5, 0.5) * Matrix::moved(-box.x, -box.y), {.quality = Quality::Low});

    std::set<Color> colours;
    // Neighbouring pixels mostly share a colour, so remembering the last one spares the set a
    // lookup for each pixel of a run.
    Color last = 0;
    for (int y = 0; y < bitmap->height(); ++y)
        for (int x = 0; x < bitmap->width(); ++x)
            if (const Color colour = bitmap->pixel(x, y); colour && colour != last) colours.insert(last = colour);
    return colours;
}

// Checks what depends on the kind. `colour` says whether the hit is painted, and `platformColour`
// is the platform attribute of the hit, the component's parent.
void examineHitComponent(const Place& place, bool colour, bool platformColour) {
    using namespace HitType;
    const std::string kind = place.element.attribute("type").value();
    const auto require = [&](const char* name) {
        // The child must have content: an empty velocity element counts as missing.
        if (!place.element.child(name).first_child()) place.fault(fmt::format("a {} needs \"{}\"", kind, name));
    };
    if (kind == MOVING_PLATFORM || kind == MOVING_HIT) require("velocity"), require("points");
    if (kind == WIRE_BOUNCE) require("hitChild"), require("radius");
    // The rest concerns painted hits alone, and of these neither movers nor emitters.
    if (!colour || kind == MOVER || kind == EMITTER) return;
    const game::HitKind* row = game::findHitKind(kind);
    // The platform attribute has to agree with the kind's `carries`. An unknown kind has no row
    // and is left to hitKind.
    if (row && row->carries != platformColour)
        place.fault(fmt::format("a painted {} needs platform=\"{}\"", kind, row->carries));
}

void examineHits(const Place& hits) {
    const Ref<Clip> layer = instantiateHitLayer(hits);
    const std::set<Color> painted = layer ? paintedColours(*layer) : std::set<Color>{};
    for (const pugi::xml_node& hit : hits.element.children()) {
        const Place place{hits.content, hits.file, hit};
        const std::string id = hit.attribute("id").value();
        const Color colour = engine::DataUtils::getUint(std::string(hit.attribute("color").value()));
        // The test of `layer` matters: without a layer `painted` is empty, and every coloured hit
        // would be reported.
        if (colour && layer && !painted.contains(colour))
            place.fault(fmt::format("\"bitmapHits\" has nothing painted in 0x{:06X}", colour));
        // A hit without a colour is found by its id, so the layer needs a clip of that name. The
        // base ground is excepted. An entry with a colour attribute, whatever its value, is not
        // looked up here.
        if (!hit.attribute("color") && !id.empty() && id != HitType::BASE_GROUND_ID) hitClip(place, id);
        for (const pugi::xml_node& component : hit.children())
            examineHitComponent({hits.content, hits.file, component}, colour, hit.attribute("platform").as_bool());
    }
}

const Format hits{
    "data/scenes/*/*/hits.xml",
    {{"*",
      nothing,
      {must("@id"), {"@color", hitColour}, {"@platform", flag}, {"@wrapX", number}, {"*", nothing, hitComponent()}}}},
    examineHits};

// --- kinds by name

// A name is meant as a hit if it ends in the kind word and an optional number: "wall2" and "doorWall", not "wallClock".
bool endsInKind(std::string_view name, std::string_view kind) {
    // Cuts the digits and underscores off the end. A name of nothing else becomes empty, since
    // npos + 1 is 0.
    name = name.substr(0, name.find_last_not_of("0123456789_") + 1);
    // The length is compared first, because the subtraction would wrap around for a name shorter
    // than the kind. For "doorWall" and "wall" the last four characters, from 8 - 4 = 4 on, are
    // looked up.
    return name.size() >= kind.size() && HitType::ofClipName(name.substr(name.size() - kind.size())) == kind;
}

void examineHitNames(const Place& scene) {
    const Ref<Clip> layer = instantiateHitLayer(scene);
    if (!layer) return;
    // This may be null, and then only the ending of a name can show that a hit is meant.
    const DataFile* hits = scene.content.data("data/" + scene.file.folder() + "hits.xml");
    for (const Ref<DisplayObject>& child : layer->children()) {
        const std::string& name = child->name();
        const std::string_view kind = HitType::ofClipName(name);
        // Only clips are judged: a shape or a text with such a name is passed over.
        if (kind.empty() || !dynamic_cast<Clip*>(child.get())) continue;
        if (endsInKind(name, kind) || (hits && hits->root().find_child_by_attribute("id", name.c_str()))) continue;
        if (HitType::isUnnamed(name))
            scene.fault("an unnamed clip of the hit layer becomes a hidden platform: give it an id");
        else
            scene.fault(
                fmt::format("the clip \"{}\" becomes a {} by its name: rename it, or list it in hits.xml", name, kind));
    }
}

// The check hangs on scene.xml and not on hits.xml, so that a scene without hits.xml is examined
// too. The content of scene.xml itself is not judged here.
const Format hitNames{"data/scenes/*/*/scene.xml", anything(), examineHitNames};

} // namespace
} // namespace check
