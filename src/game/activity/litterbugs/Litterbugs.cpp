/*
 * Runs a race in which the road moves and the car only changes lanes. One Motion, road_, holds the
 * speed; markings, boosts and the finish line copy it through MotionSync, and the speedometer
 * reads it. startActivity() counts down and then sends one boost after another, each announced by
 * a sign, and compares its lane and word with the car's lane and the current word once it reaches
 * the car. A hit changes the road's speed, and a wrong one also costs a life. driveOff() hands the
 * speed over from the road to the car.
 */
#include "game/activity/litterbugs/Litterbugs.h"

#include "engine/util/GeomUtils.h"
#include "engine/util/TweenUtils.h"
#include "game/activity/hungryshark/scrollingAssetsSystem/ScrollingAsset.h"
#include "game/activity/litterbugs/MotionSync/MotionSyncSystem.h"
#include "game/activity/litterbugs/raceRules.h"
#include "game/activity/litterbugs/speedometerSystem/SpeedometerSystem.h"
#include "game/systems/motion/ThresholdSystem.h"
#include "game/systems/ui/SliderSystem.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"

namespace game {

Litterbugs::Litterbugs(Container* container, const std::string& lessonPrefix, const std::string& lessonSuffix)
    : Activity(kind, container, lessonPrefix, lessonSuffix) {
    imageScale = 0.33;
    timerProperty = "timer";
    files = {"speedBoost", "imageWarning"};
}

void Litterbugs::parse(const Xml& set) {
    // At least one life, which also keeps the division for the gas gauge away from zero.
    lives_ = maxLives_ = std::max(1, toInt(lessonNumber(set, "lives", maxLives_)));
    Activity::parse(set);
    // Written as a negation so that a time limit that is not a number is replaced too.
    if (!(timeLimit > 0)) timeLimit = 60;
}

// --- Set-up

void Litterbugs::setupActivity() {
    fitBoard({720, 480});
    addSystem<SliderSystem>();
    addSystem<SpeedometerSystem>();
    addSystem<MotionSyncSystem>();
    addSystem<MotionThresholdSystem>();
    setUpRoad();
    car_ = EntityUtils::createMovingEntity(this, layer("car"));
    flames_ = clip("car.flames");
    gasWarning_ = clip("gasGauge.gasWarning");
    gasMeter_ = createGauge("gasGauge", 1);
    createGauge("speedometer", 0)->add<Speedometer>(road_, MAX_SPEED, 0.01);
    clockText = field("clock.time");
    word_ = FittedText(field("word"));
    // Decoys are drawn from this copy, so they don't run out when assetData does.
    availableWords_ = assetData;
    addPoints(-1); // Drawing the first word makes it 0, so that the score counts the words that were matched.
}

void Litterbugs::setUpRoad() {
    constexpr int markings = 5;
    const Ref<Entity> road = EntityUtils::createMovingEntity(this, nullptr, content);
    road_ = road->get<Motion>();
    // Ends a boost. The road moves left, so its speed is negative: after a hit it climbs from -960
    // by 240 per second and passes -504 after 1.9 seconds. The limit lies just beyond the normal
    // -480, so the threshold is passed before normal speed is reached.
    road->add<MotionThreshold>(&Motion::velocity, &Point::x, ">", -1.05 * NORMAL_SPEED);
    road->get<MotionThreshold>()->entered.add(this, [this] {
        // The acceleration is positive only while a boost wears off. At other times, such as when
        // a skid cuts the speed, there is nothing to restore.
        if (road_->acceleration.x > 0) returnToNormalValues();
    });
    for (int i = 0; i < markings; ++i) {
        const Ref<Container> art = layer("line" + std::to_string(i + 1));
        // The five markings stand 900 / 5 = 180 apart, from 0 to 720. As the wrap width is the
        // same 900, the gap stays equal across the seam.
        art->setX(loopWidth / markings * i);
        const Thing line = putOnRoad(art);
        // No velocity is needed here, since MotionSync overwrites it with the road's.
        scroll(line, {loopLeft, 0, loopWidth, 480}, {});
        line->get<MotionBounds>()->reposition = false;
    }
    finishLine_ = putOnRoad(layer("startFinish"));
}

Thing Litterbugs::putOnRoad(Container* art, Container* into) {
    const Thing thing = EntityUtils::createMovingEntity(this, art, into);
    thing->add<MotionSync>(road_);
    return thing;
}

// Returns the gauge's needle, which stands where its Ratio says along the bar.
Thing Litterbugs::createGauge(const std::string& name, double value) {
    const Thing meter = EntityUtils::createSpatialEntity(this, layer(name + ".meter"));
    meter->add<Slider>();
    meter->add<Ratio>(value);
    meter->add<MotionBounds>(layer(name + ".bar")->bounds(layer(name)));
    meter->add<Draggable>(Draggable::X);
    return meter;
}

// --- The race

Story Litterbugs::startActivity() {
    for (const std::string step : {"ready", "set", "go"}) {
        await(wait(1));
        word_.show(text("shared.activity.litterbugs." + step));
        effect(step == "go" ? "go" : "beep");
    }
    go();
    await(wait(1));
    showNextWord();
    while (!isOver()) {
        await(wait(randomUnit()));
        // Must be set before boostArt() is called, which takes the picture and the lane from it
        // for both the sign and the boost.
        boost_ = drawBoost();
        const Ref<Clip> sign = boostArt("imageWarning");
        layer("warnings")->add(sign);
        await(wait(1));
        sign->removeFromParent();

        const Ref<Clip> art = boostArt("speedBoost");
        art->setX(layer("lane1")->x());
        const Thing boost = putOnRoad(art, layer("boosts"));
        // Not awaited: the boost rolls on behind the car and is removed on its own while the race
        // continues.
        discardWhenPassed(boost);
        await(boost.passes({.leftOf = car_.x()}));
        const Boost reached = *std::exchange(boost_, {});
        // currentLane_ changes at the tap, so a car that is still sliding over already counts as
        // being in its new lane.
        if (reached.lane != currentLane_) continue;
        if (reached.pair.text == currentPicData()->text) hitRightBoost();
        else hitWrongBoost(boost);
    }
}

// Lanes can be clicked only from here on, so the car stays in the middle lane during the
// countdown.
void Litterbugs::go() {
    startClock();
    returnToNormalValues();
    for (int lane = 1; lane <= 3; ++lane)
        clip("lane" + std::to_string(lane)).onClick(this, &Litterbugs::changeLanes, lane);
}

void Litterbugs::returnToNormalValues() {
    // From a standstill the road reaches its normal speed of 480 in two seconds.
    road_->acceleration.x = ACCELERATION;
    road_->maxVelocity.x = NORMAL_SPEED;
}

void Litterbugs::changeLanes(Entity&, int tapped) {
    if (isOver() || tapped == currentLane_) return;
    // Tapping lane 3 from lane 1 leads to lane 2, and a second tap is needed to go on.
    currentLane_ = laneTowards(currentLane_, tapped);
    effect("swerve");
    car_.move(1, {.y = layer("lane" + std::to_string(currentLane_))->y()});
}

bool Litterbugs::showNextWord() {
    if (!nextWord()) return false;
    // The remaining boosts were chosen for the previous word, so drawBoost() has to choose a new
    // set.
    words_.clear();
    word_.show(currentPicData()->text);
    return true;
}

// --- The boosts

Litterbugs::Boost Litterbugs::drawBoost() {
    // Each set holds the wanted picture once, so it comes up by the fourth boost at the latest,
    // though perhaps in another lane.
    if (words_.empty()) words_ = chooseBoosts(availableWords_, *currentPicData());
    return {*takeRandom(words_), GeomUtils::randomInt(1, 3)};
}

// Returns that art with the picture of the coming boost, at the height of its lane.
Ref<Clip> Litterbugs::boostArt(std::string_view file) {
    const Ref<Clip> art = newArt(file);
    showPicture(boost_->pair, *clipIn(*art, "imageContainer"));
    art->setY(layer("lane" + std::to_string(boost_->lane))->y());
    return art;
}

Story Litterbugs::discardWhenPassed(Thing boost) {
    await(boost.passes({.leftOf = loopLeft}));
    remove(boost);
}

void Litterbugs::hitRightBoost() {
    effect("boost");
    flames_.play("show");
    // Must come before showNextWord(), which replaces the current pair.
    sayWord(*currentPicData());
    road_->maxVelocity.x = MAX_SPEED;
    road_->velocity.x = -MAX_SPEED;
    if (assetData.empty()) addPoints(1); // No further word will count this match.
    // The positive acceleration slows the road down again until the threshold in setUpRoad() is
    // passed. After the last word this braking is not started.
    if (showNextWord()) road_->acceleration.x = -ACCELERATION;
}

void Litterbugs::hitWrongBoost(const Thing& boost) {
    effect("skid");
    // From -480 the road drops to -120 and needs 1.5 seconds to regain its speed. During a boost,
    // the drop also passes the threshold and so ends the boost.
    road_->velocity.x /= 4;
    --lives_;
    // Losing the first of 5 lives moves the needle to 4 / 5 = 0.8.
    TweenUtils::entityTo<Ratio>(gasMeter_, 1, {{"decimal", static_cast<double>(lives_) / maxLives_}});
    if (lives_ == 1) gasWarning_.play("blink");
    if (lives_ > 0) return;
    // Without its Motion the boost no longer follows the road and stays where the car hit it.
    if (!passed()) boost->remove<Motion>();
    endActivity();
}

// --- The ending: after a pass the finish line comes by, and then the car leaves the picture.

Story Litterbugs::driveOff() {
    layer("warnings")->removeAll();
    boost_.reset();
    if (passed()) {
        finishLine_.put({offRight, notGiven});
        await(finishLine_.passes({.leftOf = car_.x()}));
    }
    // Read before the road is stopped, so that the car leaves at the speed the road had. The
    // minimum of 120 gets it out of the picture even if the road was standing still.
    car_->get<Motion>()->velocity.x = std::max(-road_->velocity.x, NORMAL_SPEED / 4);
    road_->zeroMotion();
    await(car_.passes({.rightOf = offRight}));
    showEndScreen();
}

} // namespace game
