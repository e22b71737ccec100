#pragma once
#include "game/fsm/states/CharacterState.h"

namespace game {

// Swims freely under water. The movement system steers and tilts the character, each device in its own way.
class DiveState : public CharacterState {
public:
    DiveState() : CharacterState(DIVE) {}
    void start() override;
    void update(double time) override;

private:
    void leaveUpright(std::string_view state);
};

} // namespace game
