#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The prison. The doctor tests the player's eyes and ears; then the governor, who cannot find his glasses, needs help
// with an e-mail. In the cell sits somebody who is not Disguiso.
class PrisonInt : public TropicalScene {
public:
    void loaded() override;

private:
    Story testEyes();
    Story answerQuestions();
    Story identifyCronies();
};

} // namespace game::tropical
