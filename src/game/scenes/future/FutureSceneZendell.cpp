/*
 * Plays the visit as one chain of stories: awaitZendell waits for the event, zendellAppears brings
 * him in, addToExhibition fires the beam and respond ends the visit. Whether the time is up is
 * asked once, and that answer travels along as tooLate. It chooses between shield and freezing,
 * and between rescue and loss. The controls stay locked throughout, because awaitZendell holds the
 * lock until the chain has ended.
 */
#include "engine/components/Spatial.h"
#include "game/components/timeline/Timeline.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/tapping.h"
#include "game/scenes/future/FutureScene.h"
#include "game/scenes/future/shared/Beam.h"
#include "game/scenes/future/shared/THD.h"
#include "game/util/EntityUtils.h"

// Zendell's visit: he comes, shoots, and leaves or wins.

namespace game::future {

// Without the clip or its "content" the Thing comes back empty. raiseShield tests shield_ for that
// and then does nothing.
Thing FutureScene::addShield() {
    const Ref<Clip> file = getAsset(SHIELD_URL, Url::Absolute).clip();
    const Ref<Clip> art = file ? file->child<Clip>("content") : nullptr;
    if (!art) return {nullptr, "shield"};
    const Thing shield = addArt(art, hitContainer());
    art->setPointerEnabled(false);
    EntityUtils::followTarget(shield, friend_);
    shield.stayAwake();
    return shield;
}

// Its sparks fly to the side from which the beam comes.
Story FutureScene::raiseShield(double side) {
    if (!shield_) co_return;
    shield_->get<Spatial>()->scaleX = -side;
    shield_.toFront();
    await(shield_.play());
    remove(shield_);
}

Story FutureScene::awaitZendell() {
    speakAsTold(friend_);
    if (friend_) friend_.onReached(this, &FutureScene::friendReached);
    countMinute();
    // Asked for before the event is awaited, so that an update which the event sets off at once is
    // not missed.
    const Done loaded = CharacterGroup::of(*this)->whenUpdatedByEvent(ENTER_ZENDELL);
    await(event(ENTER_ZENDELL));
    zendellIsComing_ = true;
    const auto locked = lockControls();
    thd->showtimer(false);
    await(loaded);
    await(zendellAppears(thd->isTimeUp()));
}

Story FutureScene::zendellAppears(bool tooLate) {
    const Character zendell = character(ZENDELL);
    const auto view = lockCamera(zendell);
    setTappable(zendell, false);
    makeWay(zendell);
    whiteTransition(timeMachine_);
    await(whiteTransition(zendell, true, SPACE_WARP));
    await(addToExhibition(zendell, tooLate));
}

// A player who stands between the two would have the beam pass through him. He runs behind his friend.
Story FutureScene::makeWay(Character zendell) {
    constexpr double bodyHeight = 100, beside = 100;
    const double toZendell = zendell.x() - friend_.x(), toPlayer = player().x() - friend_.x();
    // With the friend at 500, Zendell at 900 and the player at 700, the offsets are 400 and 200:
    // same side, and nearer. The player walks to 400.
    const bool isInTheWay = toPlayer * toZendell > 0 && std::abs(toPlayer) < std::abs(toZendell) &&
                            std::abs(player().y() - friend_.y()) < bodyHeight;
    if (isInTheWay) await(player().walkTo({friend_.x() - std::copysign(beside, toZendell), notGiven}));
    player().face(zendell);
}

Story FutureScene::addToExhibition(Character zendell, bool tooLate) {
    constexpr double reach = 50;
    const double side = zendell.x() > friend_.x() ? 1 : -1; // Where he stands, seen from the friend.
    zendell.face(friend_);
    zendell.animate(Anim::ExtendGlass);
    sound("effects/laser_beam.mp3");
    if (tooLate) freezeTarget(friend_);
    else raiseShield(side);
    // With the friend at 500 and Zendell at 900 the beam starts at 850. It ends at 550, before the
    // shield, or at 500 if nothing protects the friend.
    const Point target{friend_.x() + (tooLate ? 0 : side * reach), friend_.y()};
    await(shootBeam(*this, {zendell.x() - side * reach, zendell.y()}, target));
    await(respond(zendell, tooLate));
}

Story FutureScene::respond(Character zendell, bool tooLate) {
    if (tooLate) {
        await(zendell.say("failed"));
        await(thd->voice().say("fail"));
        await(door(TIME_WARP).open());
        // Leaves before friendIsSafe, so a lost visit never counts as a rescue.
        co_return;
    }
    await(zendell.say("succeeded"));
    whiteTransition(timeMachine_, false);
    await(whiteTransition(zendell, false, SPACE_WARP));
    const auto view = lockCamera(player());
    await(friend_.say("weird"));
    await(thd->voice().say("congrats"));
    thd->showTHD(false);
    friendIsSafe();
}

} // namespace game::future
