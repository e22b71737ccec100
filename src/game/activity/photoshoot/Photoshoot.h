#pragma once
#include "game/activity/Activity.h"
#include "game/activity/photoshoot/photoRules.h"

#include <list>

namespace game {

// Photo Shoot: ducks tow the words of the lesson across the sky, and the player photographs the one that names the
// picture. Positions are in the coordinates of the board.
class Photoshoot : public Activity {
public:
    static constexpr char kind[] = "photoshoot";
    explicit Photoshoot(Container* container = nullptr, const std::string& lessonPrefix = "",
                        const std::string& lessonSuffix = "");

    std::vector<Duck> ducks() const;

private:
    struct Flight {
        Thing duck;
        std::string word;
        Point focus; // The offset of the point that a photo must hold: near both the duck and its word.
    };
    static constexpr double WIDTH = 640, OFFSET_X = 80, START_Y_TOP = 90, START_Y_RANGE = 180;

    void parse(const Xml& set) override;
    void setupActivity() override;
    Story startActivity() override;
    Story dressAvatar();
    Story followPointer();
    Story flyDucks(double firstDelay);
    Flight launchDuck(bool fromLeft);
    double freeHeight() const;
    void takePhoto();
    Thing develop(const Rectangle& area, const Ref<Surface>& pixels);
    Story drop(Thing photo);
    Done stamp();

    double ducksAtOnce_ = 0, duckSpeed_ = 0, duckDelay_ = 0; // The speed is per second, the delay in seconds.
    WordCycle words_;
    std::list<Flight> flights_;
    Thing cameraFlash_;
    Done photographed_ = Done::already(); // Pending while a word waits for its photo.
    Thing photo_;                         // The latest photo with ducks in it.
    bool photoIsRight_ = false;
};

} // namespace game
