#pragma once
#include "game/scenes/ice/IceScene.h"

namespace game::ice {

// The major's hut. He tells what he does on each day of his week, and asks about it in a quiz.
class SurvivalInt : public IceScene {
public:
    void loaded() override;

private:
    void finishedActivity(const ActivityResult& result) override;
    Story showDays();
    Story report();
};

} // namespace game::ice
