#include "game/dialog/WordBalloonSystem.h"

#include "engine/components/Audio.h"
#include "engine/components/Tween.h"
#include "engine/group/OwningGroup.h"
#include "engine/systems/AudioSystem.h"
#include "engine/util/DataUtils.h"
#include "engine/util/Utils.h"
#include "game/components/input/Input.h"
#include "game/dialog/CharacterDialogGroup.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/Talk.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Container.h"

namespace game {

namespace {

constexpr double balloonGrowthPerSecond = 8;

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
    if (speech && speech->awaited) speech->keepAwake(next);
    const Ref<Dialog> dialog = next.get<Dialog>();
    if (!cards) return dialog->say(line.link, speech);
    const auto goOn = [](Ref<Dialog>& dialog, const std::string& link, const Ref<Speech>& speech) {
        dialog->say(link, speech);
    };
    cards->then(dialog.get(), goOn, dialog, line.link, speech);
}

} // namespace

void WordBalloonSystem::removeBalloons(const Entity* speaker) {
    for (WordBalloonNode& node : nodeList)
        if (!speaker || node.parent->parent.get() == speaker)
            EntityUtils::getOwningGroup(node.entity)->removeEntity(node.entity, WAIT);
}

void WordBalloonSystem::removeFromEngine(Engine& engine) {
    GameSystem::removeFromEngine(engine);
    dialogComplete.removeAll();
}

void WordBalloonSystem::update(double time) {
    const Ref<Input> input = shellApi->inputEntity ? shellApi->inputEntity->get<Input>() : nullptr;
    const bool wasDown = std::exchange(pointerIsDown_, input && input->inputStateDown);
    pressBegan_ = pointerIsDown_ && !wasDown;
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
    if (!speaker || balloon.dialogData->waitingToStart) return;

    if (!std::exchange(balloon.started, true) && balloon.speak) startTalking(balloon, *speaker);
    keepInView(node, time);
    if (std::isnan(balloon.lifespan)) return;

    Spatial& spatial = *node.spatial;
    const double growth = balloonGrowthPerSecond * time;
    if (balloon.lifespan > 0) {
        if (spatial.scaleX < 1) spatial.scaleX = spatial.scaleY = std::min(1.0, spatial.scaleX + growth);
        runLifespan(balloon, *speaker, time);
    } else if (balloon.speech && balloon.speech->stands) {
        leaveStanding(node, *speaker);
    } else if (spatial.scaleX > 0) {
        if (const Ref<Tween> growing = node.entity->get<Tween>()) growing->killAll();
        spatial.scaleX = spatial.scaleY = std::max(0.0, spatial.scaleX - growth);
        if (balloon.speak) stopTalking(*speaker);
    } else {
        finish(node, *speaker);
        if (const Ref<Group> group = EntityUtils::getOwningGroup(node.entity)) group->removeEntity(node.entity);
    }
}

// A line can be read for a while after it has been said. Whoever taps then wants to go on.
void WordBalloonSystem::runLifespan(WordBalloon& balloon, const Entity& speaker, double time) const {
    const Ref<AudioWrapper>& recording = balloon.recording;
    const bool plays = recording && !recording->playbackComplete;
    if (plays && recording->stopped) return balloon.close();
    balloon.lifespan = plays ? std::max(balloon.lifespan - time, time) : balloon.lifespan - time;
    balloon.sayingTime -= time;
    const bool heard = recording && recording->channel;
    if (plays || (!heard && balloon.sayingTime > 0)) return;
    stopTalking(speaker);
    if (pressBegan_) balloon.close();
}

void WordBalloonSystem::leaveStanding(WordBalloonNode& node, Entity& speaker) {
    const Ref<WordBalloon> balloon = node.wordBalloon.get();
    balloon->standing = true;
    balloon->lifespan = notGiven;
    if (const Ref<Dialog> dialog = speaker.get<Dialog>()) dialog->lineEnded();
    stopTalking(speaker);
    finish(node, speaker);
    balloon->speech = nullptr;
}

// Returns, on the stage, where the balloon must stay: in the picture, which is smaller than the view in a cut scene.
Rectangle WordBalloonSystem::areaFor(const WordBalloonNode& node) const {
    constexpr double margin = 6;
    const double scale = shellApi->viewportScale;
    Rectangle area{0, 0, shellApi->viewportWidth * scale, shellApi->viewportHeight * scale};
    const WordBalloon& balloon = *node.wordBalloon;
    const Ref<CharacterDialogGroup> dialogs = CharacterDialogGroup::serving(*node.parent->parent);
    if (balloon.cameraLimits && dialogs && dialogs->container()) {
        const Rectangle& own = *balloon.cameraLimits;
        const Bounds limits{own.left(), own.top(), own.right(), own.bottom()};
        area = area.intersection(dialogs->container()->toStage().apply(limits).box());
    }
    return {area.x + margin, area.y + margin, area.width - 2 * margin, area.height - 2 * margin};
}

// Returns how far to the right a balloon may reach: the chest, or a popup's close button, is in the upper right corner.
double WordBalloonSystem::leftOfButton(double top) const {
    constexpr double corner = 86;
    const double scale = shellApi->viewportScale;
    return (shellApi->viewportWidth - (top < corner * scale ? corner : 0)) * scale;
}

// Returns how far a line must rise so as not to cover the balloon of somebody who has begun before.
double WordBalloonSystem::riseAbove(const WordBalloonNode& node, const Rectangle& box, const Rectangle& area) const {
    constexpr double gap = 4;
    if (!node.wordBalloon->speak) return 0;
    for (const WordBalloonNode& other : nodeList) {
        if (&other == &node) break;
        if (other.parent->parent == node.parent->parent || !other.display->displayObject) continue;
        const Rectangle theirs = other.display->displayObject->stageBounds();
        const double rise = box.bottom() + gap - theirs.top();
        if (theirs.intersects(box) && box.top() - rise >= area.top()) return rise;
    }
    return 0;
}

// Whoever speaks from outside the view is read at its edge. The balloon returns to a speaker who comes back into view.
void WordBalloonSystem::keepInView(WordBalloonNode& node, double time) const {
    const Container& art = *node.display->object<Container>();
    const Rectangle area = areaFor(node);
    Rectangle box = art.stageBounds();
    if (box.width <= 0) return; // It has not been drawn in its place yet.
    // The speaker may be inside a clip that is scaled or mirrored.
    const Matrix& toStage = art.parent()->toStage();
    if (!toStage.invertible()) return;

    // Questions are moved as one stack, which stays where it is in view.
    const bool stacked = node.groupSpatialOffset;
    const Point moved = stacked ? Point{} : toStage.applyLinear(node.wordBalloon->shift);
    const auto overlap = [](double from, double to, double min, double max) {
        return to > max ? max - to : from < min ? min - from : 0;
    };
    box.x -= moved.x;
    box.y -= moved.y;
    Point distance{0, overlap(box.top(), box.bottom(), area.top(), area.bottom())};
    box.y += distance.y;
    distance.x = overlap(box.left(), box.right(), area.left(), std::min(area.right(), leftOfButton(box.top())));
    box.x += distance.x;
    distance.y -= riseAbove(node, box, area);

    const Point step = toStage.inverted().applyLinear(distance - moved) * Utils::getVariableTimeEase(0.2, time);
    const auto move = [&](SpatialOffset& offset) {
        offset.x += step.x;
        offset.y += step.y;
    };
    node.wordBalloon->shift = node.wordBalloon->shift + step;
    if (!stacked) {
        // Far from its speaker, the tail would point at somebody else.
        if (const auto tail = art.getChildByName("line")) tail->setVisible(std::abs(distance.x) < box.width / 2);
        return move(*node.offset);
    }
    for (const Ref<SpatialOffset>& offset : node.groupSpatialOffset->offsets) move(*offset);
}

// Every callback runs in a turn of its own, so that one that fails can't keep the speaker speaking.
void WordBalloonSystem::finish(WordBalloonNode& node, Entity& speaker) {
    const Ref<WordBalloon> balloon = node.wordBalloon.get();
    const Ref<Speech> speech = balloon->speech;
    DialogData& line = *balloon->dialogData;
    const bool awake = !speaker.isSleeping(); // A card's flight may pause the scene at once.
    std::optional<Done> cards;
    if (!balloon->suppressEventTrigger) {
        runTurn([&] { cards = runAction(speaker, line, false); });
        dialogComplete.dispatchInTurns(line);
    }
    if (const Ref<Dialog> dialog = speaker.get<Dialog>(); dialog && balloon->speak) {
        dialog->complete.dispatchInTurns(line);
        if (speaker.group && awake && !line.link.empty()) sayLink(speaker, line, speech, cards);
    }
    balloon->removed.dispatchInTurns(*balloon);
}

void WordBalloonSystem::nodeRemoved(WordBalloonNode& node) {
    WordBalloon& balloon = *node.wordBalloon;
    balloon.destroy();
    if (balloon.standing) return;
    const Entity* speaker = node.parent->parent.get();
    const Ref<Dialog> dialog = speaker ? speaker->get<Dialog>() : nullptr;
    if (!dialog) return;
    if (!balloon.speak) return dialog->questionsClosed();

    dialog->lineEnded();
    if (!dialog->speaking) stopTalking(*speaker);
    if (const Ref<Audio> audio = speaker->get<Audio>(); audio && balloon.recording) audio->stopNow(balloon.recording);
}

} // namespace game
