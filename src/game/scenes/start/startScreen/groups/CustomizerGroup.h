#pragma once
#include "game/scene/Character.h"
#include "game/scenes/start/startScreen/groups/SlidingPanel.h"
#include "platform/display/TextField.h"

namespace game::start {

// Shows the new avatar, and lets the player roll its look, its colours and its name.
class CustomizerGroup : public SlidingPanel {
public:
    explicit CustomizerGroup(Container* container = nullptr, std::string gender = "male");

    // Dispatched with the look, the first name and the last name. The panel does not close itself afterwards.
    Signal<const LookData&, const std::string&, const std::string&> clicked;

    void loaded() override;

private:
    Story build();
    Thing setupIsland();
    Done createAvatar(Container& island);
    void randomName();
    void changeAll();
    void changeColors();
    Story done();

    std::string gender_, firstName_, lastName_;
    Ref<TextField> nameLabel_;
    Character avatar_;
};

} // namespace game::start
