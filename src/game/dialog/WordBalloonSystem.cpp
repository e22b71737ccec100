/*
 * Runs each balloon from its first frame to its removal. A spoken line starts voice and mouth,
 * grows, counts down its lifespan, shrinks, and then hands its speech to the linked line; a
 * question has no lifespan and waits until it is closed. `finish` is the regular end, with the
 * line's action, signals and link, while `nodeRemoved` also covers balloons taken away early and
 * so only tidies up. A speech that stands ends its line without removing the balloon.
 */
#include "game/dialog/WordBalloonSystem.h"

#include "engine/components/Audio.h"
#include "engine/components/Tween.h"
#include "engine/group/OwningGroup.h"
#include "engine/managers/ScreenManager.h"
#include "engine/systems/AudioSystem.h"
#include "engine/util/DataUtils.h"
#include "game/dialog/CharacterDialogGroup.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/Talk.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Container.h"

namespace game {

namespace {

constexpr double balloonGrowthPerSecond = 8;

// Called once as the balloon appears and once as it ends, and `first` decides which of the two
// calls runs the action. Nothing is returned if there is no action for this moment or nobody to
// handle it.
std::optional<Done> runAction(const Entity& speaker, DialogData& line, bool first) {
    if (!line.triggerEvent || line.triggerEvent->triggerFirst != first) return std::nullopt;
    const Ref<CharacterDialogGroup> dialogs = CharacterDialogGroup::serving(speaker);
    return dialogs ? dialogs->handleDialogTriggerEvent(line) : std::nullopt;
}

// A line whose recording is playing already stays silent.
void startRecording(WordBalloon& balloon, Entity& speaker) {
    if (balloon.dialogData->audioUrl.empty()) return;
    Audio* audio = speaker.getOrAdd<Audio>();
    const std::string url = "speech/" + balloon.dialogData->audioUrl;
    if (audio->isPlaying(url)) return;
    runFor<AudioSystem>(&speaker);
    balloon.recording = audio->play(url);
}

void startTalking(WordBalloon& balloon, Entity& speaker) {
    startRecording(balloon, speaker);
    if (const Ref<Talk> talk = speaker.get<Talk>()) talk->start();
    if (const Ref<Dialog> dialog = speaker.get<Dialog>()) dialog->start.dispatchInTurns(*balloon.dialogData);
}

// Only an active talk is stopped. This is called in many frames of a line's end, and each call
// would otherwise leave a new request.
void stopTalking(const Entity& speaker) {
    if (const Ref<Talk> talk = speaker.get<Talk>(); talk && talk->active) talk->stop();
}

// Returns who says the linked line. The speaker stands in for a named entity that can't.
Entity& linkedSpeaker(Entity& speaker, const DialogData& line) {
    if (!DataUtils::validString(line.linkEntityId)) return speaker;
    const Ref<Entity> other = EntityUtils::getOwningGroup(&speaker)->getEntityById(line.linkEntityId);
    if (!other) trace("Error :: WordBalloonSystem :: Linked dialog entity does not exist.");
    else if (!other->has<Dialog>())
        trace("Error :: WordBalloonSystem :: Linked dialog entity does not have a dialog component.");
    else return *other;
    return speaker;
}

// The next line waits until the cards that this one has given have landed, since they would cover it.
void sayLink(Entity& speaker, const DialogData& line, const Ref<Speech>& speech, const std::optional<Done>& cards) {
    Entity& next = linkedSpeaker(speaker, line);
    // Must come before the line is asked for, since a speaker who sleeps would not take its turn
    // and the awaited speech would hang.
    if (speech && speech->awaited) speech->keepAwake(next);
    const Ref<Dialog> dialog = next.get<Dialog>();
    if (!cards) return dialog->say(line.link, speech);
    const auto goOn = [](Ref<Dialog>& dialog, const std::string& link, const Ref<Speech>& speech) {
        dialog->say(link, speech);
    };
    cards->then(dialog.get(), goOn, dialog, line.link, speech);
}

} // namespace

// Without a speaker, the balloons of all speakers go.
void WordBalloonSystem::removeBalloons(const Entity* speaker) {
    for (WordBalloonNode& node : nodeList)
        if (!speaker || node.parent->parent.get() == speaker)
            EntityUtils::getOwningGroup(node.entity)->removeEntity(node.entity, WAIT);
}

void WordBalloonSystem::removeFromEngine(Engine& engine) {
    GameSystem::removeFromEngine(engine);
    dialogComplete.removeAll();
}

// Compares the press number with that of the last update, so a held finger counts in one frame
// only. It is read before the nodes are updated, because they use the result.
void WordBalloonSystem::update(double time) {
    const int press = shellApi->screenManager()->stage()->press().number();
    pressBegan_ = std::exchange(press_, press) != press;
    GameSystem::update(time);
}

void WordBalloonSystem::nodeAdded(WordBalloonNode& node) {
    // The action of a question runs when it has been chosen and is said, not when it is offered.
    if (node.wordBalloon->speak && node.parent->parent)
        runAction(*node.parent->parent, *node.wordBalloon->dialogData, true);
}

void WordBalloonSystem::updateNode(WordBalloonNode& node, double time) {
    WordBalloon& balloon = *node.wordBalloon;
    Entity* speaker = node.parent->parent.get();
    // A line that waits to start is held entirely: it neither grows nor loses time.
    if (!speaker || balloon.dialogData->waitingToStart) return;

    if (!std::exchange(balloon.started, true) && balloon.speak) startTalking(balloon, *speaker);
    place(node, time);
    // Questions and standing sentences have no lifespan, and their balloons end their update here.
    if (std::isnan(balloon.lifespan)) return;

    Spatial& spatial = *node.spatial;
    const double growth = balloonGrowthPerSecond * time;
    if (balloon.lifespan > 0) {
        // At 8 per second a balloon reaches full size in an eighth of a second, and the limit
        // keeps a long frame from overshooting.
        if (spatial.scaleX < 1) spatial.scaleX = spatial.scaleY = std::min(1.0, spatial.scaleX + growth);
        runLifespan(balloon, *speaker, time);
    } else if (balloon.speech && balloon.speech->stands) {
        leaveStanding(node, *speaker);
    } else if (spatial.scaleX > 0) {
        // A tween that still runs on the balloon would work against the shrinking.
        if (const Ref<Tween> growing = node.entity->get<Tween>()) growing->killAll();
        spatial.scaleX = spatial.scaleY = std::max(0.0, spatial.scaleX - growth);
        // A balloon that was closed early comes here with its mouth still moving.
        if (balloon.speak) stopTalking(*speaker);
    } else {
        // The end must be handled before the removal, because `nodeRemoved` clears the listeners
        // and the speech.
        finish(node, *speaker);
        if (const Ref<Group> group = EntityUtils::getOwningGroup(node.entity)) group->removeEntity(node.entity);
    }
}

// A line can be read for a while after it has been said. Whoever taps then wants to go on.
void WordBalloonSystem::runLifespan(WordBalloon& balloon, const Entity& speaker, double time) const {
    const Ref<AudioWrapper>& recording = balloon.recording;
    const bool plays = recording && !recording->playbackComplete;
    // A recording that was stopped rather than played out takes its balloon along.
    if (plays && recording->stopped) return balloon.close();
    // While the recording plays, the lifespan can't fall below one frame: with 0.01 left and a
    // frame of 0.02 it becomes 0.02. The balloon thus outlasts a recording that is longer than the
    // reading time.
    balloon.lifespan = plays ? std::max(balloon.lifespan - time, time) : balloon.lifespan - time;
    balloon.sayingTime -= time;
    const bool heard = recording && recording->channel;
    // Until the line has been said, the mouth goes on and a tap doesn't close the balloon. The
    // saying time counts only if no recording is heard. With 3 seconds of saying and 4.6 of
    // lifespan, a tap works in the last 1.6.
    if (plays || (!heard && balloon.sayingTime > 0)) return;
    stopTalking(speaker);
    if (pressBegan_) balloon.close();
}

// Ends the line but keeps the balloon. Clearing the lifespan makes later updates pass it by, so
// this runs once, and `standing` tells `nodeRemoved` that the dialog has already been told.
void WordBalloonSystem::leaveStanding(WordBalloonNode& node, Entity& speaker) {
    const Ref<WordBalloon> balloon = node.wordBalloon.get();
    balloon->standing = true;
    balloon->lifespan = notGiven;
    if (const Ref<Dialog> dialog = speaker.get<Dialog>()) dialog->lineEnded();
    stopTalking(speaker);
    finish(node, speaker);
    // `finish` still needs the speech for the link. Keeping it any longer would hold up whoever
    // waits for its end.
    balloon->speech = nullptr;
}

// Every callback runs in a turn of its own, so that one that fails can't keep the speaker speaking.
void WordBalloonSystem::finish(WordBalloonNode& node, Entity& speaker) {
    const Ref<WordBalloon> balloon = node.wordBalloon.get();
    // This reference keeps the speech alive while callbacks run, so it can't complete before the
    // linked line has received it.
    const Ref<Speech> speech = balloon->speech;
    DialogData& line = *balloon->dialogData;
    const bool awake = !speaker.isSleeping(); // A card's flight may pause the scene at once.
    std::optional<Done> cards;
    // A cancelled balloon skips its action and the system's own signal, but a spoken line still
    // tells its dialog and goes on to its link.
    if (!balloon->suppressEventTrigger) {
        runTurn([&] { cards = runAction(speaker, line, false); });
        dialogComplete.dispatchInTurns(line);
    }
    if (const Ref<Dialog> dialog = speaker.get<Dialog>(); dialog && balloon->speak) {
        dialog->complete.dispatchInTurns(line);
        // The callbacks may have removed the speaker from its group, and then nobody is left to go
        // on.
        if (speaker.group && awake && !line.link.empty()) sayLink(speaker, line, speech, cards);
    }
    balloon->removed.dispatchInTurns(*balloon);
}

void WordBalloonSystem::nodeRemoved(WordBalloonNode& node) {
    WordBalloon& balloon = *node.wordBalloon;
    balloon.destroy();
    // The line of a standing balloon was ended when it was left standing, so ending it again could
    // disturb a later one.
    if (balloon.standing) return;
    const Entity* speaker = node.parent->parent.get();
    const Ref<Dialog> dialog = speaker ? speaker->get<Dialog>() : nullptr;
    if (!dialog) return;
    if (!balloon.speak) return dialog->questionsClosed();

    dialog->lineEnded();
    // The dialog may still be speaking after this line has ended, and then the mouth must go on.
    if (!dialog->speaking) stopTalking(*speaker);
    if (const Ref<Audio> audio = speaker->get<Audio>(); audio && balloon.recording) audio->stopNow(balloon.recording);
}

} // namespace game
