/*
 * Plays a call on a device as one coroutine: the device grows out of the player, its monitor
 * switches on, a talk runs, and then the steps go backwards until the popup closes. build starts
 * that coroutine without waiting for it. castAl puts the caller into the parent scene, converse
 * lets him or the player speak, and line-end handlers set the public flags that tell how far the
 * talk got. destroy takes out of the scene what castAl has put in.
 */
#include "game/scenes/ice/shared/popups/PDA.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/util/DisplayUtils.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/dialog/characterDialog.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/asking.h"
#include "game/scene/staging.h"
#include "game/scenes/ice/IceEvents.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"

namespace game::ice {

namespace {
constexpr double smallScale = 0.05, flightTime = 1;
constexpr Point balloonPosition{0, 0.75};
} // namespace

PDA::PDA(PdaTalk talk) : Popup({.art = "scenes/ice/shared/popups/PDA"}), talk(std::move(talk)) { pauseParent = false; }

void PDA::load() { loadFiles({screenAsset, "npcs.xml"}).then(this, &PDA::arrived); }

void PDA::arrived() {
    // An empty clip stands in for absent art, because castAl still needs a screen to hold the
    // balloons.
    if (!(screen = getAsset(screenAsset))) screen = make<Clip>();
    filesLoaded();
}

void PDA::preparePopup() {
    const Point view = shellApi->viewport();
    const Point hand = DisplayUtils::localToLocal(player()->get<Display>()->displayObject, groupContainer);
    // The device lands on the side away from the player. In a view 1000 wide, a player at 700
    // sends it to 210, and one at 300 to 790.
    transitionIn = {.startPos = hand,
                    .endPos = {view.x * (hand.x > view.x / 2 ? 0.21 : 0.79), view.y / 2},
                    .startAlpha = 0,
                    .ease = Ease::Linear,
                    .duration = flightTime};
    transitionOut = transitionIn->duplicateSwitch();
    Popup::preparePopup();
    container->addAt(groupContainer, 0); // Cards fly in front of it.
}

void PDA::destroy() {
    // Al and his group belong to the parent scene, so they would outlive the popup if they were
    // not removed here. Either can still be unset when the popup goes before castAl is through.
    const Ref<Group> scene = parent();
    if (scene && al_) scene->removeEntity(al_);
    if (scene && cast_) scene->removeGroup(cast_);
    cast_ = nullptr;
    Popup::destroy();
}

Story PDA::call() {
    const Thing device = clip("content"), monitor = clip("monitor");
    device.setScale(smallScale);
    // Casting runs during the flight, but both must end before the monitor starts, since al_ is
    // shown soon after.
    await(all(castAl(), device.move(flightTime, {.scale = 1, .ease = Ease::Linear})));

    monitor.play("in");
    await(monitor.reaches("showNPC"));
    al_.show();
    await(monitor.reaches("on"));
    monitor.stop("on");

    await(converse());

    monitor.play("out");
    await(monitor.reaches("hideNPC"));
    al_.hide();
    await(monitor.reaches("off"));
    monitor.stop("off");
    // Not awaited, so that the device shrinks while the popup is closing.
    device.move(flightTime, {.scale = smallScale, .ease = Ease::Linear});
    close();
}

Story PDA::castAl() {
    if (const Ref<Container> seat = artHolding("monitor")->child<Container>("monitor.char")) {
        cast_ = make<CharacterGroup>();
        cast_->addToolTips = false;
        await(cast_->setupGroup(*parent(), seat, {.npcXml = getData("npcs.xml")}));
    }
    al_ = {parent()->getEntityById("al"), "al"};
    if (!al_)
        al_ = {TalkingEntityUtils::createTalkingEntity(*parent(), screen, shellApi->viewport() * 0.5, "al"), "al"};
    al_.stayAwake();
    EntityUtils::removeInteraction(al_);
    CharUtils::assignDialog(al_, {.dialogId = "al", .balloonPosition = balloonPosition});
    al_->get<Dialog>()->container = screen;
    al_.hide();
}

// A talk that has ended on another line than expected must not leave the device open.
Story PDA::converse() {
    // Both handlers are in place before anybody speaks, so that even a talk of a single line is
    // noticed.
    onLineEnd(al_, GOOD_WORK, {this, &PDA::praised});
    if (!talk.endingDialogId.empty()) onLineEnd(al_, talk.endingDialogId, {this, &PDA::lastLineSaid});
    const Character speaker = talk.dialogInitiator == al_.name() ? al_ : player();
    const Done said = talk.startingDialogId.empty() ? speaker.sayCurrent() : speaker.say(talk.startingDialogId);
    if (speaker.name() != al_.name()) showPlayersLine();
    // Whichever comes first ends the call: the speech itself, the expected last line or the
    // sign-off event.
    await(any(said, lastLine_, event(IceNames::OVER_AND_OUT)));
}

// Al's balloons lie on the device, but the player's would vanish behind it.
Story PDA::showPlayersLine() {
    const Thing device = clip("content");
    keepInSight(device);
    await(player().lineEnds());
    letBeCovered(device);
}

void PDA::lastLineSaid() {
    success = true;
    lastLine_.finish();
}

} // namespace game::ice
