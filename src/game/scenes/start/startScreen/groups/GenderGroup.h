#pragma once
#include "game/scenes/start/startScreen/groups/SlidingPanel.h"

namespace game::start {

// Asks whether the player is a boy or a girl.
class GenderGroup : public SlidingPanel {
public:
    explicit GenderGroup(Container* container = nullptr);

    Signal<const std::string&> clicked; // "male" or "female"

    void loaded() override;

private:
    void choose(const std::string& gender);
};

} // namespace game::start
