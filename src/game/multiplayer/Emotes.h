#pragma once
// The button that spreads a ring of faces. A tap on a face sends that emote to the room, and the avatar plays it when
// the server has relayed it back.

#include "game/ui/UIView.h"

#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace platform {
class KeyedObject;
}

namespace game {

class SFSceneGroup;

class Emotes : public UIView {
public:
    static constexpr char GROUP_ID[] = "emotes";
    static constexpr double BUTTON_BUFFER = 80, BUTTON_OFFSET = 10; // They place the button below the HUD's.

    // The state types of a character in which an emote may start.
    static constexpr std::array<std::string_view, 2> validEmoteStates = {"stand", "walk"};
    [[nodiscard]] static bool canEmote(const Ref<Entity>& character); // True if it is in one of those states.

    explicit Emotes(SFSceneGroup& sceneGroup);
    ~Emotes() override;

    // --- Actions for the room
    void runEmote(std::string_view animation = "Laugh");
    void runStatement(std::string_view text = "Hello World!");
    void onThink(Entity& icon, const std::string& thought);             // Also folds the icons away.
    void onGameIcon(Entity& icon, int userId, const std::string& game); // Invites that user.

    [[nodiscard]] bool isSpread() const { return isSpread_; }

    void added() override;
    void loaded() override;

private:
    void send(std::string_view type, std::string_view text, KeyedObject action);
    void watchOtherViews();
    void setCovered(bool covered, bool Emotes::*by);

    void onButtonTapped();
    void onIconTapped(std::string_view animation);
    void cancel();
    void spreadIcons();
    void foldIcons();

    Weak<SFSceneGroup> sceneGroup_;
    Ref<Entity> button_, tint_;
    std::vector<Ref<Entity>> icons_;
    bool isSpread_ = false;
    bool hudOpen_ = false, chatOpen_ = false; // Either hides the button.
};

} // namespace game
