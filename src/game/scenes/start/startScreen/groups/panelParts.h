#pragma once
// What the start screen and its panels have in common.

#include "game/components/motion/WaveMotion.h"
#include "game/creators/ui/ButtonCreator.h"
#include "game/scene/Thing.h"

namespace engine {
class ShellApi;
}
namespace game {
class ProfileData;
}

namespace game::start {

constexpr std::string_view CLICK_SOUND = "ui_button_click", ROLL_OVER_SOUND = "ui_roll_over";

void playEffect(Group& group, std::string_view name);

// Creates a button that has an id and sounds when the pointer comes over it.
Thing createButton(Group& group, Clip* art, Callback<Entity&> onClick, const ButtonSpec& spec, std::string_view id);

// Adds a wave to the thing's motion.
void bob(const Thing& thing, const WaveMotionData& wave);

// Adds a text in markup, centred on a point.
Ref<TextField> addLabel(Container& container, std::string_view markup, Point center = {});

// Whether anybody on this device may play on with the profile. Where players sign in, an account is reached by its
// password only.
[[nodiscard]] bool isOpen(const ProfileData& profile);

// Returns the open profiles whose avatar is finished, ordered by the number in their logins.
[[nodiscard]] std::vector<Ref<ProfileData>> completeProfiles(const ShellApi& shellApi);

// Returns the x of one of `count` things in a row that is centred on 0.
[[nodiscard]] constexpr double xInRow(size_t index, size_t count, double spacing) {
    return (static_cast<double>(index) - static_cast<double>(count - 1) / 2) * spacing;
}

} // namespace game::start
