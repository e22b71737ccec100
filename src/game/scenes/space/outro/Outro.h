#pragma once
#include "game/scenes/space/SpaceScene.h"

namespace game::space {

// The end of the story: the Mega Trickster calls his tricksters, who run him down until he falls asleep.
class Outro : public SpaceScene {
public:
    void loaded() override;

private:
    Story play();
    Story showdown();
    Story fallAsleep();
    Story unmask(bool onTheLeft);
    Story arrest();
    Story congratulate();
    void endPopupRemoved() override;

    // The camera shows that place, where all of them fade in or out.
    Story fade(std::vector<Thing> things, double alpha, Point place);
    void struck(const std::string& zone, const std::string& runner);
    Story comesDown();
    Story comeBack();
    void zoomIn();

    Story wayBack_; // Of the Mega Trickster, after the last blow.
};

} // namespace game::space
