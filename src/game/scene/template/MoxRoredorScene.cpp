/*
 * Turns events and taps into learning games and stars, and hands the controls back and forth
 * between story and player. `loaded` subscribes `onEventTriggered` to all events, which passes
 * lesson names to `playActivity` and star events to `awardStar`. Both keep a record of what is
 * under way, so a repeated request starts nothing twice. The longer steps are coroutines that hold
 * the input by a ScopedLock. `returnControls` counts its calls, by which a waiting
 * `prepareToAnimate` notices that the player has been set free meanwhile.
 */
#include "game/scene/template/MoxRoredorScene.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/util/DataUtils.h"
#include "game/activity/Activity.h"
#include "game/activity/activityKinds.h"
#include "game/components/hit/hits.h"
#include "game/components/input/Input.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/data/MoxRoredorConstants.h"
#include "game/data/scene/SceneData.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/fsm/FSMControl.h"
#include "game/items/ItemGroup.h"
#include "game/scene/afterwards.h"
#include "game/scene/stars.h"
#include "game/ui/popup/EndPopup.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "game/util/TimelineUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/data/ascii.h"

#include <algorithm>

namespace game {

// A game that was won last time, while the player has stopped at its end screen.
static void recordWonLesson(MoxRoredorScene& scene) {
    ShellApi& shellApi = *scene.shellApi;
    const Value lesson = shellApi.getUserField(Activity::WON_LESSON, shellApi.island);
    if (!DataUtils::validString(lesson)) return;
    // Cleared as soon as it is read, so that the next scene does not record the same win again.
    shellApi.setUserField(Activity::WON_LESSON, "", shellApi.island);
    scene.store(std::string(MoxRoredorConstants::PASSED) + lesson.text());
}

void MoxRoredorScene::loaded() {
    PlatformerGameScene::loaded();
    // Listening starts before anything is stored below, so that events which this causes are
    // heard.
    on("*", &MoxRoredorScene::onEventTriggered);
    setUpActivityClips();
    recordWonLesson(*this);
    offerStars(*this);
    // The act "act2" on an island "moon" stores "visited_moon_act2".
    if (!sceneData->actId.empty()) store("visited_" + shellApi->island + '_' + sceneData->actId);
    if (hasClip("front")) clip("front").toFront();
}

void MoxRoredorScene::onEventTriggered(const std::string& event, const std::string& removedEvent) {
    // Star offers are looked at again for removed events too. Everything after the next line is
    // for new ones only.
    offerStars(*this, event);
    if (!removedEvent.empty()) return;
    using namespace MoxRoredorConstants;
    const auto contains = [&](std::string_view part) { return event.find(part) != event.npos; };
    // The event for a passed lesson contains the lesson's name, and so a kind of game. Without the
    // test for PASSED, winning a lesson would open it again.
    if (isActivity(event) && !contains("Item") && !contains(PASSED)) playActivity(event);
    // The digits after the prefix are the star's number: "get_gold_star_3" awards gold star 3.
    for (const auto& [prefix, gold] : {std::pair{GET_GOLD_STAR, true}, {GET_SILVER_STAR, false}})
        if (contains(prefix)) awardStar(gold, std::atoi(event.c_str() + prefix.size()));
}

// --- learning games

bool MoxRoredorScene::isActivity(std::string_view name) { return !activityType(name).empty(); }

void MoxRoredorScene::setUpActivityClips() {
    const Ref<Container> layer = hitContainer();
    if (!layer) return;
    for (const auto& child : layer->children()) {
        const std::string name(child->name());
        const Thing button = thing(name);
        if (!button || !isActivity(name) || toLower(name).find(INTERACTION) == name.npos) continue;
        // The tap is to open the lesson, so the clip's usual scene interaction must not answer it
        // as well.
        button->remove<SceneInteraction>();
        // Cuts off the 11 letters of the suffix: "quizgame3interaction" starts "quizgame3".
        button.onClick(this, &MoxRoredorScene::playActivity, name.substr(0, name.size() - INTERACTION.size()));
    }
}

Done MoxRoredorScene::playActivity(const std::string& lesson) {
    // Whoever asks for a lesson that is already open gets the same Done, and waits for the same
    // end.
    if (const auto running = activityPopups_.find(lesson); running != activityPopups_.end()) return running->second;
    const Ref<Activity> activity = createActivity(lesson, overlayContainer);
    if (!activity) return Done::nextFrame();
    return activityPopups_[lesson] = runActivity(lesson, activity);
}

// The parameters are copies, because the coroutine lives on after the caller's own string may be
// gone.
Story MoxRoredorScene::runActivity(std::string lesson, Ref<Activity> activity) {
    addChildGroup(activity);
    await(activity->removed);
    // Erased before `finishedActivity`, so that an override can open the same lesson again from
    // there.
    activityPopups_.erase(lesson);
    const bool lost = !activity->wasShown(); // Its files are missing. The story goes on as if it had been won.
    if (lost) announce(std::string(MoxRoredorConstants::PASSED) + lesson); // Once they are there, it can be played.
    finishedActivity({activity->activityId, lesson, lost || activity->complete, lost || activity->passed()});
}

// --- stars

Story MoxRoredorScene::awardStar(bool gold, int number) {
    // A second event for a star that is still being shown ends here. Once the star is erased from
    // the set, a new event shows it again.
    if (!starsOnTheirWay_.emplace(gold, number).second) co_return;
    // `getStar` can be overridden and can also be called directly. So the star is recorded here as
    // well as there, before any waiting.
    winStar(*this, gold, number);
    await(getStar(gold, number));
    starsOnTheirWay_.erase({gold, number});
}

Story MoxRoredorScene::getStar(bool gold, int number) {
    winStar(*this, gold, number);
    ScopedLock locked; // The player does not set off just before he celebrates.
    if (!TalkingEntityUtils::somebodySpeaks(*this)) locked = blockInput();
    const auto holder = make<Container>();
    await(loadArt(holder, STAR_URL));
    await(silence(*this)); // It flies after the thanks.
    sound(GOT_STAR_SOUND_URL);

    // If the file is missing, the holder is empty and `art` stays null. The story still goes on to
    // the celebration and to `gotStar`, on which its callers wait.
    const Ref<Clip> file = holder->children().empty() ? nullptr : dynamic_cast<Clip*>(holder->children().front().get());
    const Ref<Clip> art = file ? file->child<Clip>("star") : nullptr;
    const Thing star = EntityUtils::createSpatialEntity(this, art, hitContainer());
    if (art) {
        art->setPointerEnabled(false);
        TimelineUtils::convertClip(art, {.group = this, .entity = star, .play = false});
        if (gold) star.stop("gold");
    }
    if (player()) {
        constexpr double radius = 80; // At its full size. It stays in view beside the edge of the scene.
        const Rectangle& view = *sceneData->cameraLimits;
        // With limits from 0 to 2000, a player at x = 30 gets the star at 80, and one at 1990 gets
        // it at 1920. At y = 500 and 160 high he has it at 500 - 80 - 100 = 320. The bottom needs
        // no test, as the star is above him. The limits must be at least 160 wide, or std::clamp
        // is undefined.
        const Point place{std::clamp(player().x(), view.left() + radius, view.right() - radius),
                          std::max(player().y() - player().height() / 2 - 100, view.top() + radius)};
        star.put(place);
        // The offset comes from the corrected place, so the star keeps that distance when the
        // player moves: (80, 320) from (30, 500) gives (50, -180).
        EntityUtils::followTarget(star, player(), {.offset = place - Place(player())});
    }
    celebrate();
    // Let go only after `celebrate` has been called, which takes a lock of its own.
    locked.release();
    await(star.move(3, {.scale = 2, .ease = Ease::BounceOut}));
    gotStar(star);
}

// --- the player's controls

Story MoxRoredorScene::prepareToAnimate(Anim animation, bool returnsControls) {
    const auto isIn = [this](std::string_view state) { return CharUtils::getStateType(player()) == state; };
    const auto isBusy = [&] { return isIn("swim") || isIn("climb"); };
    if (!player() || isBusy()) co_return;

    // Compared after the animation. If the count was 4 and is now 5, somebody has returned the
    // controls meanwhile, and locking the input again would take them away from the player.
    const int returnsBefore = controlReturns_;
    ScopedLock locked = blockInput();
    // A player who bounces for ever must not keep the input locked.
    for (const Done timeout = wait(5); !isIn("stand") && !isBusy() && !timeout.isOver();) await(Done::nextFrame());
    // The loop also ends at the timeout or when the player starts to swim or climb. Then the
    // animation is left out.
    if (isIn("stand")) await(player().animate(animation));
    // Released before `scopedLocks` is read below. Otherwise this lock would be counted too, and
    // the controls would never be returned.
    locked.release();

    const Ref<Input> input = SceneUtil::getInput(this);
    // The scene may have returned the controls while the animation was playing.
    if (!returnsControls && controlReturns_ == returnsBefore) lockInput();
    else if (input && input->scopedLocks == 0) returnControls(); // Otherwise a story is running, with its own camera.
}

void MoxRoredorScene::returnControls() {
    ++controlReturns_;
    const Ref<Input> input = SceneUtil::getInput(this);
    // Under another lock the input and the avatar stay locked, but the camera and the avatar's
    // state are still reset.
    const bool held = input && input->scopedLocks > 0;
    if (!held) lockInput(false);
    const Character avatar = player();
    if (!avatar) return;
    lookAt(avatar);
    if (const auto machine = avatar->get<FSMControl>()) machine->setActive(true);
    CharUtils::setState(avatar, "stand");
    if (!held) lockAvatar().release(); // He stays where another lock holds him.
    EntityUtils::freeze(avatar, false);
}

Story MoxRoredorScene::completeIsland() {
    // The input is opened first, as the player has to close the popup before the story goes on.
    lockInput(false);
    await(open<EndPopup>()->removed);
    endPopupRemoved();
}

// --- items and effects

void MoxRoredorScene::setUpItems(const std::vector<std::string>& ids, const std::string& event, bool hide) {
    // The event is looked up only at this moment. When it is stored later, the items have to be
    // set up again.
    for (const std::string& id : ids) enableItem(thing(id), stored(event), hide);
}

void MoxRoredorScene::enableItem(const Thing& item, bool enable, bool hide) {
    if (!item) return;
    if (Container* art = EntityUtils::getDisplayObject(item)) {
        art->setPointerEnabled(enable);
        art->setPointerChildren(enable);
    }
    // An item that the player already has takes the other branch, even if `enable` is true.
    if (enable && !has(EntityUtils::getIdName(item))) {
        hit::Item* pickUp = item->getOrAdd<hit::Item>();
        if (const auto walk = item->get<SceneInteraction>()) { // Whoever has walked up to it must get it.
            // The ranges only grow: a walk that stops 120 away raises a range of 50 to 120, but
            // leaves one of 200 as it is.
            pickUp->minRangeX = std::max(pickUp->minRangeX, toInt(walk->minTargetDelta.x));
            pickUp->minRangeY = std::max(pickUp->minRangeY, toInt(walk->minTargetDelta.y));
        }
        ItemGroup::of(*this)->addItemHitSystem(); // A scene without an "items.xml" has none yet.
        ToolTipCreator::addToEntity(item);
        item.toFront();
        item.show();
    } else {
        item->remove<hit::Item>();
        ToolTipCreator::removeFromEntity(item);
        item.toBack();
        if (hide) item.hide();
    }
}

Story MoxRoredorScene::showSoundImage(std::string fileName, Place place, Ref<Container> layer) {
    const auto holder = make<Container>();
    holder->setPointerEnabled(false); // Whoever has run into the player can be tapped through it.
    await(loadArt(holder, "ui/general/" + fileName));
    const Thing image = EntityUtils::createSpatialEntity(this, holder, layer ? layer : hitContainer());
    image.put(place);
    image.setScale(0.01);
    static constexpr double scales[] = {0.85, 0.45, 1, 0};
    // From almost nothing it swells to 0.85, shrinks to 0.45, swells to full size and vanishes, in
    // four moves of 0.3 seconds.
    for (const double scale : scales) await(image.move(0.3, {.scale = scale}));
    remove(image);
}

Story MoxRoredorScene::loadArt(Ref<Container> holder, std::string path) {
    const Done arrived;
    const auto add = [](const Ref<Clip>& art, Ref<Container>& holder, Done& arrived) {
        if (art) holder->add(art);
        // Finished even without art, since the story below would otherwise wait for ever for a
        // missing file.
        arrived.finish();
    };
    loadFile(path, {this, add, holder, arrived}, Url::Absolute);
    await(arrived);
}

} // namespace game
