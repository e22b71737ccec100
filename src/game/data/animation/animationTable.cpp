/*
 * Holds the fixed table that links each animation id to its name and its files, and answers
 * lookups in it. Data files give a qualified name, which `animationNamed` turns into an id.
 * `animationEntry` turns the id into a row by position, and the row's `path` picks the file for a
 * rig type. Lookup by position works only while the rows follow the order of the enum, which the
 * assertions below the table help to keep.
 */
#include "game/data/animation/animationTable.h"

#include <algorithm>
#include <cassert>
#include <fmt/format.h>

namespace game {

namespace {

// clang-format off
constexpr AnimationEntry animationEntries[] = {
    {Anim::Angry, "Angry", "angry"},
    {Anim::Celebrate, "Celebrate", "celebrate"},
    {Anim::Cleaning, "Cleaning", "cleaning"},
    {Anim::Climb, "Climb", "navigation/climb"},
    {Anim::ClimbDown, "ClimbDown", "navigation/climbDown"},
    {Anim::Crowbar, "Crowbar", "crowbar"},
    {Anim::Cry, "Cry", "cry"},
    {Anim::DanceMoves01, "DanceMoves01", "danceMoves01"},
    {Anim::Dig, "Dig", "", "dig"},
    {Anim::Disco, "Disco", "disco"},
    {Anim::Dizzy, "Dizzy", "dizzy"},
    {Anim::Drink2, "Drink2", "drink2"},
    {Anim::DuckDown, "DuckDown", "navigation/duckDown", "navigation/duckDown", "navigation/duckDown"},
    {Anim::DuckSpin, "DuckSpin", "navigation/duckSpin"},
    {Anim::DuckSpinUp, "DuckSpinUp", "navigation/duckSpinUp"},
    {Anim::DuckUp, "DuckUp", "navigation/duckUp", "navigation/duckDown", "navigation/duckDown"},
    {Anim::ExtendGlass, "ExtendGlass", "extendGlass"},
    {Anim::Fall, "Fall", "navigation/fall", "navigation/fall", "navigation/fall"},
    {Anim::Fishing, "Fishing", "fishing"},
    {Anim::Grief, "Grief", "grief"},
    {Anim::Guitar, "Guitar", "guitar"},
    {Anim::Hammer, "Hammer", "hammer"},
    {Anim::Handcuff, "Handcuff", "handcuff"},
    {Anim::Hurt, "Hurt", "navigation/hurt", "", "navigation/hurt"},
    {Anim::Jump, "Jump", "navigation/jump", "navigation/jump", "navigation/jump"},
    {Anim::JumpSpin, "JumpSpin", "navigation/jumpSpin", "navigation/jump"},
    {Anim::KeyboardTyping, "KeyboardTyping", "keyboardTyping"},
    {Anim::Land, "Land", "navigation/land", "navigation/land", "navigation/land"},
    {Anim::LandSpin, "LandSpin", "navigation/landSpin", "navigation/land"},
    {Anim::Laugh, "Laugh", "laugh"},
    {Anim::LeprechanJig, "LeprechanJig", "leprechanJig"},
    {Anim::PickBall, "PickBall", "pickBall"},
    {Anim::Pickaxe, "Pickaxe", "pickaxe"},
    {Anim::Place, "Place", "place"},
    {Anim::Pop, "Pop", "pop", "pop"},
    {Anim::Proud, "Proud", "proud"},
    {Anim::Push, "Push", "navigation/push", "navigation/push", "navigation/push"},
    {Anim::Ride, "Ride", "ride"},
    {Anim::RobotDance, "RobotDance", "robotDance"},
    {Anim::Run, "Run", "navigation/run", "navigation/run", "navigation/run"},
    {Anim::Sit, "Sit", "sit"},
    {Anim::SitSleepLoop, "SitSleepLoop", "sitSleepLoop"},
    {Anim::Skid, "Skid", "navigation/skid", "navigation/skid", "navigation/skid"},
    {Anim::SledgeHammer, "SledgeHammer", "sledgeHammer"},
    {Anim::Sleep, "Sleep", "sleep", "sleep"},
    {Anim::Spin, "Spin", "navigation/spin"},
    {Anim::Stand, "Stand", "navigation/stand", "navigation/stand", "navigation/stand"},
    {Anim::Stomp, "Stomp", "stomp"},
    {Anim::Swim, "Swim", "navigation/swim", "", "navigation/swim"},
    {Anim::SwimLand, "SwimLand", "navigation/swimLand", "", "navigation/swimLand"},
    {Anim::SwimLandSpin, "SwimLandSpin", "navigation/swimLandSpin"},
    {Anim::SwimTread, "SwimTread", "navigation/swimTread", "", "navigation/swimTread"},
    {Anim::Think, "Think", "think"},
    {Anim::Throw, "Throw", "throw"},
    {Anim::Tossup, "Tossup", "tossup"},
    {Anim::Walk, "Walk", "navigation/walk", "navigation/walk", "navigation/walk"},
    {Anim::Wave, "Wave", "wave"},
};
// clang-format on

static_assert(std::size(animationEntries) == static_cast<size_t>(Anim::Wave));
// `animationEntry` reads row id - 1, so a new animation needs its row at the same place as its
// enumerator. The size check compares the row count with the last id, `Wave`, and has to name the
// new last id if one is added after it.
static_assert(std::ranges::is_sorted(animationEntries, {}, &AnimationEntry::id));

} // namespace

// Falls back from the rig's own file to the human one. `Hurt` has no creature file, so a creature
// plays "entity/character/animation/human/navigation/hurt.xml". `Dig` has only a creature file, so
// a human or an ape gets "".
std::string AnimationEntry::path(RigType type) const {
    const auto in = [](std::string_view folder, std::string_view stem) {
        // An empty stem must not be formatted, or the caller would get a path ending in "/.xml"
        // instead of the "" that means no file.
        return stem.empty() ? "" : fmt::format("entity/character/animation/{}/{}.xml", folder, stem);
    };
    if (type == RigType::Creature && !creatureFile.empty()) return in("creature", creatureFile);
    if (type == RigType::Ape && !apeFile.empty()) return in("ape", apeFile);
    return in("human", file);
}

std::span<const AnimationEntry> allAnimations() { return animationEntries; }

// Takes constant time, without a search. The assertion is gone in builds with NDEBUG, where `None`
// would index outside the table if its value is 0.
const AnimationEntry& animationEntry(Anim id) {
    assert(id != Anim::None);
    return animationEntries[static_cast<size_t>(id) - 1];
}

Anim animationNamed(std::string_view qualifiedName) {
    constexpr std::string_view package = "game.data.animation.entity.character";
    if (!qualifiedName.starts_with(package)) return Anim::None;
    std::string_view name = qualifiedName.substr(package.size());
    // Both "character.Walk" and "character::Walk" are accepted. Requiring a separator refuses
    // longer package names that merely start the same way, such as "characters.Walk".
    if (!name.starts_with('.') && !name.starts_with("::")) return Anim::None;
    name.remove_prefix(name.starts_with('.') ? 1 : 2);
    // The comparison is exact, so "walk" does not find "Walk". The search runs through the rows in
    // turn, which makes it dearer than a lookup by id.
    const auto found = std::ranges::find(animationEntries, name, &AnimationEntry::name);
    return found == std::end(animationEntries) ? Anim::None : found->id;
}

} // namespace game
