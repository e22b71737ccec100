/*
 * Runs a painting game as one coroutine, play(), which build() starts when pots, areas and number
 * buttons stand in three lists under equal indexes. For each question pickPotAndNumber() fills
 * pot_ and number_, and play() compares both with the area asked for. A right answer uncovers the
 * area and is stored as a step, so a reopened popup goes on from there.
 */
#include "game/scenes/family/fair/PaintByColor.h"

#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"
#include "game/util/randomOrder.h"
#include "platform/display/TextField.h"

#include <fmt/core.h>

namespace game::family {

namespace {

constexpr char numberArt[] = "letterButton.swf", brushSound[] = "effects/change_colors_01.mp3",
               paintedArea[] = "painted_area";
constexpr std::array<Color, 10> paints{0x408024, 0xE90C0C, 0xFFCC00, 0x1095DC, 0xAA612B,
                                       0x292929, 0xDDDDDD, 0xF17830, 0xFF6679, 0x7851A9};
// Every list and loop here relies on this count, so a new paint also needs its pot, its area and
// its question.
constexpr int areaCount = paints.size(), mistakesPerHint = 3;
constexpr double paleNumbers = 0.4;

std::string areaPath(int index) { return fmt::format("image.paint{}image", index); }

} // namespace

PaintByColor::PaintByColor() : RoredorPopup("scenes/family/shared/popups/paintByColor/paintByColor") {
    files = {numberArt};
    addSpeaker({"painter", {100, 200}});
}

void PaintByColor::build() {
    for (const char* path : {"image.numbers", "brushes"})
        if (const Ref<Clip> art = content->child<Clip>(path)) {
            // Neither this art nor its children take the pointer, so a tap goes through to what
            // lies beneath.
            art->setPointerEnabled(false);
            art->setPointerChildren(false);
        }

    // A random order of 0 to 9, so that the place of a number button does not betray its index.
    const std::vector<int> slots = randomOrder(0, areaCount - 1);
    for (int index = 0; index < areaCount; ++index) {
        pots_.push_back(button(fmt::format("paint{}", index)));
        areas_.push_back(button(areaPath(index)));
        // An unpainted area is invisible but can still be tapped.
        areas_.back().setAlpha(0);
        numbers_.push_back(addNumberButton(index, slots[index]));
    }
    again_ = button("again");
    setNumbersAlpha(paleNumbers);
    play();
}

Thing PaintByColor::addNumberButton(int index, int slot) {
    const Ref<Clip> art = getAsset(numberArt).clip();
    // An empty Thing still goes into the list, which keeps the later numbers at their indexes.
    if (!art) return {};
    const std::string name = fmt::format("button{}", index);
    art->setName(name);
    // Slots 0 to 9 lie at 2/13 to 11/13 of the width. If that is 1300, they stand at 200, 300 and
    // so on up to 1100.
    art->setPosition({content->localBounds().box().width * (slot + 2) / 13, art->height() / 2});
    content->add(art);
    field(name + ".letter")->setText(std::to_string(index + 1));
    return button(name);
}

Story PaintByColor::play() {
    const int painted = stepsDone(*this, paintedArea);
    if (painted == 0) await(showExample());
    else await(showPainted(painted));
    // Area 0 is the painter's example, so the questions start at 1. With steps stored up to area
    // 3, they start at 4.
    for (int area = painted + 1, mistakes = 0; area < areaCount;) {
        await(pickPotAndNumber(fmt::format("q{}", area)));
        if (pot_ == area && number_ == area) {
            sound(brushSound);
            paint(area);
            // `area` moves on first, and `complete` must be set before `won` wakes those who read
            // it. After area 9 it is 10, which wins. After area 4 it is 5, and the step is stored
            // under 4, the area just painted.
            if ((complete = ++area == areaCount)) won.finish();
            else store(paintedArea + std::to_string(area - 1));
            await(mainSpeaker().say(CORRECT));
        } else {
            // Counts 1, 2, 0, so every third mistake brings the hint. A right answer in between
            // does not reset it.
            mistakes = (mistakes + 1) % mistakesPerHint;
            await(mainSpeaker().say(mistakes == 0 ? "hint" : WRONG));
        }
    }
    pickPot({});
    close();
}

Story PaintByColor::showExample() {
    pickPot(0);
    await(mainSpeaker().say("q0"));
    sound(brushSound);
    paint(0);
}

// Whoever has broken off hears again how it is done.
Story PaintByColor::showPainted(int last) {
    for (int area = 0; area <= last; ++area) paint(area);
    await(mainSpeaker().say("hint"));
}

// The painter does not hear a number while he speaks. So their buttons are pale until he has asked.
Story PaintByColor::askAloud(std::string question) {
    setNumbersAlpha(paleNumbers);
    await(ask(question));
    setNumbersAlpha(1);
}

void PaintByColor::setNumbersAlpha(double alpha) {
    for (const Thing& number : numbers_) number.setAlpha(alpha);
}

Story PaintByColor::pickPotAndNumber(std::string question) {
    pickPot({});
    number_ = {};
    // Not awaited, so the player can already choose a pot while the question is heard.
    askAloud(question);
    // The order matters, as the winner's position is decoded below.
    std::vector<Thing> choices{again_};
    for (const auto& things : {pots_, areas_, numbers_}) choices.insert(choices.end(), things.begin(), things.end());
    while (!pot_ || !number_) {
        const Race tap = anyTapped(choices);
        await(tap);
        // "Again" gives -1, pots 0 to 9, areas 10 to 19 and numbers 20 to 29. So 13 and 23 both
        // mean number 3: tapping an area is as good as tapping its button.
        const int choice = tap.winner() - 1, index = choice % areaCount;
        // Pots are tested before the check for speech, so they alone respond while the painter
        // talks. Another pot may replace the first until a number is chosen, which ends the loop.
        if (choice >= 0 && choice < areaCount) pickPot(index);
        else if (mainSpeaker().isSpeaking()) continue;
        else if (choice < 0) askAloud(question);
        else number_ = index;
    }
    setNumbersAlpha(paleNumbers);
}

void PaintByColor::pickPot(std::optional<int> index) {
    const Filter glow{.kind = Filter::Glow, .color = 0xFF333333, .blurX = 8, .blurY = 8, .strength = 4};
    const auto setFilters = [&](const Filters& filters) {
        if (const Ref<Clip> art = pot_ ? content->child<Clip>(fmt::format("paint{}", *pot_)) : nullptr)
            art->setFilters(filters);
    };
    // The old pot loses its glow while pot_ still names it, and only then does the new one get it.
    // Without an index nothing glows.
    setFilters({});
    pot_ = index;
    setFilters({glow});
}

void PaintByColor::paint(int index) {
    // For index 2 the third area appears, and the 3 on its button takes on the same paint.
    areas_[index].setAlpha(1);
    field(fmt::format("button{}.letter", index))->changeFormat([&](TextFormat& format) {
        format.color = paints[index];
    });
}

} // namespace game::family
