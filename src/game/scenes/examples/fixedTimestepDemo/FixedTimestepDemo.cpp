/*
 * Sets a counter with a fixed timestep against one that counts frames, and lets the user disturb
 * both with other frame rates and with launched boxes. The buttons change the timing through the
 * system manager and the shell, reset the counts, or fill boxes_, a child group that can be
 * dropped as a whole. Switching the fixed steps, replacing that group and creating a box are kept
 * out of a running update by waiting for updateComplete.
 */
#include "game/scenes/examples/fixedTimestepDemo/FixedTimestepDemo.h"

#include "engine/ShellApi.h"
#include "engine/components/Edge.h"
#include "engine/components/Id.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "engine/util/Utils.h"
#include "game/components/hit/colliders.h"
#include "game/components/motion/SceneObjectMotion.h"
#include "game/data/TimedEvent.h"
#include "game/data/scene/SceneData.h"
#include "game/scenes/examples/fixedTimestepDemo/updateCounters.h"
#include "game/systems/motion/SceneObjectMotionSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "game/util/SceneUtil.h"
#include "platform/display/Clip.h"

namespace game::examples {

void FixedTimestepDemo::loaded() {
    ExampleScene::loaded();
    labelSize = 16;
    button("timestepToggleButton", "Fixed Timestep", &FixedTimestepDemo::toggleFixedSteps);
    button("launchBoxButton", "Launch Box", &FixedTimestepDemo::launchBox);
    button("launch50BoxButton", "Launch 50 Boxes", &FixedTimestepDemo::launchManyBoxes);
    button("framerateToggleButton", "Cycle FPS", &FixedTimestepDemo::cycleFrameRate);
    button("erraticFPSToggleButton", "Erratic FPS", &FixedTimestepDemo::toggleErraticRate);
    button("resetTimerButton", "Reset Counters", &FixedTimestepDemo::resetCounters);
    setLight("timestepToggleLight", true);
    setLight("erraticFPSToggleLight", false);
    boxes_ = addChildGroup(make<Group>());

    addSystem<FixedTimeDemoSystem>();
    addSystem<VariableTimeDemoSystem>();
    addSystem<SceneObjectMotionSystem>(SystemPriorities::moveComplete);

    // Makes an entity of a clip and gives it the id by which resetCounters finds it again.
    const auto counter = [this](const char* id, const char* clipName) {
        const Ref<Entity> entity = EntityUtils::createDisplayEntity(this, art(clipName));
        entity->add<Id>(id);
        return entity;
    };
    counter("fixedCounter", "fixedTimeOutput")->add<FixedTimeDemo>();
    counter("variableCounter", "variableTimeOutput")->add<VariableTimeDemo>();
}

// --- Timing

Story FixedTimestepDemo::toggleFixedSteps() {
    // Buttons can act at any time, so the flag is switched only when the update is over, and no
    // update sees it change halfway.
    await(systemManager->updateComplete);
    systemManager->fixedTimestepUpdates = !systemManager->fixedTimestepUpdates;
    setLight("timestepToggleLight", systemManager->fixedTimestepUpdates);
}

void FixedTimestepDemo::cycleFrameRate() {
    constexpr int rates[] = {60, 30, 20, 10, 5};
    // A running erratic timer would soon overwrite the chosen rate, so it is stopped first.
    if (erraticTimer_ && erraticTimer_->running()) toggleErraticRate();
    // The index moves before it is used. From 0 the first press goes to index 1, a rate of 30, and
    // from index 4, a rate of 5, it wraps to 60.
    rateIndex_ = (rateIndex_ + 1) % std::size(rates);
    setFrameRate(rates[rateIndex_]);
}

void FixedTimestepDemo::toggleErraticRate() {
    // A stopped timer is not started again but replaced by a new one. Either way erraticTimer_ is
    // set afterwards, so the light can read its state.
    if (erraticTimer_ && erraticTimer_->running()) erraticTimer_->stop();
    else
        erraticTimer_ = SceneUtil::addTimedEvent(
            this, make<TimedEvent>(0.1, 0, Callback<>(this, &FixedTimestepDemo::chooseErraticRate)));
    setLight("erraticFPSToggleLight", erraticTimer_->running());
}

void FixedTimestepDemo::chooseErraticRate() { setFrameRate(Utils::randInRange(5, 60)); }

void FixedTimestepDemo::setFrameRate(int rate) {
    setText("framerateToggleText", std::to_string(rate));
    shellApi->setFPS(rate);
}

// Only the counts change here. The art shows the old number until the next step, which adds one
// first and so displays 1.
void FixedTimestepDemo::resetCounters() {
    thing("fixedCounter")->get<FixedTimeDemo>()->totalUpdates = 0;
    thing("variableCounter")->get<VariableTimeDemo>()->totalUpdates = 0;
}

// --- Boxes

void FixedTimestepDemo::launchBox() { loadFile("box.swf", {this, &FixedTimestepDemo::createBox}); }

// The timer belongs to the boxes' group, so that a second press starts the count anew.
Story FixedTimestepDemo::launchManyBoxes() {
    await(systemManager->updateComplete);
    removeGroup(boxes_);
    boxes_ = addChildGroup(make<Group>());
    // Fifty launches at intervals of 0.1 seconds take about five seconds.
    SceneUtil::addTimedEvent(boxes_, make<TimedEvent>(0.1, 50, Callback<>(this, &FixedTimestepDemo::launchBox)));
}

// The group is read when the box is made, not when its file was requested, so a box whose file
// arrives after a second press joins the new group.
Story FixedTimestepDemo::createBox(Ref<Clip> art) {
    // Outside an update there is nothing to wait for, and the box is made at once.
    if (systemManager->updating) await(systemManager->updateComplete);
    const Ref<Entity> box = EntityUtils::createMovingEntity(boxes_, art, hitContainer());
    box->add<Id>("box");
    box->get<Spatial>()->setPosition({460, 3800});

    const Ref<Motion> motion = box->get<Motion>();
    // Negative y points up: the box rises to the right until gravity pulls it down.
    motion->velocity = {350, -800};
    motion->friction = {400, 0};
    motion->maxVelocity = {1000, 1000};
    motion->acceleration = {0, MotionUtils::GRAVITY};
    motion->restVelocity = 100;

    box->add<Edge>(-25, -25, 50, 50);
    box->add<SceneObjectMotion>(false, 1500);
    MotionUtils::addColliders<PlatformCollider, SceneCollider, BitmapCollider, WaterCollider, CurrentHit>(box, this);
}

} // namespace game::examples
