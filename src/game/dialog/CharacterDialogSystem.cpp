/*
 * Takes one request per update from each Dialog and turns it into balloons. A statement passes
 * through say, which counts it and loads the art, and showLine, which places the balloon. A
 * conversation with one question takes the same path, and the removal of the question's balloon
 * sets off the answer. With several questions, showQuestions piles up choices, and choose sends
 * the picked one back through say. A single Speech is handed along the whole exchange. Loading
 * comes between request and balloon, so the callbacks check again that the speaker still has its
 * Dialog and group.
 */
#include "game/dialog/CharacterDialogSystem.h"

#include "engine/components/Edge.h"
#include "engine/components/Interaction.h"
#include "engine/components/Motion.h"
#include "engine/systems/RenderSystem.h"
#include "engine/util/ArrayUtils.h"
#include "engine/util/TweenUtils.h"
#include "game/components/motion/CharacterWander.h"
#include "game/data/profile/ProfileData.h"
#include "game/dialog/CharacterDialogGroup.h"
#include "game/dialog/WordBalloonCreator.h"
#include "game/dialog/characterDialog.h"
#include "game/managers/TextManager.h"
#include "game/systems/input/InteractionSystem.h"
#include "game/util/AudioUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "game/util/ToolTipCreator.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"
#include "platform/files/Content.h"

namespace game {

namespace {

constexpr char CHOICE_BALLOON_PATH[] = "ui/elements/characterDialogChoiceBalloon.swf";
constexpr double QUESTION_OFFSET = 50, BALLOON_TWEEN_DURATION = 0.4;
constexpr double questionGap = 5, questionDelay = 0.1;
constexpr int CHOICE = 1, POINTED_AT = 2, HEADING = 3; // The frames of a choice's background.

// Turns the shares of the Edge into an offset, with y negated because up is negative on the
// screen. For an Edge 80 wide and 200 high, shares of {0.5, 1} give {40, -200}. Without shares or
// an Edge the offset is zero.
Point balloonOffset(const Entity& speaker) {
    const Ref<Dialog> dialog = speaker.get<Dialog>();
    const Ref<Edge> edge = speaker.get<Edge>();
    if (!dialog || !dialog->dialogPositionPercents || !edge) return {};
    const Point share = *dialog->dialogPositionPercents;
    return {edge->rectangle.width * share.x, -edge->rectangle.height * share.y};
}

// Puts a new copy of the art where the speaker's balloons belong, and returns its entity. It is in no group yet.
Ref<Entity> createBalloon(const Content& file, Entity& speaker, DialogData& line,
                          WordBalloonCreator::BalloonOptions options) {
    // The speaker must have a Dialog. Its own container goes first, then the dialog group's, and
    // without such a group the parent of its display object.
    const Ref<CharacterDialogGroup> dialogs = CharacterDialogGroup::serving(speaker);
    Ref<Container> container = speaker.get<Dialog>()->container;
    if (!container) container = dialogs ? dialogs->container() : speaker.get<Display>()->displayObject->parent();
    Ref<Clip> art = file.clip();
    if (!art) art = make<Clip>();
    container->add(art);

    options.offset = balloonOffset(speaker);
    if (dialogs) options.cameraLimits = dialogs->cameraLimitsFor(speaker);
    const Ref<Entity> balloon = WordBalloonCreator::createEntity(*art, speaker, line, options);
    balloon->get<Display>()->container = container;
    return balloon;
}

void turnTowards(Entity& entity, const Entity& other) {
    const Ref<Spatial> own = entity.get<Spatial>(), theirs = other.get<Spatial>();
    // A positive scaleX faces left. With this entity at x 100 and the other at 300, the scale is
    // therefore negated; at equal x it stays positive.
    if (own && theirs) own->scaleX = own->x < theirs->x ? -own->scale() : own->scale();
}

// Decides both whether a new line may interrupt a speaking entity and whether say removes the
// balloons already there.
bool replacesLines(const Dialog& dialog, const Speech* speech) {
    return dialog.allowOverwrite || (speech && speech->awaited);
}

Ref<Speech> orNewSpeech(Speech* speech) { return speech ? Ref<Speech>(speech) : make<Speech>(Speech::NOT_AWAITED); }

// An entity without Motion counts as standing still, but one without a Dialog can't ask.
bool canAsk(const Entity& asker) {
    const Ref<Dialog> dialog = asker.get<Dialog>();
    const Ref<Motion> motion = asker.get<Motion>();
    const bool running = motion && std::abs(motion->velocity.x) > CharacterDialogSystem::SPEAKER_MAX_VELX;
    return dialog && !dialog->speaking && !running;
}

void growIn(Group& group, const Ref<Entity>& balloon, double delay) {
    const Ref<Spatial> spatial = balloon->get<Spatial>();
    spatial->scaleX = spatial->scaleY = 0.3;
    // Hidden before it joins the group, so that it does not show at its small starting size while
    // the delay runs. The tween and the callback below use the same delay, so it appears just as
    // it starts to grow.
    EntityUtils::visible(balloon, false, true);
    group.addEntity(balloon);
    TweenUtils::entityTo<Spatial>(balloon, BALLOON_TWEEN_DURATION, {{"scaleX", 1}, {"scaleY", 1}},
                                  {.ease = Ease::BounceOut, .delay = delay});
    const auto show = [](Ref<Display>& display) { display->visible = true; };
    const Ref<Display> display = balloon->get<Display>();
    SceneUtil::delay(&group, delay, {display.get(), show, display});
}

// Before anybody can have noticed it, a tap is meant for what lies behind it.
void takeTapsAfter(Group& group, const Ref<Interaction>& answer, double seconds) {
    answer->setPassable(true);
    const auto takeTaps = [](Ref<Interaction>& answer) { answer->setPassable(false); };
    SceneUtil::delay(&group, seconds, {answer.get(), takeTaps, answer});
}

// Returns what the answers reply to, so that it can be read until one is chosen.
Ref<DialogData> askedQuestion(const Speech& speech) {
    const DialogData* line = speech.lastLine();
    if (!line) return nullptr;
    // A separate copy with only the text and its style, so that the heading does not carry the
    // action or recording of the line it repeats.
    const auto asked = make<DialogData>(line->dialog, DialogData::QUESTION);
    asked->textStyleData = line->textStyleData;
    return asked;
}

} // namespace

void CharacterDialogSystem::updateNode(DialogNode& node, double) {
    Dialog& dialog = *node.dialog;
    // A request takes up the whole update; the clearing below waits for one without a request.
    if (const auto request = dialog.takeRequest()) return displayDialog(node, *request);
    // The link to the asker lasts only while the asker is speaking. displayQuestions therefore
    // marks the asker as speaking in the same call that sets the link, or the next update would
    // drop it.
    if (!dialog.isAsked()) dialog.asker = nullptr, dialog.replyingTo = nullptr;
    if (dialog.speaking || dialog.initiated || dialog.asker) return;
    if (const Ref<CharacterWander> wander = node.entity->get<CharacterWander>()) wander->pause = false;
}

void CharacterDialogSystem::displayDialog(DialogNode& node, const Dialog::Request& request) {
    // The request has been taken already, so a null entry, as from a silenced `current`, simply
    // ends here.
    if (!request.entry) return;
    Entity& entity = *node.entity;
    auto* conversation = dynamic_cast<Conversation*>(request.entry.get());
    const bool forced = conversation && conversation->forceSpeaker;
    const Ref<Entity> other =
        forced ? node.owningGroup->group->getEntityById(conversation->entityId) : shellApi->player;
    if (node.dialog->faceSpeaker && other && other.get() != &entity) turnTowards(entity, *other);

    if (conversation) {
        // Unlike a statement, a conversation never interrupts: allowOverwrite and an awaited
        // speech make no difference to an asker who is speaking or running.
        if (conversation->questions.empty() || !other || !canAsk(*other)) return;
        return displayQuestions(entity, *other, *conversation, request.speech);
    }
    if (node.dialog->speaking && !replacesLines(*node.dialog, request.speech)) return;
    auto* line = static_cast<DialogData*>(request.entry.get());
    // A line with a set stands for one of its members, picked anew for each request.
    if (!line->dialogSet.empty()) line = ArrayUtils::getRandomElement(line->dialogSet);
    displayStatement(entity, *line, request.speech);
}

// --- Statements

void CharacterDialogSystem::displayStatement(Entity& speaker, DialogData& line, Speech* speech) {
    say({&speaker, &line, orNewSpeech(speech)});
}

void CharacterDialogSystem::say(const Line& line, bool overwrite) {
    // Comes before the line is counted, so a refused line leaves `speaking` unchanged.
    if (!line.speech->addLine(*line.data)) return warning("the links from \"{}\" run in a circle", line.data->dialog);
    Dialog& dialog = *line.speaker->getOrAdd<Dialog>();
    // The new line is counted before old balloons are removed and before the art loads. The entity
    // thus stays marked as speaking throughout, even if the old line ends in between.
    dialog.lineBegan();
    if (overwrite && replacesLines(dialog, line.speech))
        EntityUtils::removeAllWordBalloons(EntityUtils::getOwningGroup(line.speaker), line.speaker);
    shellApi->loadFile(shellApi->assetPrefix() + dialog.balloonPath, {this, &CharacterDialogSystem::showLine, line});
}

void CharacterDialogSystem::showLine(const Content& art, const Line& line) {
    const Ref<Dialog> dialog = line.speaker->get<Dialog>();
    if (!dialog) return;
    // The speaker has left its group while the art loaded. No balloon will end this line, so the
    // count made in say is taken back here.
    if (!line.speaker->group) return dialog->lineEnded();

    const Ref<Entity> entity =
        createBalloon(art, *line.speaker, *line.data, {.speed = shellApi->currentProfile()->dialogSpeed});
    WordBalloon& balloon = *entity->get<WordBalloon>();
    balloon.speech = line.speech;
    if (line.answer) {
        balloon.answer = line.answer;
        balloon.answerTarget = line.answerer;
        // The answer waits on the balloon and is said once the question's balloon is removed.
        balloon.removed.addOnce(this, &CharacterDialogSystem::answer);
    }
    EntityUtils::getOwningGroup(line.speaker)->addEntity(entity);
}

void CharacterDialogSystem::answer(WordBalloon& question) {
    Entity* answerer = question.answerTarget.get();
    // An answerer that is gone or has left its group stays silent. The new line carries no answer
    // of its own, so the exchange ends with it.
    if (answerer && answerer->group) say({answerer, question.answer, question.speech});
}

// --- Questions

void CharacterDialogSystem::displayQuestions(Entity& answerer, Entity& asker, Conversation& conversation,
                                             Speech* speech) {
    Dialog& dialog = *asker.getOrAdd<Dialog>();
    answerer.getOrAdd<Dialog>()->asker = &dialog;
    if (conversation.questions.size() == 1) {
        const Exchange& only = conversation.questions.front();
        return say({&asker, only.question, orNewSpeech(speech), &answerer, only.answer});
    }
    // Open choices are not counted as a line, so `speaking` is set directly. Its counterpart is
    // questionsClosed, which falls back on the number of lines under way.
    dialog.speaking = true;
    dialog.initiated = false;
    if (speech) answerer.get<Dialog>()->replyingTo = speech->lastLine();
    shellApi->loadFile(shellApi->assetPrefix() + CHOICE_BALLOON_PATH,
                       {this, &CharacterDialogSystem::showQuestions,
                        Line{&asker, nullptr, orNewSpeech(speech), &answerer}, &conversation});
}

void CharacterDialogSystem::showQuestions(const Content& file, const Line& asking,
                                          const Ref<Conversation>& conversation) {
    Entity& asker = *asking.speaker;
    if (!asker.has<Dialog>()) return;
    // Without this, an asker whose choices can't be shown would stay marked as speaking.
    if (!asker.group || !file) return asker.get<Dialog>()->questionsClosed();
    Group& group = *EntityUtils::getOwningGroup(&asker);
    group.addSystem<InteractionSystem>();

    QuestionStack stack;
    const auto together = make<GroupSpatialOffset>();
    // The pile grows upwards from the first question. With no offset it starts at y -50, and a
    // background 40 high puts the next balloon at -50 - (40 + 5) = -95.
    double y = balloonOffset(asker).y - QUESTION_OFFSET;
    const auto pile = [&](DialogData& line, const WordBalloonCreator::BalloonOptions& options, int look) {
        const Ref<Entity> balloon = createBalloon(file, asker, line, options);
        WordBalloon& shown = *balloon->get<WordBalloon>();
        shown.speech = asking.speech;
        shown.speak = false;
        shown.lifespan = notGiven;
        balloon->add(together);
        together->offsets.push_back(balloon->get<SpatialOffset>());
        together->offsets.back()->y = y;

        const Container& art = *balloon->get<Display>()->object<Container>();
        if (const auto background = art.child<Clip>("bg")) {
            background->gotoAndStop(look);
            y -= background->height() + questionGap;
        }
        // Only the lowest balloon keeps its tail. Both this test and the delay below read the size
        // of the stack before the balloon is pushed, so the first one also appears without delay.
        if (const auto tail = art.getChildByName("line")) tail->setVisible(stack.empty());
        growIn(group, balloon, static_cast<double>(stack.size()) * questionDelay);
        stack.push_back(balloon);
        return balloon;
    };
    for (const Exchange& exchange : conversation->questions)
        ToolTipCreator::addToEntity(
            pile(*exchange.question,
                 {.question = true, .answerTarget = asking.answerer.get(), .answer = exchange.answer}, CHOICE));
    // Goes last to stand above all the questions. A speech without an earlier line gets no
    // heading.
    if (const Ref<DialogData> asked = askedQuestion(*asking.speech)) pile(*asked, {}, HEADING);
    // Each question takes taps 0.25 seconds after it begins to appear. The third one, for example,
    // appears at 0.2 and takes them from 0.25 + 0.1 + 0.1 = 0.45.
    double noticed = 0.25;
    for (const Weak<Entity>& balloon : stack) {
        if (!balloon->has<Interaction>()) continue;
        takeTapsAfter(group, balloon->get<Interaction>(), noticed);
        noticed += questionDelay;
        Interaction& interaction = *balloon->get<Interaction>();
        // Connected only after the pile is complete, so that choose receives every balloon, the
        // heading included.
        interaction.down.addOnce(this, &CharacterDialogSystem::choose, stack);
        interaction.over.add(this, &CharacterDialogSystem::highlight, true);
        interaction.out.add(this, &CharacterDialogSystem::highlight, false);
    }
}

void CharacterDialogSystem::choose(Entity& chosen, const QuestionStack& stack) {
    const WordBalloon& question = *chosen.get<WordBalloon>();
    if (question.lifespan == 0 || !question.speech) return; // The stack is closing already.
    highlight(chosen, false);
    AudioUtils::play(EntityUtils::getOwningGroup(&chosen), "effects/npc_click_01.mp3");
    question.speech->playerChose();
    // The choice is made, so there is no earlier line left to repeat for whoever taps the
    // answerer.
    if (question.answerTarget) question.answerTarget->getOrAdd<Dialog>()->replyingTo = nullptr;
    // The balloon's parent is the asker. Overwriting is off because the chosen balloon is itself
    // one of the asker's; the loop below closes the stack instead. Saying the line first means
    // that it is already counted when the stack closes, so questionsClosed leaves `speaking` set.
    say({EntityUtils::getParent(&chosen), question.dialogData, question.speech, question.answerTarget, question.answer},
        false);
    for (const Weak<Entity>& balloon : stack)
        if (balloon) balloon->get<WordBalloon>()->cancel();
}

void CharacterDialogSystem::highlight(Entity& balloon, bool on) {
    if (const auto background = balloon.get<Display>()->object<Container>()->child<Clip>("bg"))
        background->gotoAndStop(on ? POINTED_AT : CHOICE);
}

} // namespace game
