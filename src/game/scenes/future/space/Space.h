#pragma once
#include "game/scenes/future/FutureScene.h"

namespace game::future {

// Natalie used to count stars. Now she fixes spaceships, and somebody calls her from a small planet.
class Space : public FutureScene {
public:
    void loaded() override;

private:
    Story fixPanel();
    Story goBelow();
    Story answerQuestions();
    void loseTrust();
    Story getSuit();
    void showHap(bool show);

    Character natalie_, hap_;
};

} // namespace game::future
