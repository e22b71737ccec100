#include "game/scenes/future/FutureScene.h"

#include "engine/ShellApi.h"
#include "engine/components/Motion.h"
#include "game/components/input/Input.h"
#include "game/data/scene/SceneData.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/giving.h"
#include "game/scene/reminding.h"
#include "game/scene/stars.h"
#include "game/scenes/future/shared/THD.h"
#include "game/scenes/future/shared/popups/THDMonitor.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"

namespace game::future {

constexpr char CHOSE[] = "chose_for_"; // Of each friend who needs the thing that the player has got for him.

// What the detector gives.
constexpr const char* TIME_LOCKS[] = {FutureNames::TEACHER_BADGE,     FutureNames::BINOCULARS,
                                      FutureNames::SAFETY_HELMET,     FutureNames::CHEF_APRON,
                                      FutureNames::ASSISTANT_MANAGER, FutureNames::ELECTRIC_GUITAR,
                                      FutureNames::SPECIAL_SPACE_TOOL};

void FutureScene::load() { loadFiles({THD::URL, SHIELD_URL}, Url::Absolute).then(this, &FutureScene::loadPlace); }

void FutureScene::loaded() {
    MoxRoredorScene::loaded();
    thd = addChildGroup(make<THD>(overlayContainer));
    thd->loaded();
    thd->touched.add(this, &FutureScene::alert);
    thd->timer->timesUp.add(this, &FutureScene::minuteIsOver);
    setUpTimeWarp();
    on("alert", &FutureScene::alert);
    answerEachGift(*this);
    on("use_*", &FutureScene::useClothes);
    if (stored(PLAYING_OUTRO)) showEnd();
}

Story FutureScene::useClothes(std::string /*part*/) { return nobodyWantsIt(*this); }

// --- The time hole

void FutureScene::setUpTimeWarp() {
    constexpr double near = 300;
    const Doorway hole = door(TIME_WARP);
    if (!hole) return;
    hole.setAlpha(1);
    EntityUtils::createMovingEntity(this, hole.art()->child<Clip>("hole"))->get<Motion>()->rotationVelocity = 90;
    hole.onReached(this, &FutureScene::warp);
    if (EntityUtils::distanceBetween(player(), hole) < near) arrive();
}

Story FutureScene::arrive() { await(whiteTransition(player(), true, SPACE_WARP)); }

Story FutureScene::warp() {
    const auto locked = lockControls();
    await(whiteTransition(player(), false, SPACE_WARP));
    await(door(TIME_WARP).open());
}

// --- The end

Story FutureScene::playOutro() {
    constexpr int lastStar = 8;
    store(PLAYING_OUTRO);
    await(getStar(false, lastStar));
    await(showEnd());
}

Story FutureScene::showEnd() {
    await(completeIsland());
    forget(PLAYING_OUTRO);
}

// --- The alarm

void FutureScene::setUpFriend(const std::string& id, const std::string& correctItem, const std::string& timeMachine) {
    friend_ = character(id);
    correctItem_ = correctItem;
    timeMachine_ = clip(timeMachine);
    timeMachine_.hide();
    shield_ = addShield();
}

void FutureScene::remindOfMuseum(const std::string& friendId) {
    if (stored(SAVED + friendId) && comesBack(*this)) pointHome();
}

Story FutureScene::pointHome() {
    await(thd->showTHD());
    await(playerIsFree());
    await(thd->voice().say("congrats"));
    thd->showTHD(false);
}

void FutureScene::alertAfter(const std::string& event) {
    assert(!friend_.name().empty());
    remindOfMuseum(friend_.name());
    task(event, SAVED + friend_.name(), &FutureScene::awaitRescue);
}

Story FutureScene::awaitRescue() {
    await(playerIsFree());
    if (hasRightItem()) timeLockItem_ = correctItem_; // He had chosen it before he left.
    alert();
    await(rescue_);
}

void FutureScene::alert() {
    if (friend_.name().empty() || isSaved() || zendellIsComing_) return;
    if (rescue_.isOver()) rescue_ = awaitZendell();
    if (question_.isOver()) question_ = askDetector();
}

// What he has chosen for another friend, and still carries, does not count.
bool FutureScene::hasRightItem() const { return stored(CHOSE + friend_.name()) && has(correctItem_); }

Story FutureScene::askDetector() {
    thd->showTHD();
    await(thd->showtimer());
    await(playerIsFree());
    const Done opens = event("open_thd_monitor");
    await(thd->tellTime()); // Its line opens the monitor.
    if (!opens.isOver()) co_return;
    await(playerIsFree());
    if (zendellIsComing_) co_return;
    if (hasRightItem()) {
        await(thd->voice().say("q2")); // He is to take it to his friend.
        await(showCard(correctItem_));
        co_return;
    }

    const auto monitor = open<THDMonitor>(friend_.name());
    monitor_ = monitor;
    thd->bringClockForward();
    await(monitor->removed);
    thd->bringClockForward(false);
    const std::string chosen = monitor->complete ? correctItem_ : monitor->selectedItem; // Its files may be missing.
    if (zendellIsComing_ || chosen.empty()) co_return;
    for (const char* item : TIME_LOCKS) take(item); // He carries one at a time.
    timeLockItem_ = chosen;
    thd->takeTaps(false);
    if (chosen == correctItem_) store(CHOSE + friend_.name());
    await(give(timeLockItem_));
}

// --- The minute

Story FutureScene::countMinute() {
    while (!zendellIsComing_) {
        thd->setCounting(playerCanAct());
        await(Done::nextFrame());
    }
    thd->setCounting(false);
}

bool FutureScene::playerCanAct() const {
    if (monitor_) return monitor_->awaitsAnswer;
    const Ref<Input> input = SceneUtil::getInput(this);
    if (paused() || !input || input->lockInput || input->scopedLocks > 0) return false;
    return !TalkingEntityUtils::somebodySpeaks(*this);
}

Story FutureScene::playerIsFree() {
    do await(Done::nextFrame());
    while (!playerCanAct());
}

Story FutureScene::minuteIsOver() {
    if (zendellIsComing_) co_return;
    zendellIsComing_ = true;
    if (monitor_) monitor_->close();
    while (monitor_) await(Done::nextFrame());
    announce(ENTER_ZENDELL);
}

void FutureScene::answer(const Character& asked) {
    if (asked.isSpeaking()) return; // He need not begin again.
    hush();
    asked.sayCurrent();
}

Story FutureScene::showWay(std::string guide) {
    await(playerIsFree());
    await(askInView(character(guide))); // A tablet shows less of the scene.
}

// --- The friend gets what the player has chosen

void FutureScene::friendReached() {
    if (isSaved()) answer(friend_);
    else if (timeLockItem_.empty()) alert();
    else if (!zendellIsComing_ && handOver_.isOver()) handOver_ = giveLockItem();
}

Story FutureScene::giveLockItem() {
    question_.cancel(); // Whoever brings something need not be asked again.
    const std::string item = std::exchange(timeLockItem_, "");
    const bool isRight = item == correctItem_;
    take(item); // The detector can give it again.
    if (isRight) saveFriend();
    thd->setCounting(false);
    {
        const auto locked = lockControls();
        hush();
        thd->showtimer(false);
        await(player().say("give_lock_item"));
        await(flyCard(item, friend_));
        await(friend_.say(item));
        if (isRight) announce(ENTER_ZENDELL);
    }
    alert(); // Unless the friend is safe.
}

// Whoever leaves while Zendell is trying his beam has won. The star shines when he has gone.
void FutureScene::saveFriend() {
    store(SAVED + friend_.name());
    constexpr std::string_view act = "act"; // Its number is the star's.
    if (sceneData->actId.starts_with(act)) winStar(*this, false, std::atoi(sceneData->actId.c_str() + act.size()));
}

} // namespace game::future
