#pragma once
#include "game/data/animation/Anim.h"
#include "game/data/animation/Animation.h"

#include <span>
#include <string>

namespace game {

// One row of the table of animations. Files are named without their folder and extension.
struct AnimationEntry {
    Anim id;
    std::string_view name;
    std::string_view file;
    // Where these are empty, the rig type plays the human file.
    std::string_view creatureFile = {}, apeFile = {};

    // Returns the file's path below the data folder, or "" if the rig type has none.
    [[nodiscard]] std::string path(RigType) const;
};

[[nodiscard]] std::span<const AnimationEntry> allAnimations();
// The id must not be Anim::None.
[[nodiscard]] const AnimationEntry& animationEntry(Anim id);
// Looks up the name that data files use, "game.data.animation.entity.character.Walk". Returns Anim::None if unknown.
[[nodiscard]] Anim animationNamed(std::string_view qualifiedName);

} // namespace game
