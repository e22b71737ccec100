/*
 * Runs a short quiz as one story: two questions that are repeated until they are answered rightly,
 * then a choice among three things that is taken as it is. build() picks the questions of the
 * character and starts play(), and closing() cancels it wherever it waits. The result is left in
 * selectedItem, while awaitsAnswer tells from outside when a tap counts.
 */
#include "game/scenes/future/shared/popups/THDMonitor.h"

#include "game/activity/QuestionsData.h"
#include "game/scene/tapping.h"
#include "platform/display/TextField.h"

namespace game::future {

THDMonitor::THDMonitor(std::string character)
    : RoredorPopup("scenes/future/shared/popups/thdMonitor"), character_(std::move(character)) {
    files = {"thdMonitor.xml"};
    CORRECT = "correct";
    WRONG = "incorrect";
    addSpeaker({"thd", {100, 64}});
}

void THDMonitor::build() {
    // The first entry with this id that has questions wins; later ones are passed over.
    for (const Xml& npc : getData("thdMonitor.xml").children("npc"))
        if (questions_.empty() && npc.attribute("id") == character_) questions_ = QuestionsData(npc).questions;
    const auto hasThreeAnswers = [](const QuestionData& question) { return question.answers.size() == 3; };
    clip("timeLock").hide();
    if (const Ref<Clip> picture = content->child<Clip>("info.pic")) picture->gotoAndStop(character_);
    // play() reads questions 0 to 2, and the boxes and the cases are numbered 0 to 2 as well. Any
    // other number of questions or answers would lead past the end of a list.
    if (questions_.size() == 3 && std::ranges::all_of(questions_, hasThreeAnswers)) play_ = play();
    else {
        complete = true; // Without questions the right thing is given.
        close();
    }
}

void THDMonitor::closing() {
    awaitsAnswer = false;
    play_.cancel();
}

Story THDMonitor::play() {
    await(ask("q0", questions_[0]));
    await(ask("q1", questions_[1]));
    game::ask(mainSpeaker(), "q2"); // No other text tells what to do.
    await(offer(questions_[2].answers));
    close();
}

// The detector's line is a question, too: the written one waits until he has spoken.
Story THDMonitor::ask(std::string line, QuestionData question) {
    const std::vector<Thing> boxes = clips("info.chk", 0, 2);
    for (const Thing& box : boxes) box.hide();
    write("", {"", "", ""});
    await(mainSpeaker().say(line));
    for (const Thing& box : boxes) box.show();
    write(question.text, question.answers);
    // A wrong answer leads to another round. The boxes are cleared at its start and not right
    // after the tap, so the cross stays visible while the detector comments on it.
    for (bool right = false; !right;) {
        for (const Thing& box : boxes) box.stop(0);
        awaitsAnswer = true;
        const Race tick = anyTapped(boxes);
        await(tick);
        awaitsAnswer = false;
        right = question.isCorrectAnswer(tick.winner());
        boxes[static_cast<size_t>(tick.winner())].stop(right ? 1 : 2); // A tick or a cross.
        if (right) sound("effects/ping01.mp3");
        await(mainSpeaker().say(right ? CORRECT : WRONG));
    }
}

void THDMonitor::write(const std::string& question, const std::vector<std::string>& answers) {
    field("info.question")->setText(question);
    for (size_t number = 0; number < answers.size(); ++number) {
        const Ref<TextField> answer = field("info.answer" + std::to_string(number));
        answer->setText(answers[number]);
        answer->setPointerEnabled(false); // A tap on the words ticks the box below them.
    }
}

Story THDMonitor::offer(std::vector<std::string> items) {
    const std::vector<Thing> cases = clips("timeLock.item", 0, 2);
    // Each case has a frame named like an answer, so the answers to the third question must be
    // written as those frame names.
    for (size_t number = 0; number < cases.size(); ++number) cases[number].stop(items[number]);
    clip("info").hide();
    clip("timeLock").show();
    awaitsAnswer = true;
    const Race choice = anyTapped(cases);
    await(choice);
    // The cases are in the order of the items, so the winner's index fits both. Nothing is judged
    // here.
    selectedItem = items[static_cast<size_t>(choice.winner())];
}

} // namespace game::future
