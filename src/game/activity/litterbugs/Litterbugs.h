#pragma once
#include "game/activity/Activity.h"
#include "game/activity/FittedText.h"

namespace engine {
class Motion;
}

namespace game {

// Speed Junkie: the player changes lanes to hit the speed boost whose picture shows the word. The car stays where it is
// on screen, and the road moves.
class Litterbugs : public Activity {
public:
    static constexpr char kind[] = "litterbugs";
    explicit Litterbugs(Container* container = nullptr, const std::string& lessonPrefix = "",
                        const std::string& lessonSuffix = "");

    struct Boost {
        PictionaryData pair;
        int lane; // From 1 to 3.
    };
    // The boost that is announced or on its way to the car, if there is one.
    const std::optional<Boost>& comingBoost() const { return boost_; }
    int currentLane() const { return currentLane_; } // The lane that the car is in or is heading for.

private:
    static constexpr double ACCELERATION = -240, NORMAL_SPEED = 480, MAX_SPEED = 960;
    static constexpr double loopLeft = -180, loopWidth = 900, offRight = 900;

    void parse(const Xml& set) override;
    void setupActivity() override;
    Story startActivity() override;
    void finale() override { driveOff(); }
    void setUpRoad();
    Thing createGauge(const std::string& name, double value);
    Thing putOnRoad(Container* art, Container* into = nullptr);
    void go();
    void returnToNormalValues();
    void changeLanes(Entity&, int tapped);
    bool showNextWord();
    Boost drawBoost();
    Ref<Clip> boostArt(std::string_view file);
    Story discardWhenPassed(Thing boost);
    void hitRightBoost();
    void hitWrongBoost(const Thing& boost);
    Story driveOff();

    int maxLives_ = 5, lives_ = 5;
    int currentLane_ = 2;
    std::vector<PictionaryData> availableWords_; // Every pair of the lesson.
    std::vector<PictionaryData> words_;          // The boosts still to come for the current word.
    std::optional<Boost> boost_;
    Ref<Motion> road_;
    Thing car_, finishLine_, gasMeter_, flames_, gasWarning_;
    FittedText word_;
};

} // namespace game
