/*
 * Leads through five turns of wiring, each followed by a question if there is one for it. play()
 * asks for two colors and waits on joined_, which letGo() finishes when a wire links the right
 * pair; answer() then holds the story until the right button is tapped. joining_ is true only
 * while a wire is wanted, and it keeps pickUp() from starting one beside a question. Mistakes with
 * wires and answers add up in mistakes_, and the third closes the panel with complete still false.
 */
#include "game/scenes/future/space/ControlPanel.h"

#include "engine/components/TargetSpatial.h"
#include "engine/group/OwningGroup.h"
#include "game/activity/QuestionsData.h"
#include "game/components/DynamicWire.h"
#include "game/components/motion/Draggable.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/tapping.h"
#include "game/systems/DynamicWireSystem.h"
#include "game/systems/motion/DraggableSystem.h"
#include "game/util/InteractionCreator.h"
#include "platform/display/TextField.h"

#include <fmt/core.h>

#include <set>

namespace game::future {

namespace {

// One pair for each turn. They are sets, so a wire may be drawn from red to blue or from blue to
// red.
const std::set<std::string> pairs[] = {
    {"red", "blue"}, {"yellow", "blue"}, {"black", "red"}, {"orange", "blue"}, {"green", "black"}};

} // namespace

ControlPanel::ControlPanel() : RoredorPopup("scenes/future/space/controlPanel/controlPanel") {
    files = {"npcs.xml", "questions.xml"};
}

void ControlPanel::build() {
    const auto cast = make<CharacterGroup>();
    cast->addToolTips = false;
    cast->setupGroup(*this, content, {.npcXml = getData("npcs.xml")});
    natalie_ = Character(TalkingEntityUtils::createTalkingEntity(*this, content, std::nullopt, "natalie"));

    clip("pop").hide();
    connectors_ = clips("controlPanel.con", 0, 9);
    // In the order of con0 to con9. The five pairs need these ten exactly once, with blue three
    // times, and red and black twice; a change to one list has to be matched in the other.
    colors_ = {"blue", "orange", "black", "red", "green", "black", "red", "blue", "yellow", "blue"};
    setUpHand();
    play_ = play();
}

Story ControlPanel::play() {
    const std::vector<QuestionData> questions = QuestionsData(getData("questions.xml")).questions;
    for (turn_ = 0; turn_ < std::ssize(pairs); ++turn_) {
        if (turn_ > 0) await(natalie_.say(CORRECT));
        ask(natalie_, request());
        // Each turn waits on a new Done, as the one before has been finished.
        joined_ = Done();
        joining_ = true;
        await(joined_);
        if (turn_ < std::ssize(questions)) await(answer(questions[static_cast<size_t>(turn_)]));
    }
    complete = true;
    close();
}

Story ControlPanel::answer(QuestionData question) {
    const Thing box = clip("pop");
    const std::vector<Thing> buttons = clips("pop.btn", 1, 3);
    field("pop.questTxt")->setText(question.text);
    // The buttons are numbered from 1, but the lists from 0: btn1 shows answers[0] and wins as 0.
    // A question needs at least three answers.
    for (size_t number = 0; number < buttons.size(); ++number)
        field(fmt::format("pop.btn{}.answTxt", number + 1))->setText(question.answers[number]);
    box.show();
    for (bool right = false; !right;) {
        const Race choice = anyTapped(buttons);
        await(choice);
        right = question.isCorrectAnswer(choice.winner());
        complete = right && turn_ + 1 == std::ssize(pairs); // Whoever closes the panel now has mended it.
        sound(right ? "effects/ping01.mp3" : "effects/buzzer_02.mp3");
        await(buttons[static_cast<size_t>(choice.winner())].play(right ? "correct" : "incorrect"));
        if (!right) madeAMistake();
    }
    box.hide();
    for (const Thing& button : buttons) button.stop(0); // The next question must not show this one's ticks.
}

Story ControlPanel::madeAMistake() {
    constexpr int fatalMistake = 3; // Wires and answers together.
    // The count runs on through all turns and is not set back.
    if (++mistakes_ == fatalMistake) {
        close(); // Natalie comes in, and comments on it there.
        co_return;
    }
    await(natalie_.say(WRONG));
    // She may have been speaking for a while, so joining_ is looked at only now. After a wrong
    // answer it is false, and the colors are not repeated.
    if (joining_) ask(natalie_, request());
}

// --- The wires

void ControlPanel::setUpHand() {
    // An empty object that jumps to the pointer. It listens to the whole content, so a drag can
    // begin anywhere, and it shares the container of the wires, so that its position can be
    // compared with the connectors.
    hand_ = addArt(make<Container>(), content->child<Container>("controlPanel"));
    InteractionCreator::addToEntity(hand_, {InputKind::Down, InputKind::Up, InputKind::ReleaseOutside}, content);
    Draggable& pointer = *hand_->add<Draggable>();
    pointer.offsetX = pointer.offsetY = 0;
    pointer.forceOffset = true;
    pointer.forward = false;
    pointer.drag.add(this, &ControlPanel::pickUp);
    pointer.drop.add(this, &ControlPanel::letGo);
    runFor<DraggableSystem>(hand_);
}

int ControlPanel::connectorAtHand() const {
    for (size_t number = 0; number < connectors_.size(); ++number) {
        const Ref<Container> art = connectors_[number].art();
        // The bounds are taken in the parent's coordinates, in which the hand moves as well. Where
        // two connectors overlap, the lower number wins.
        if (art->parent() && art->bounds(art->parent()).contains({hand_.x(), hand_.y()}))
            return static_cast<int>(number);
    }
    return -1;
}

void ControlPanel::pickUp() {
    start_ = joining_ ? connectorAtHand() : -1;
    if (start_ < 0) return;
    wire_ = addArt(make<Container>(), content->child<Container>("controlPanel"));
    wire_.put(connectors_[static_cast<size_t>(start_)]);
    // The loose end follows the hand until letGo() ties it to a connector.
    wire_->add<TargetSpatial>(hand_->get<Spatial>().get());
    wire_->add<DynamicWire>(0, 0xFFFFFF, 0x000000, 5, 1, 100);
    runFor<DynamicWireSystem>(wire_);
}

void ControlPanel::letGo() {
    // Emptying wire_ first makes a drop without a wire harmless to the count, and leaves the hand
    // free for the next one.
    const Thing wire = std::exchange(wire_, {});
    if (!wire) return;
    const int end = connectorAtHand();
    // A wire dropped beside the connectors vanishes and costs nothing.
    if (end < 0) return remove(wire);

    std::string &from = colors_[static_cast<size_t>(start_)], &to = colors_[static_cast<size_t>(end)];
    // A used connector has an empty color, which is in no pair, so joining it again counts as a
    // mistake.
    if (std::set{from, to} != pairs[turn_]) {
        remove(wire);
        madeAMistake();
        return;
    }
    wire->get<TargetSpatial>()->target = connectors_[static_cast<size_t>(end)]->get<Spatial>();
    from.clear(), to.clear(); // Each is used once.
    sound("effects/zap.mp3");
    joining_ = false; // Before she falls silent: else she might ask for these wires again beside the next question.
    hush();
    joined_.finish();
}

} // namespace game::future
