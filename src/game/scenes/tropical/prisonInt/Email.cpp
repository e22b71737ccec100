/*
 * Leads the player through the governor's three wanted pictures, one after another. drawPictures
 * asks for the features in turn and waits on choose, which completes only with the right button,
 * while refuse answers wrong taps and counts them over all pictures in mistakes_. The third
 * mistake closes the popup before complete is set; finishing the last picture sets it.
 */
#include "game/scenes/tropical/prisonInt/Email.h"

#include "game/scene/asking.h"
#include "game/scene/tapping.h"
#include "platform/display/TextField.h"

#include <fmt/core.h>

namespace game::tropical {

namespace {
struct Crony {
    const char* name;
    int eyes, mouth, hair, color; // Which of the two choices fits.
};
// The numbers are eyes, mouth, hair and color, each 0 or 1, and they also name buttons and labels:
// for the first crony, eyes 1 is the button "eyes1" and the label "0_1", and hair 0 with color 1
// is the label "0_0_1".
constexpr Crony wanted[] = {{"kat burglar", 1, 0, 0, 1}, {"safe dave", 1, 1, 1, 1}, {"lucy lock-picker", 1, 1, 0, 0}};

std::string buttonOf(std::string_view attribute, int choice) { return fmt::format("screen.{}{}", attribute, choice); }
std::string partOf(std::string_view attribute) { return fmt::format("screen.pic.{}", attribute); }
} // namespace

Email::Email() : RoredorPopup("scenes/tropical/prisonInt/email") {
    resolution = {960, 640};
    addSpeaker({"governor", {100, 76}});
}

Story Email::drawPictures() {
    clip("screenLight").play();
    for (int crony = 0; crony < std::ssize(wanted); ++crony) {
        startPicture(crony);
        await(mainSpeaker().say(fmt::format("start{}", crony)));
        const auto& [name, eyes, mouth, hair, color] = wanted[crony];
        await(askUntil(choose("eyes", eyes), mainSpeaker(), fmt::format("eyes{}", crony)));
        clip(partOf("eyes")).stop(fmt::format("{}_{}", crony, eyes));
        await(askUntil(choose("mouth", mouth), mainSpeaker(), fmt::format("mouth{}", crony)));
        clip(partOf("mouth")).stop(fmt::format("{}_{}", crony, mouth));
        // What is said about the hair names its colour, too.
        const Done matched = all(choose("hair", hair), choose("color", color));
        await(askUntil(matched, mainSpeaker(), fmt::format("hair{}", crony)));
        clip(partOf("hair")).stop(fmt::format("{}_{}_{}", crony, hair, color));
        complete = crony + 1 == std::ssize(wanted); // The player may close it at any time.
        await(wait(1));
    }
    close();
}

void Email::startPicture(int crony) {
    for (const char* attribute : {"eyes", "mouth", "hair", "color"})
        for (const int choice : {0, 1}) clip(buttonOf(attribute, choice)).stop(0);
    for (const char* part : {"eyes", "mouth", "hair"}) clip(partOf(part)).stop(0);
    clip(partOf("head")).stop(crony + 1);
    field("screen.crony")->setText(fmt::format("wanted: {}", wanted[crony].name));
}

// Completes with the right choice. It counts at any time, also while the governor says that the other one is wrong.
Story Email::choose(std::string attribute, int right) {
    const std::vector<Thing> buttons{clip(buttonOf(attribute, 0)), clip(buttonOf(attribute, 1))};
    Story refusal;
    while (true) {
        const Race answer = anyTapped(buttons);
        await(answer);
        if (answer.winner() == right) break;
        // While the governor is still refusing, further wrong taps on this attribute neither
        // repeat the line nor count as mistakes; a right tap ends the loop all the same.
        if (refusal.isOver()) refusal = refuse(buttons[answer.winner()]);
    }
    buttons[right].stop(1);
    buttons[1 - right].stop(0);
}

Story Email::refuse(Thing choice) {
    constexpr int fatalMistake = 3;
    const bool over = ++mistakes_ == fatalMistake;
    // On the third mistake, input stays blocked through the line and the pause until the popup has
    // closed, so no right tap can still finish the picture.
    const auto locked = over ? blockInput() : ScopedLock();
    choice.stop(1);
    await(mainSpeaker().say("wrong"));
    choice.stop(0);
    if (!over) co_return;
    await(wait(2));
    await(close());
}

} // namespace game::tropical
