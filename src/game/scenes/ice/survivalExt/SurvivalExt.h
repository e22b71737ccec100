#pragma once
#include "game/scenes/ice/IceScene.h"

#include <set>

namespace game::ice {

// The major's camp, where the player has to pass five tasks in their order: make a fire, build an igloo, clean the
// skis, find the polar bear's tracks and catch a fish.
class SurvivalExt : public IceScene {
public:
    void load() override;
    void loaded() override;

private:
    bool isDone(const std::string& task) const;
    void showWork(); // What the player has made stays.

    Story train();
    Done order(const std::string& line); // The major says it, and the camera shows him.
    std::string lineFor(const std::string& task) const;
    void updateLine();
    void askMajor();
    Story refuse(); // He says that something else comes first.

    Story useTool(std::string item) override;
    Story makeFire();
    void lightFire();
    Story waxSkis();
    Story catchFish();
    Story walkIntoWall(int number);
    Story pushWall(int number);
    Story lowerRoof();
    Story chooseTracks(int number);

    std::string task_; // The line with which the major has set it.
    Signal<> taskDone_;
    std::set<int> pushedWalls_;
    bool refused_ = false;
};

} // namespace game::ice
