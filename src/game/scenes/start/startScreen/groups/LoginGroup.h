#pragma once
#include "game/scenes/start/startScreen/groups/SlidingPanel.h"

namespace platform {
struct InputEvent;
}

namespace game::start {

// Signs a player in and loads the scene where they left the game.
class LoginGroup : public SlidingPanel {
public:
    explicit LoginGroup(Container* container);
    void loaded() override;
    void destroy() override;

    Signal<> clicked; // The player wants to try the game without signing in.

private:
    Ref<TextField> addInput(Container& box, const std::string& frameName);
    void addStatus(Container& box);
    void keyPressed(const InputEvent& event);
    void submitClicked();
    void tryNowClicked();
    void moreInfoClicked();

    void playAsTestAccount();
    Story signIn();
    void loadLastScene();

    Weak<TextField> userName_, password_, status_;
    Thing submitButton_, tryButton_, infoButton_;
};

} // namespace game::start
