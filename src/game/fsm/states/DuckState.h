#pragma once
#include "game/fsm/states/CharacterState.h"

namespace game {

// Crouches while the target is below the feet, after a roll if it is a little to the side. At the top of a ladder
// it then drops through the floor, to climb down.
class DuckState : public CharacterState {
public:
    DuckState() : CharacterState(DUCK) {}
    bool check() override;
    void start() override;
    void update(double time) override;

private:
    enum class Stage : uint8_t { Down, Spin, Wait, Up };

    void roll(double strength);
    void stayDown();
    void beginUp();

    Stage stage_ = Stage::Down;
};

} // namespace game
