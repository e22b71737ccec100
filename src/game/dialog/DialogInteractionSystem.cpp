/*
 * Decides when a tapped character answers. Reaching a speaker leads to address, which lets it
 * answer at once if the others can be interrupted, and otherwise remembers it as the one awaited.
 * Each update then checks whether its turn has come. Only one speaker is awaited at a time, so a
 * later tap replaces an earlier one. While the player is choosing a reply, a tap on the speaker
 * replays its recording and leaves the choices open.
 */
#include "game/dialog/DialogInteractionSystem.h"

#include "engine/components/Audio.h"
#include "engine/components/Spatial.h"
#include "engine/group/OwningGroup.h"
#include "engine/managers/SoundManager.h"
#include "engine/systems/AudioSystem.h"
#include "engine/util/entityLookup.h"
#include "game/components/input/Input.h"
#include "game/components/motion/MotionControl.h"
#include "game/dialog/Talk.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/dialog/characterDialog.h"
#include "game/util/SceneUtil.h"

#include <cmath>

namespace game {

namespace {

bool isTalking(const Entity& speaker) {
    const Ref<Dialog> dialog = speaker.get<Dialog>();
    return dialog && (dialog->speaking || dialog->hasRequest() || dialog->asker);
}

} // namespace

void DialogInteractionSystem::nodeAdded(DialogInteractionNode& node) {
    SceneInteraction& interaction = *node.sceneInteraction;
    interaction.validCharStates.insert(interaction.validCharStates.end(), {"stand", "walk", "swim"});
    interaction.reached.add(this, &DialogInteractionSystem::reached);
    node.dialog->start.add(this, &DialogInteractionSystem::lineBegan, Weak<Entity>(node.entity));
}

void DialogInteractionSystem::reached(Entity&, Entity& speaker) {
    const Ref<Dialog> dialog = speaker.get<Dialog>();
    if (!dialog) return;
    // The approach is over even for those not addressed below; otherwise `initiated` would keep
    // them from wandering.
    dialog->approachEnded();
    if (!getIdName(&speaker).starts_with("npc_friend")) address(speaker);
}

void DialogInteractionSystem::address(Entity& speaker) {
    // Others are interrupted only if this speaker is silent. When it can't answer at once it has
    // to wait, unless it is already giving this very answer; both clocks start again from zero.
    if (!speaker.get<Dialog>()->speaking && TalkingEntityUtils::interruptOthers(speaker)) return answer(speaker);
    if (!isAnswering(speaker)) awaited_ = &speaker, silence_ = waited_ = 0;
}

bool DialogInteractionSystem::othersSpeak(const Entity& speaker) const {
    for (const DialogInteractionNode& other : nodeList)
        if (other.entity != &speaker && other.dialog->speaking) return true;
    return shellApi->player && CharUtils::mustFinish(*shellApi->player); // As what he has chosen to ask.
}

bool DialogInteractionSystem::isAnswering(const Entity& speaker) const {
    // A tap during the answer counts only if `current` has changed since the speaker's latest line
    // began. Until the first line appears next_ is null, so impatient taps are ignored.
    const bool hasNews = next_ && next_ != speaker.get<Dialog>()->current;
    return answer_ && answering_.get() == &speaker && !hasNews;
}

// What a line sets off at its first word is no news.
void DialogInteractionSystem::lineBegan(DialogData&, const Weak<Entity>& speaker) {
    if (speaker.get() == answering_.get()) next_ = speaker->get<Dialog>()->current;
    if (speaker.get() == awaited_.get() && isHeldUp(*speaker)) awaited_ = nullptr; // A story lets it speak.
}

void DialogInteractionSystem::answer(Entity& speaker) {
    awaited_ = nullptr; // The latest tap counts.
    const Ref<Dialog> dialog = speaker.get<Dialog>();
    // Starting over would disturb the open choices, so the line they reply to is repeated. Without
    // such a line the speaker says its current entry as usual.
    if (dialog->isAsked() && dialog->replyingTo) return repeat(speaker);
    answering_ = &speaker;
    answer_ = dialog->sayCurrent(); // Also while replies stand alone.
    next_ = nullptr;
}

// The line still stands above the replies, so it is only heard again.
void DialogInteractionSystem::repeat(Entity& speaker) {
    const Ref<DialogData> line = speaker.get<Dialog>()->replyingTo;
    // A line without a recording can't be repeated, and a running repetition is not started twice.
    if (!line || line->audioUrl.empty() || repetition_) return;
    runFor<AudioSystem>(&speaker);
    repeating_ = &speaker;
    repetition_ = speaker.getOrAdd<Audio>()->play(SoundManager::SPEECH_PATH + line->audioUrl);
    if (const Ref<Talk> talk = speaker.get<Talk>()) talk->start();
}

void DialogInteractionSystem::endRepetition() {
    // Cleared first, so that a new repetition is possible even if the speaker has gone. Only this
    // recording is stopped, not other sounds of the entity.
    const Ref<AudioWrapper> recording = std::exchange(repetition_, nullptr);
    if (!repeating_) return;
    if (const Ref<Audio> audio = repeating_->get<Audio>()) audio->stopNow(recording);
    if (const Ref<Talk> talk = repeating_->get<Talk>()) talk->stop();
}

void DialogInteractionSystem::update(double time) {
    const Ref<Dialog> repeater = repeating_ ? repeating_->get<Dialog>() : nullptr;
    // Besides the end of the recording, the loss of the speaker or a cleared replyingTo, as after
    // a choice, ends the repetition.
    if (repetition_ && (repetition_->playbackComplete || !repeater || !repeater->replyingTo)) endRepetition();
    if (awaited_) awaitTurn(*awaited_, time);
}

void DialogInteractionSystem::awaitTurn(Entity& speaker, double time) {
    constexpr double pause = 0.3; // A story may go on with another line.
    constexpr double patience = 8;
    if (!isHeard(speaker)) {
        awaited_ = nullptr;
        return;
    }
    const bool isHeldUp = this->isHeldUp(speaker);
    // Time during which the scene is held up does not use up the patience.
    if (!isHeldUp) waited_ += time;
    // Patience overrides only the talk of others, never the speaker's own. If others talk on
    // without a break, the speaker gets its turn after about 8.3 seconds: 8 of patience and 0.3 of
    // pause.
    const bool isTurn = !isHeldUp && !isTalking(speaker) && (waited_ > patience || !othersSpeak(speaker));
    // Any interruption sets the silence back to zero, so the pause must pass in one piece. With
    // updates of 0.2 seconds, the first leaves 0.2 and waits, and the second reaches 0.4 and
    // answers.
    silence_ = isTurn ? silence_ + time : 0;
    if (silence_ < pause) return;
    TalkingEntityUtils::interruptOthers(speaker);
    answer(speaker);
}

bool DialogInteractionSystem::isHeard(const Entity& speaker) const {
    constexpr double reach = 260; // The farthest place that StandingRoom finds him.
    // Someone who can be addressed from afar is heard at any distance. For the others only the
    // horizontal distance counts, and without a player they are not heard.
    if (!speaker.get<SceneInteraction>()->approach) return true;
    const Entity* player = shellApi->player;
    return player && std::abs(player->get<Spatial>()->x - speaker.get<Spatial>()->x) < reach;
}

// As by a card that is shown. Whoever can't walk because he is asked something can listen.
bool DialogInteractionSystem::isHeldUp(const Entity& speaker) const {
    const Ref<Input> input = SceneUtil::getInput(speaker.get<OwningGroup>()->group);
    if (speaker.isPaused() || !input || input->lockInput) return true;
    // Comes before the player's own lock is checked, because open choices may be what locks him,
    // and he must still be able to hear the line repeated.
    for (const DialogInteractionNode& node : nodeList)
        if (node.dialog->isAsked() && node.dialog->replyingTo) return false;
    const Ref<MotionControl> control = shellApi->player ? shellApi->player->get<MotionControl>() : nullptr;
    return control && control->lockInput;
}

} // namespace game
