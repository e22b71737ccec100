/*
 * Has a character put a question and repeat it until the answer comes, then removes its balloons.
 * The entry point looks up the line and the speaker's group, says the line if one was named, and
 * hands over to a story that waits for the answer, a tap on the speaker or a spell of idleness,
 * whichever is first. Separate helpers mark the art that balloons must not cover.
 */
#include "game/scene/asking.h"

#include "engine/ShellApi.h"
#include "engine/components/Children.h"
#include "engine/managers/ScreenManager.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/components/timeline/TimelineClip.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/InSight.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/dialog/WordBalloon.h"
#include "game/scene/ScriptedGroup.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"
#include "platform/display/Stage.h"

namespace game {

namespace {

// While this exists, a tap on somebody does not lead the player to him.
class HeardFromAfar {
public:
    explicit HeardFromAfar(const Character& speaker)
        : way_(speaker->get<SceneInteraction>()), approach_(way_ && way_->approach) {
        if (way_) way_->approach = false;
    }
    // Restores the value that was found, so a speaker who could not be approached before stays
    // that way.
    ~HeardFromAfar() {
        if (way_) way_->approach = approach_;
    }
    HeardFromAfar(const HeardFromAfar&) = delete;

private:
    // Declared before approach_, whose initializer reads it.
    Ref<SceneInteraction> way_;
    bool approach_;
};

void ask(const Character& speaker, const Ref<DialogData>& line, bool stands) {
    if (!speaker) return;
    const auto speech = make<Speech>();
    speech->stands = stands;
    speech->keepAwake(*speaker.operator->());
    speaker->get<Dialog>()->say(line, speech);
}

// Compares addresses, not text, so other balloons of the speaker stay.
void removeSentence(const Character& speaker, const DialogData& line) {
    const Ref<Children> children = speaker ? speaker->get<Children>() : nullptr;
    if (!children) return;
    for (const Ref<Entity>& child : children->children)
        if (const Ref<WordBalloon> balloon = child->get<WordBalloon>(); balloon && balloon->dialogData.get() == &line)
            EntityUtils::getOwningGroup(child)->removeEntity(child, WAIT);
}

// Completes when for so long nobody has spoken, and no finger has touched the screen.
Story hesitates(ScriptedGroup& scene, double patience) {
    // With a patience of 12 this takes about 60 quiet checks in a row, and a busy check starts the
    // count again.
    constexpr double interval = 0.2;
    for (double idle = 0; idle < patience; idle += interval) {
        await(scene.wait(interval));
        const bool busy = scene.shellApi->screenManager()->stage()->pressed();
        if (busy || TalkingEntityUtils::somebodySpeaks(scene)) idle = 0;
    }
}

Story keepAsking(ScriptedGroup& scene, Done answered, Character speaker, Ref<DialogData> question, bool stands,
                 double patience) {
    const HeardFromAfar asking(speaker);
    const auto repetition = make<DialogData>(*question);
    // The copy has no trigger, so repeating the line does not set off its action again.
    repetition->triggerEvent.reset();
    for (Done tapped = speaker.clicked(); speaker;) {
        const Story hesitation = hesitates(scene, patience);
        await(any(answered, tapped, hesitation));
        // The answer or a tap may have come first, with this round's count still running.
        hesitation.cancel();
        // Tested before anything is said, so an answer that comes together with a tap is not
        // followed by the question again.
        if (answered.isOver()) break;
        if (!speaker.isSpeaking() && TalkingEntityUtils::interruptOthers(*speaker.operator->()))
            ask(speaker, repetition, stands);
        // Renewed only once it is used up; after mere hesitation the same wait for a tap goes on.
        if (tapped.isOver()) tapped = speaker.clicked();
    }
    for (const Ref<DialogData>& said : {question, repetition}) removeSentence(speaker, *said);
    // The loop also ends when the speaker is gone, and then the answer is still to come.
    await(answered);
}

} // namespace

Done askUntil(const Done& answered, const Character& speaker, std::string_view line, double patience) {
    const Ref<Dialog> dialog = speaker ? speaker->get<Dialog>() : nullptr;
    const Ref<DialogEntry> entry = !dialog ? nullptr : line.empty() ? dialog->current : dialog->getDialog(line);
    const Ref<DialogData> question = dynamic_cast<DialogData*>(entry.get());
    auto* scene = speaker ? dynamic_cast<ScriptedGroup*>(EntityUtils::getOwningGroup(speaker).get()) : nullptr;
    if (!question || !scene) {
        warning("\"{}\" has no question \"{}\"", speaker.name(), line);
        // The caller still waits for the real answer, only without anybody asking.
        return answered;
    }
    if (answered.isOver()) return answered;
    const bool stands = !line.empty();
    if (stands) ask(speaker, question, stands);
    return keepAsking(*scene, answered, speaker, question, stands, patience);
}

void keepInSight(const Thing& thing) {
    const Ref<TimelineClip> nested = thing ? thing->get<TimelineClip>() : nullptr;
    // The clip inside a timeline goes before the entity's own display object.
    DisplayObject* art = nested ? nested->mc.get() : thing ? EntityUtils::getDisplayObject(thing) : nullptr;
    if (art) thing->add<InSight>(art);
    else warning("cannot keep \"{}\" in sight: it does not exist", thing.name());
}

void letBeCovered(const Thing& thing) {
    if (thing) thing->remove<InSight>();
}

} // namespace game
