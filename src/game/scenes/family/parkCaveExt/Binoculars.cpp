/*
 * Runs a quiz over a view whose pictures are dealt out anew each time it is built. quiz() asks a
 * question, shows its answers and waits for "correct", "wrong" or the repeat button; only a right
 * answer moves it on. After the last one, `complete` and `won` tell the opener, and the popup
 * closes once the guard's line has ended.
 */
#include "game/scenes/family/parkCaveExt/Binoculars.h"

#include "game/dialog/CharacterDialogSystem.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/dialogRecords.h"
#include "game/util/randomOrder.h"
#include "platform/base/trace.h"

#include <fmt/core.h>

namespace game::family {

namespace {

constexpr int pictureCount = 19, questionCount = 3;

} // namespace

Binoculars::Binoculars() : RoredorPopup("scenes/family/shared/popups/binoculars1/binoculars1") {
    darkenAlpha = 1;
    resolution = {960, 640};           // The night around the glasses fills wider screens.
    addSpeaker({"guard", {110, 120}}); // Above the answers, so that her question stays in sight.
    addSpeaker({"answer", {100, 600}});
}

void Binoculars::build() {
    mainSpeaker()->get<Dialog>()->allowOverwrite = true; // Her answer takes the place of the question.
    shuffleView();
    quiz();
}

// Each slot has every picture as a frame. The one that it draws takes the slot's place and name.
void Binoculars::shuffleView() {
    // A random order of 1 to 19, so no picture is dealt twice. If frames[0] is 7, item1 shows
    // picture 7.
    const std::vector<int> frames = randomOrder(1, pictureCount);
    for (int number = 1; number <= pictureCount; ++number) {
        const std::string path = fmt::format("view.item{}", number);
        const Ref<Clip> slot = content->child<Clip>(path);
        if (slot) slot->gotoAndStop(frames[number - 1]);
        if (const Ref<Clip> picture = slot ? slot->child<Clip>("asset") : nullptr) {
            // The picture's position was relative to its slot: {10, 5} in a slot at {200, 50}
            // becomes {210, 55}.
            picture->setPosition(picture->position() + slot->position());
            slot->parent()->add(picture);
            picture->setName(slot->name());
            slot->removeFromParent();
        }
        clip(path).play();
    }
}

Story Binoculars::quiz() {
    const Thing again = button("again", {});
    for (int question = 1; question <= questionCount;) {
        await(ask(fmt::format("q{}", question)));
        showAnswers(question);
        // Fetched anew each round, so that the last round's answer does not decide this one.
        const Done correct = event("correct"), wrong = event("wrong");
        await(any(correct, wrong, again.clicked()));
        if (correct.isOver()) {
            // The third right answer makes `question` 4, which exceeds 3. `complete` must be set
            // before `won` finishes, because the waiting scene checks it then.
            complete = ++question > questionCount;
            if (complete) won.finish();
            await(mainSpeaker().lineEnds());
        } else if (wrong.isOver()) await(mainSpeaker().say(WRONG));
        else hush();
    }
    close();
}

void Binoculars::showAnswers(int question) {
    const std::string id = fmt::format("a{}", question);
    const Ref<DialogEntry> entry = mainSpeaker()->get<Dialog>()->getDialog(id);
    auto* choices = dynamic_cast<Conversation*>(entry.get());
    // A missing entry ends here too, as a dynamic_cast of null gives null.
    if (!choices) return warning("the guard has no conversation \"{}\"", id);
    Entity *guard = mainSpeaker(), *answer = character("answer");
    addSystem<CharacterDialogSystem>()->displayQuestions(*guard, *answer, *choices);
}

} // namespace game::family
