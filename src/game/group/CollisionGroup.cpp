/*
 * Builds a scene's collision set-up in two steps. The first parses the hit document into a table
 * and makes hit entities from it and from the clips in the hit layer, collecting the functions
 * that add the systems they need. The second adds the common systems, turns the coloured art into
 * a half-size bitmap, chooses samplers for it and then runs the collected functions. The table
 * links the steps: the second reads which hits have a colour, so it must follow the first. Both
 * need the group to have its parent and hit layer already.
 */
#include "game/group/CollisionGroup.h"

#include "game/data/scene/hit/HitParser.h"
#include "game/group/AudioGroup.h"
#include "game/systems/hit/BaseGroundHitSystem.h"
#include "game/systems/hit/BitmapCollisionSystem.h"
#include "game/systems/hit/BitmapPlatformCollisionSystem.h"
#include "game/systems/hit/HitAudioSystem.h"
#include "game/systems/hit/HitEntityListSystem.h"
#include "game/systems/hit/RadialHitSystem.h"
#include "game/systems/hit/ResetColliderFlagSystem.h"
#include "game/systems/motion/BoundsCheckSystem.h"
#include "platform/display/Bitmap.h"
#include "platform/display/snapshot.h"

namespace game {

namespace {

// Points into the audio group's own table, so the result is valid only while that table exists.
// Null means that there are no sounds.
const SoundTable* soundTableOf(const AudioGroup* audioGroup) {
    return audioGroup && audioGroup->audioData ? &*audioGroup->audioData : nullptr;
}

// Rasterises the colour art and takes it out of the layer. Its own transform is ignored: it belongs at the origin.
Ref<BitmapHitArea> rasterizeColorHits(Container& hitContainer) {
    constexpr double scale = CollisionGroup::HIT_BITMAP_SCALE;
    const Ref<DisplayObject> art = hitContainer.getChildByName(HitType::BITMAP_HITS_CLIP);
    const Rectangle box = art ? art->localBounds().box() : Rectangle{};
    // Sizes are rounded up so that a partly covered last pixel is kept: art of 1001 by 600 gives
    // 501 by 300 pixels. Missing or empty art still gets a one-pixel surface, so the area has a
    // bitmap in either case.
    const auto area = make<BitmapHitArea>(box.empty() ? make<Surface>(1, 1)
                                                      : make<Surface>(toInt(std::ceil(box.width * scale)),
                                                                      toInt(std::ceil(box.height * scale)), true, 0));
    area->scale = scale;
    area->layer = &hitContainer;
    if (box.empty()) return area;

    // Moves the top left corner of the art to pixel (0, 0). For a corner at (-40, 20) the offset
    // is (20, -10), since -40 * 0.5 + 20 = 0 and 20 * 0.5 - 10 = 0.
    area->offset = Point{box.x, box.y} * -scale;
    drawInto(*area->bitmapData, *art, {scale, 0, 0, scale, area->offset.x, area->offset.y}, {.quality = Quality::Low});
    art->removeFromParent();
    return area;
}

} // namespace

void CollisionGroup::setupScene(Group* scene, const Xml& hits, Container* hitContainer, AudioGroup* audioGroup,
                                bool showHits) {
    assert(scene && hitContainer);
    // Comes first because both steps below reach the scene through parent().
    scene->addChildGroup(Ref<CollisionGroup>(this));
    hitContainer_ = hitContainer;
    addHitSystems(create(hits, audioGroup, showHits), showHits);

    const Ref<HitData>* ground = allHitData.find(HitType::BASE_GROUND_ID);
    if (!ground) return;
    const SoundTable* sounds = soundTableOf(audioGroup);
    // The system exists by now, as addHitSystems has added it. A scene without a base ground entry
    // has returned above.
    getSystem<BaseGroundHitSystem>()->setBaseGroundHitData(*ground,
                                                           sounds ? (*sounds)[HitType::BASE_GROUND_ID] : nullptr);
}

// Replaces the table of any earlier call. The returned list holds the systems for the hits from
// data first, then those for the hits from the layer.
HitCreator::Systems CollisionGroup::create(const Xml& hits, AudioGroup* audioGroup, bool showHits) {
    const SoundTable* sounds = soundTableOf(audioGroup);
    allHitData = HitParser::parse(hits);
    HitCreator::Systems systems = HitCreator::addBitmapHitsFromData(allHitData, *parent(), sounds);
    const HitCreator creator{.showHits = showHits};
    for (const AddHitSystem system : creator.addHitsFromContainer(*hitContainer_.get(), allHitData, *parent(), sounds))
        systems.push_back(system);
    return systems;
}

// Systems of equal priority run in the order of adding: the bounds, the samplers, then the kinds.
void CollisionGroup::addHitSystems(const HitCreator::Systems& systems, bool showHits) {
    Group& scene = *parent();
    scene.addSystem<BoundsCheckSystem>(SystemPriorities::resolveCollisions);
    scene.addSystem<BaseGroundHitSystem>();
    scene.addSystem<ResetColliderFlagSystem>();
    scene.addSystem<HitEntityListSystem>();
    scene.addSystem<HitAudioSystem>();
    const BitmapHitArea& area = addHitArea(*hitContainer_.get());
    addSamplers(area);
    // Runs the list backwards: for A, B, C the systems are added as C, B, A, and at equal priority
    // they run in that order.
    for (auto addSystem = systems.rbegin(); addSystem != systems.rend(); ++addSystem) (*addSystem)(scene);
    // Must stay last, because the overlay gives canvases only to systems that are already in the
    // scene.
    if (showHits && !area.colorHits.empty()) showHitBitmap(area, *hitContainer_.get());
}

// The entity holds the area, so the returned reference is good only as long as that entity keeps
// it.
BitmapHitArea& CollisionGroup::addHitArea(Container& hitContainer) const {
    const auto entity = make<Entity>();
    entity->add<Id>(HITAREA_ENTITY_ID);
    BitmapHitArea& area = *entity->add(rasterizeColorHits(hitContainer));
    for (const auto& [hitId, hit] : allHitData) {
        // A hit without a colour cannot be recognised in the bitmap, so the samplers are not told
        // of it.
        if (!hit->color) continue;
        area.colorHits.push_back(hit);
        // There is one wrapX for the whole area; if several coloured platforms set it, the last in
        // the table wins.
        if (hit->platform && hit->wrapX) area.wrapX = hit->wrapX;
    }
    parent()->addEntity(entity);
    return area;
}

// Platforms and other hits have separate samplers, so a mix of both adds two systems. With no
// coloured hits neither is added, since any_of is false and all_of is true for an empty list.
void CollisionGroup::addSamplers(const BitmapHitArea& area) const {
    const auto isPlatform = [](const Ref<HitData>& hit) { return hit->platform; };
    if (std::ranges::any_of(area.colorHits, isPlatform)) parent()->addSystem<BitmapPlatformCollisionSystem>();
    if (!std::ranges::all_of(area.colorHits, isPlatform)) parent()->addSystem<BitmapCollisionSystem>();
}

void CollisionGroup::showHitBitmap(const BitmapHitArea& area, Container& hitContainer) const {
    Bitmap* overlay = hitContainer.add(make<Bitmap>(area.bitmapData, false));
    overlay->setAlpha(0.3);
    overlay->setScale(1 / area.scale);
    // Undoes the scaling and shift of the bitmap: it is enlarged by 1 / 0.5 = 2, and an offset of
    // (20, -10) becomes the position (-40, 20), where the art was.
    overlay->setPosition(area.offset * (-1 / area.scale));

    // Some of these systems may be absent, depending on the scene's hits. Canvases are added after
    // the overlay and so lie above it.
    const auto addCanvas = [&](const auto& system) {
        if (system) system->canvas = hitContainer.add(make<Container>());
    };
    addCanvas(getSystem<BitmapPlatformCollisionSystem>());
    addCanvas(getSystem<BitmapCollisionSystem>());
    addCanvas(getSystem<RadialHitSystem>());
}

} // namespace game
