#pragma once
#include "game/scenes/ice/IceScene.h"

namespace game::ice {

// The ice caves. Two scientists are shut in below a ladder, one of three levers opens the door to the way out, and from
// there the player tells three children the way.
class Caves : public IceScene {
public:
    void loaded() override;

private:
    void finishedActivity(const ActivityResult& result) override { passedQuiz_ = result.passed; }

    // --- the ice door
    void setUpLevers();
    Story tryLever(Thing lever);
    Story pull(Thing lever);
    void shutDoor();

    // --- the prisoners
    Story freePrisoners();
    Story crackCode();
    void repeatCode();
    Story slideOut();

    // --- the children
    Story findWayOut();
    Story guideChildren();
    Done walkTogether(const Character& leader, const std::string& path);
    Story walkBehind(Character child, std::vector<Point> path, double delay);
    Story askTheWay(Character child);

    bool passedQuiz_ = false;
};

} // namespace game::ice
