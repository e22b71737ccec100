// Character variants, parts and animations, and the characters of a scene.

#include "check-content/ClipPattern.h"
#include "check-content/checks.h"
#include "engine/util/StringUtil.h"
#include "game/components/skin/partBehaviours.h"
#include "game/data/animation/animationTable.h"
#include "game/systems/skin/EyeSystem.h"
#include "platform/data/classes.h"

namespace check {
namespace {

using game::Anim;

const std::string characterFolder = "data/entity/character/";

// For "data/entity/character/parts/hair/bob.xml" the stem is "bob" and the parent folder is
// "hair". Several checks below rely on this layout, where the folder tells the part type or the
// variant.
std::string stemOf(const DataFile& file) { return std::filesystem::path(file.path).stem(); }
std::string parentFolderOf(const DataFile& file) { return std::filesystem::path(file.path).parent_path().filename(); }

// --- Aspects and their values

constexpr std::pair<std::string_view, std::string_view> partTypes[] = {
    {"eyes", "eyes"},   {"marks", "marks"}, {"mouth", "mouth"},         {"facial", "facial"},       {"hair", "hair"},
    {"pants", "pants"}, {"shirt", "shirt"}, {"overpants", "overpants"}, {"overshirt", "overshirt"}, {"item", "item"},
    {"item2", "item"},  {"pack", "pack"},   {"head", "headSkin"},       {"body", "bodySkin"},       {"hand1", "hand"},
    {"hand2", "hand"},  {"hands", "hand"},  {"foot1", "foot"},          {"foot2", "foot"},          {"feet", "foot"}};

// Returns the folder of an aspect's part files, or "" if the aspect is not a part.
std::string_view partTypeOf(std::string_view aspect) {
    // Several aspects may share a folder: "hand1", "hand2" and "hands" all lead to "hand". An
    // empty result is how callers tell that an aspect is no part.
    const auto found = std::ranges::find(partTypes, aspect, [](const auto& entry) { return entry.first; });
    return found == std::end(partTypes) ? "" : found->second;
}

void gender(const Place& place, const std::string& value) { among(place, value, {"male", "female"}); }

void eyeState(const Place& place, const std::string& value) {
    if (!game::EyeSystem::isEyeState(value)) place.fault(fmt::format("\"{}\" is not an eye state", value));
}

// Accepts the parts and, beside them, the aspects that have no file of their own.
void aspectName(const Place& place, const std::string& name) {
    if (partTypeOf(name).empty())
        among(place, name, {"skinColor", "hairColor", "gender", "eyeState", "arm1", "arm2", "leg1", "leg2"});
}

// Validates a value by the kind of its aspect; most checks of looks in this file end up here. A
// part's value names a file, in lower case whatever the data has: "Bob" for "hair" needs
// "parts/hair/bob.xml". Parts must be tried first, since the final branch reports whatever is
// left.
void aspectValue(const Place& place, const std::string& aspect, const std::string& value) {
    // These words ask for no particular part or colour, so they are valid for whatever aspect
    // comes with them, even an unknown one.
    if (value.empty() || value == "default" || value == "previous" || value == "empty") return;
    if (const std::string_view type = partTypeOf(aspect); !type.empty())
        file(place, fmt::format("{}parts/{}/{}.xml", characterFolder, type, engine::StringUtil::lowerCase(value)));
    else if (aspect == "gender") gender(place, value);
    else if (aspect == "eyeState") eyeState(place, value);
    else if (aspect.ends_with("Color")) number(place, value);
    else place.fault(fmt::format("\"{}\" is not an aspect of a look", aspect));
}

// For lists where the element is named after the aspect, as in <hair>bob</hair>.
void namedAspectValue(const Place& place, const std::string& value) { aspectValue(place, place.element.name(), value); }

// The lists are named after an aspect, with a suffix: "hairGirl", "skinColors".
void randomLookEntry(const Place& place, const std::string& value) {
    // Cutting the suffix gives the aspect: "hairGirl" loses 4 letters and "hairBoy" 3, both
    // leaving "hair", while "skinColors" loses its plural "s". A name with neither ending always
    // loses one letter, so a new list must follow this pattern.
    const std::string list = place.element.name();
    aspectValue(place,
                list.substr(0, list.size() - (list.ends_with("Girl")  ? 4
                                              : list.ends_with("Boy") ? 3
                                                                      : 1)),
                value);
}

const Format partDefaults{"data/entity/character/partDefaults.xml", {{"*", each<randomLookEntry>}}};
// "**" lets everything else in these files pass; only a <part> without a numeric frame is a fault.
const Format partKeys{"data/entity/character/partKeys/*.xml", {{"**"}, {"part", nothing, {must("@frame", number)}}}};

// --- Parts

void componentClass(const Place& place, const std::string& name) {
    // The components must be registered before classNamed() can find them. Classes outside the
    // character package are not looked up at all.
    game::registerPartComponents();
    if (name.starts_with("game.components.entity.character.") && !platform::classNamed(name, platform::Kind::Component))
        place.fault(fmt::format("\"{}\" is not a component", name));
}

// Serves two places: the root of a part's own file, and the <metaData> that a variant's skin may
// give for a part. A change here affects both.
std::vector<Rule> partMetaData() {
    // The same link to another aspect is used by the retrieving, applying and state rules.
    const Rule link{"part", nothing, {must("@id", aspectName), {"@partColor"}}};
    return {{"@id"},
            {"@ignoreTimelines", flag},
            {"@convertAllTimelines", flag},
            {"@ignoreBitmap", flag},
            {"type"},
            {"asset"},
            {"gender", gender},
            {"costumizable", flag},
            {"notPrintable", flag},
            {"sponsor", flag},
            {"campaignID", number},
            {"island"},
            {"hide", nothing, {{"*", aspectName}}},
            {"colors", nothing, {{"color", number, {must("@id")}}}},
            {"retrieveColors", nothing, {link}},
            {"applyColors", nothing, {{"applyColor", nothing, {{"@id"}, link}}}},
            {"colorables",
             nothing,
             {{"colorable", nothing, {{"@id"}, {"@darken", number}, {"clip", nothing, {must("@instanceName")}}}}}},
            {"state", nothing, {must("@id")}},
            {"applyState", nothing, {must("@id"), link}},
            {"components", nothing, {{"*", nothing, {must("@class", componentClass), {"**"}}}}},
            {"specialAbility", nothing, anything()}};
}

// Turns the path "a.b.c" into the pattern "{a{b{c}}}".
std::string patternOf(std::string path) {
    // Two dots make three levels: "a.b.c" becomes "{a{b{c" and then takes three closing braces,
    // one of them for the opening brace in front.
    const size_t depth = 1 + static_cast<size_t>(std::ranges::count(path, '.'));
    std::ranges::replace(path, '.', '{');
    return '{' + path + std::string(depth, '}');
}

// Compares a part's description with its file name, its folder and its artwork. The order matters:
// the type must be known to fit the folder before it is used to build the artwork's path.
void partArt(const Place& root) {
    const std::string id = stemOf(root.file), type = root.element.child("type").text().get();
    // aspectValue() looks parts up in lower case, so a file with a capital in its name would never
    // be found.
    if (id != engine::StringUtil::lowerCase(id)) root.fault("a part's file name must be in lower case");
    if (type != parentFolderOf(root.file)) return root.fault("<type> must name the part's folder");
    // A part without an <asset> uses artwork of its own name, so "hair/bob.xml" goes with
    // "hair/bob.swf". The word "none" means that there is no artwork to compare.
    const std::string asset = root.element.child("asset").text().as_string(id.c_str());
    if (asset == "none") return;
    const std::string path = fmt::format("assets/entity/character/{}/{}.swf", type, asset);
    const TimelineDefinition* art = root.content.clip(path);
    // Without a clip there are no children to match, so only the path is left to check.
    if (!art) return file(root, path);

    // Reports each mismatch by itself, with the artwork's path in front, since the fault is placed
    // in the XML file and not in the artwork.
    const auto expect = [&](const std::string& pattern) {
        for (const std::string& mismatch : ClipPattern::match(*art, pattern)) root.fault(path + ": " + mismatch);
    };
    // The three steps are colorables, colorable and clip. A clip's instance name may be a dotted
    // path into the artwork, hence patternOf().
    for (const pugi::xpath_node& name : root.element.select_nodes("colorables/*/*/@instanceName"))
        expect(patternOf(name.attribute().value()));
    // contains() finds the text anywhere in the class name, so a class whose name merely begins
    // with "Eyes" in that package must have these children too.
    if (root.element.select_node("components/*[contains(@class, '.eye.Eyes')]"))
        expect("{content{lids{lidFill[standard, mean], lidLine[standard, mean]}, lidLineStatic[laugh, angry], "
               "lashes[standard, blink, cry, mid], eye1-2{eyeball, pupil, pupilGuide}}}");
    // The two components are looked for separately, so their order in the file does not matter.
    if (root.element.select_node("components/*[contains(@class, '.Dress')]") &&
        !root.element.select_node("components/*[contains(@class, '.SpatialAddition')]"))
        root.fault("a Dress needs a SpatialAddition beside it");
}

const Format parts{"data/entity/character/parts/*/*.xml", partMetaData(), partArt};

// --- Variants

// Reports a fault unless the rig beside this file has an element at the XPath whose value is `id`.
void inRig(const Place& place, const char* xpath, const std::string& id, std::string_view what) {
    // The rig is found through the folder: a fault in "variants/human/skinDefault.xml" is judged
    // by "variants/human/rigDefault.xml".
    const DataFile* rig =
        place.content.data(characterFolder + "variants/" + parentFolderOf(place.file) + "/rigDefault.xml");
    // Without a rig, every id in the file would be reported, so this stays silent. variantName()
    // asks for the rig itself.
    if (!rig) return;
    for (const pugi::xpath_node& found : rig->root().select_nodes(xpath))
        if (id == (found.attribute() ? found.attribute().value() : found.node().text().get())) return;
    place.fault(fmt::format("the rig has no {} \"{}\"", what, id));
}
void rigPart(const Place& place, const std::string& id) { inRig(place, "*/*/@id", id, "part"); }
void rigJoint(const Place& place, const std::string& id) { inRig(place, "*/*/joint", id, "joint"); }

// Asks for the files that make up a variant. It is used for the variant that a scene's character
// names, and for each folder that holds a rig, so a variant that no scene uses is checked as well.
void variantName(const Place& place, const std::string& name) {
    for (const char* needed : {"skinDefault", "rigDefault", "sizeDefault", "springConfig"})
        file(place, fmt::format("{}variants/{}/{}.xml", characterFolder, name, needed));
    // These two need no limb configuration; for all others it is required.
    if (name != "head" && name != "mannequin")
        file(place, characterFolder + "variants/" + name + "/drawLimbConfig.xml");
}

// The value stands in <value>, but its aspect is the id of the <skinPart> around it.
void skinDefault(const Place& place, const std::string& value) {
    aspectValue(place, place.element.parent().attribute("id").value(), value);
}

// Adds the attributes by which the root of a variant's file may describe itself.
std::vector<Rule> variantFile(std::vector<Rule> rules) {
    // A variant's root may carry these attributes, but none is required and their values are not
    // checked. Without them here, examineInside() would report them as unknown.
    rules.insert(rules.end(), {{"@variant"}, {"@beingType"}, {"@assetSource"}});
    return rules;
}

// The whole check gets the folder's name as the variant's name, so "variants/ape/rigDefault.xml"
// asks for the other files of "ape". The part ids and joints listed here are what rigPart() and
// rigJoint() look up.
const Format rigs{"data/entity/character/variants/*/rigDefault.xml",
                  variantFile({must("parts", nothing,
                                    {{"part",
                                      nothing,
                                      {must("@id"),
                                       {"@optional", flag},
                                       must("joint", nothing, {{"@animDriven", flag}, {"@ignoreRotation", flag}}),
                                       {"partType"},
                                       {"isGraphic", flag}}}})}),
                  [](const Place& root) { variantName(root, parentFolderOf(root.file)); }};

// Both <value> and <part> are checked against something else: the first by the aspect in the id,
// the second against the rig in the same folder.
const Format skins{"data/entity/character/variants/*/skinDefault.xml",
                   variantFile({must("skinParts", nothing,
                                     {{"skinPart",
                                       nothing,
                                       {must("@id", aspectName),
                                        {"value", skinDefault, {{"@numeric", flag}}},
                                        {"part", rigPart},
                                        {"colorSet", nothing, {{"darken", number}}},
                                        {"metaData", nothing, partMetaData()}}}})})};

// The dialog position may be left out, but if it is there it needs both percentages. An edge needs
// all four sides.
const Format sizes{"data/entity/character/variants/*/sizeDefault.xml",
                   variantFile({must("scale", number),
                                {"dialogPosition", nothing, {must("@xPercent", number), must("@yPercent", number)}},
                                must("edges", nothing,
                                     {must("edge", nothing,
                                           {{"@id"},
                                            must("@left", number),
                                            must("@top", number),
                                            must("@right", number),
                                            must("@bottom", number)})})})};

// Part and leader both name joints here, unlike in the limb configuration below.
const Format springs{"data/entity/character/variants/*/springConfig.xml", variantFile({{"springData",
                                                                                        nothing,
                                                                                        {must("part", rigJoint),
                                                                                         must("leader", rigJoint),
                                                                                         {"spring", number},
                                                                                         {"damp", number},
                                                                                         {"rotateRatio", number},
                                                                                         {"rotateByLeader", flag},
                                                                                         {"rotateByVelocity", flag},
                                                                                         {"offsetX", number},
                                                                                         {"offsetY", number}}}})};

// The part is a part's id, but the leader is a joint. Swapping the two checks would compare ids
// with the wrong list of the rig.
const Format limbs{"data/entity/character/variants/*/drawLimbConfig.xml", variantFile({{"drawLimbData",
                                                                                        nothing,
                                                                                        {must("part", rigPart),
                                                                                         must("leader", rigJoint),
                                                                                         must("lineWidth", number),
                                                                                         must("maxDist", number),
                                                                                         must("offset", number),
                                                                                         {"isBendForward", flag},
                                                                                         {"outlineWidth", number},
                                                                                         {"outlineColor", number}}}})};

// --- Animations

// These play until something else is asked for. Every other one must stop on its last frame, or it freezes its
// character.
constexpr Anim loopingAnimations[] = {
    Anim::Stand, Anim::Walk, Anim::Run,      Anim::Swim,           Anim::SwimTread, Anim::Climb,   Anim::ClimbDown,
    Anim::Fall,  Anim::Spin, Anim::DuckSpin, Anim::Hurt,           Anim::Push,      Anim::Sit,     Anim::SitSleepLoop,
    Anim::Sleep, Anim::Ride, Anim::Handcuff, Anim::KeyboardTyping, Anim::Guitar,    Anim::Fishing, Anim::DanceMoves01};

// The labels that code waits for.
constexpr std::pair<Anim, const char*> animationLabels[] = {{Anim::Walk, "step"},
                                                            {Anim::Run, "step"},
                                                            {Anim::Swim, "step"},
                                                            {Anim::Climb, "climbUp"},
                                                            {Anim::Climb, "climbMid"},
                                                            {Anim::ClimbDown, "climbDown"},
                                                            {Anim::Jump, "trigger"},
                                                            {Anim::JumpSpin, "trigger"},
                                                            {Anim::Celebrate, "trigger"},
                                                            {Anim::Place, "trigger"},
                                                            {Anim::Tossup, "trigger"},
                                                            {Anim::Crowbar, "trigger"},
                                                            {Anim::Crowbar, "startParticles"},
                                                            {Anim::Cry, "startParticles"},
                                                            {Anim::Cry, "stopParticles"},
                                                            {Anim::Angry, "startAnger"},
                                                            {Anim::Angry, "stopAnger"}};

// The rigs for which the animation table is asked for paths. A file that is played only for a type
// left out here would be reported as played by nothing.
constexpr game::RigType rigTypes[] = {game::RigType::Character, game::RigType::Creature, game::RigType::Ape};

// The parameters are read by position. For "setPart" the first is the aspect and the second its
// value; for "setEyes" the first is the eye state. A missing one reads as "", which aspectValue()
// accepts.
void frameEvent(const Place& place, const std::string& method) {
    among(place, method, {"stop", "play", "gotoAndPlay", "gotoAndStop", "setPart", "setEyes"});
    const pugi::xml_node first = place.element.first_child();
    if (method == "setPart") aspectValue(place, first.text().get(), first.next_sibling().text().get());
    if (method == "setEyes") aspectValue(place, "eyeState", first.text().get());
}

// Checks that an animation ends as its users need: one that loops must not stop on any frame, and
// another must stop on its last. The animation decides this and not the file, so a file played by
// two animations has to satisfy both.
void animationEnding(const Place& root, Anim animation, int duration) {
    const bool loops = std::ranges::count(loopingAnimations, animation);
    if (loops && root.element.select_node("events/*/*[@method='stop']"))
        root.fault("this animation must loop, but it stops");
    const bool mayLoop = loops || animation == Anim::Dig || animation == Anim::Dizzy; // Nothing waits for their end.
    // Frames count from 0, so with a duration of 24 the stop must be in the frame with index 23. A
    // stop on an earlier frame alone is not enough.
    if (!mayLoop &&
        !root.element.select_node(fmt::format("events/*[@index={}]/*[@method='stop']", duration - 1).c_str()))
        root.fault("this animation must stop on its last frame");
    // An animation may have several entries in the table, as Crowbar has, and each of its labels
    // must be on some frame.
    for (const auto& [owner, label] : animationLabels)
        if (owner == animation && !root.element.child("events").find_child_by_attribute("label", label))
            root.fault(fmt::format("the label \"{}\" is missing", label));
}

// Takes the duration of the first motion as that of the animation and measures the rest by it. If
// it says 24, each motion needs 24 keyframes, and events may lie on frames 0 to 23.
void animationFile(const Place& root) {
    const int duration = root.element.child("parts").first_child().attribute("duration").as_int();
    // A motion's number of keyframes is what counts here; the duration that the later motions
    // state is not compared. The fault is placed at the motion itself, so that its line is named.
    for (const pugi::xml_node& motion : root.element.child("parts").children())
        if (const auto keyframes = motion.children("Keyframe");
            std::distance(keyframes.begin(), keyframes.end()) != duration)
            Place{root.content, root.file, motion}.fault(fmt::format("this motion needs {} keyframes", duration));
    for (const pugi::xml_node& frame : root.element.child("events").children())
        if (frame.attribute("index").as_int() >= duration)
            Place{root.content, root.file, frame}.fault("this frame lies past the end");

    bool played = false;
    // The search goes on after a match, since several animations may share one file and each has
    // its own rules for the ending. The table's paths lack the "data/" in front.
    for (const game::AnimationEntry& entry : game::allAnimations()) {
        if (std::ranges::none_of(rigTypes,
                                 [&](game::RigType type) { return "data/" + entry.path(type) == root.file.path; }))
            continue;
        animationEnding(root, entry.id, duration);
        played = true;
    }
    if (!played) root.fault("no animation plays this file: see animationTable.cpp");
}

// The opposite of animationFile(): goes from the table to the files. A rig type with an empty path
// has no such animation and needs no file.
void allAnimationsExist(const Place& root) {
    for (const game::AnimationEntry& entry : game::allAnimations())
        for (const game::RigType type : rigTypes)
            if (const std::string path = entry.path(type); !path.empty()) file(root, "data/" + path);
}

// A pose in <source> is known by its instance name and one in a keyframe by its index; position
// and rotation are optional in both.
std::vector<Rule> pose(Rule key) { return {std::move(key), {"@x", number}, {"@y", number}, {"@rotation", number}}; }

// The "**" lets the stars cross folders, so animation files are found at whatever depth they lie.
const Format animations{
    "data/entity/character/animation/**.xml",
    {{"@name"},
     {"@noEnd", flag},
     must("events", nothing,
          {{"FrameData",
            nothing,
            {must("@index", number), {"@label"}, {"FrameEvent", nothing, {must("@method", frameEvent), {"param"}}}}}}),
     must("parts", nothing,
          {must("Motion", nothing,
                {must("@duration", number),
                 must("source", nothing, {must("Source", nothing, pose(must("@instanceName")))}),
                 {"Keyframe", nothing, pose(must("@index", number))}})})},
    animationFile};

// The table needs checking once, not once per file, so the check hangs on a single file. The
// format "rigs" matches that file too and examines its contents, so no rules are given here.
const Format animationSet{"data/entity/character/variants/human/rigDefault.xml", anything(), allAnimationsExist};

// --- The characters of a scene

void characterType(const Place& place, const std::string& type) {
    among(place, type, {"npc", "dummy", "portrait", "player"});
}

// A name with "limited" in it is taken from "assets/" and others from "assets/npcs/":
// "limited/a.swf" needs "assets/limited/a.swf", and "a.swf" needs "assets/npcs/a.swf". "Blank.swf"
// stands for no clip, so no file is asked for.
void characterClip(const Place& place, const std::string& name) {
    if (name != "Blank.swf") file(place, (name.find("limited") == name.npos ? "assets/npcs/" : "assets/") + name);
}

// The table answers an unknown name with Anim::None, and "default" is allowed without being in it.
void animationName(const Place& place, const std::string& name) {
    if (name != "default" && game::animationNamed(name) == Anim::None)
        place.fault(fmt::format("\"{}\" is not an animation", name));
}

// The name of a mouth is checked like the "mouth" aspect of a look, so it must have a file in
// "parts/mouth/" or be a word such as "default".
void mouth(const Place& place, const std::string& id) { aspectValue(place, "mouth", id); }

// Matches paths below "data/" that end in "npcs.xml", at any depth. Inside <skin> an element's
// name is the aspect and its text the value; inside <animations> the names are free and the text
// must be an animation.
const Format npcs{
    "data/**npcs.xml",
    {{"*",
      nothing,
      {must("@id"),
       {"@event"},
       {"@type", characterType},
       {"@variant", variantName},
       {"@dynamicParts", flag},
       {"bitmap", characterClip},
       {"position", nothing, xy()},
       {"range", nothing, xy()},
       {"direction", direction},
       {"scale", number},
       {"ignoreDepth", flag},
       {"costumizable", flag},
       {"faceSpeaker", flag},
       {"proximity", number},
       {"talkMouth", mouth},
       {"skin", nothing, {{"@random", flag}, {"*", namedAspectValue}}},
       {"animations", nothing, {{"@loop", flag}, {"@random", flag}, {"*", animationName, {{"@duration", number}}}}}}}}};

} // namespace
} // namespace check
