#pragma once
// The button that spreads a ring of faces. A tap on a face sends that emote to the room; the avatar plays it when it
// comes back.

#include "game/ui/UIView.h"

#include <array>
#include <string_view>

namespace game {

class SFSceneGroup;

class Emotes : public UIView {
public:
    static constexpr char GROUP_ID[] = "emotes";
    // The avatar's state types in which an emote may start.
    static constexpr std::array<std::string_view, 2> validEmoteStates = {"stand", "walk"};
    [[nodiscard]] static bool canEmote(const Ref<Entity>& character); // True if it is in one of those states.

    explicit Emotes(SFSceneGroup& sceneGroup);
    ~Emotes() override;
};

} // namespace game
