/*
 * Checks how a text field sizes its box, keeps formats and answers to editing keys. The first
 * cases call the field directly and read its measurements back within the same call sequence. The
 * later ones go through Desk, where keys sent to the stage reach the field because it holds the
 * focus. Their checks depend on one another, since each step starts from the caret, selection and
 * held keys that the step before has left.
 */
#include "platform/display/Stage.h"
#include "platform/display/TextField.h"
#include "platform/input/Keys.h"
#include "platform/input/Pointer.h"

#include <doctest/doctest.h>

using namespace platform;

TEST_CASE("a field is as large as its text in the same call, and the named edge stays put") {
    Turn turn;
    // Returns how far the field moved for each unit of text growth, so the result doesn't depend
    // on the font. 0 means the left edge stayed, -0.5 the middle and -1 the right edge. Turned by
    // 90 degrees, the text grows along the parent's y, and the -1 shows up there.
    const auto shiftAfter = [](AutoSize how, bool turned = false) {
        auto field = make<TextField>();
        field->setText("Hi");
        field->setAutoSize(how);
        field->setPosition({100, 50});
        if (turned) field->setRotation(90);
        const double before = field->textWidth();
        field->setText("Hi, Rita!");
        CHECK(field->textWidth() > before);
        // The box is the text plus 4, which is a margin of 2 on either side.
        CHECK(field->localBounds().right == doctest::Approx(field->textWidth() + 4));
        CHECK(field->localBounds().bottom == doctest::Approx(field->textHeight() + 4));
        return (field->position() - Point{100, 50}) * (1 / (field->textWidth() - before));
    };
    CHECK(shiftAfter(AutoSize::Left) == Point{});
    CHECK(shiftAfter(AutoSize::Center).x == doctest::Approx(-0.5));
    CHECK(shiftAfter(AutoSize::Right).x == doctest::Approx(-1));
    CHECK(shiftAfter(AutoSize::Right, true).y == doctest::Approx(-1));
}

TEST_CASE("width sets the box: a fixed one keeps it, a wrapping one grows downwards, one that fits follows its text") {
    Turn turn;
    auto field = make<TextField>();
    field->setText("one two three four");
    field->setScale(2);
    field->setWidth(80);
    CHECK(field->width() == doctest::Approx(80));
    CHECK(field->scaleX() == 2);
    field->setWordWrap(true);
    field->setAutoSize(AutoSize::Center);
    CHECK(field->width() == doctest::Approx(80));
    CHECK(field->numLines() > 1);
    // Height is measured in the parent, so the scale of 2 doubles the text and its margin alike.
    CHECK(field->height() == doctest::Approx(2 * (field->textHeight() + 4)));
    field->setWordWrap(false);
    // With wrapping off, the automatic size wins over the 500 asked for.
    field->setWidth(500);
    CHECK(field->width() == doctest::Approx(2 * (field->textWidth() + 4)));
}

TEST_CASE("a change of format touches only what it names, in every part of the text") {
    Turn turn;
    auto field = make<TextField>();
    field->setHtmlText("big <font size='30'>house</font>");
    field->changeFormat([](TextFormat& f) { f.color = 0xFFCC00; });
    CHECK(field->formatAt(0) == TextFormat{.color = 0xFFCC00});
    // "big " takes the indexes 0 to 3, so 5 lies inside the larger word. Its size has to survive
    // the change of colour.
    CHECK(field->formatAt(5) == TextFormat{.size = 30, .color = 0xFFCC00});
    // The end of a range is not part of it: 0 to 3 makes 0, 1 and 2 bold.
    field->setFormat({.bold = true}, 0, 3);
    CHECK(field->formatAt(2).bold);
    CHECK_FALSE(field->formatAt(3).bold);
    field->setText("new");
    CHECK(field->formatAt(0) == field->format());
}

TEST_CASE("letters are written, replaced and taken back one by one") {
    Turn turn;
    auto field = make<TextField>();
    field->setWordWrap(true);
    field->setWidth(60);
    // Letters are added until the last one lands on the second line. The limit of 100 ends the
    // loop if the field never wraps, and then the check for a single line below fails.
    int letters = 0;
    while (field->lineOf(letters - 1) == 0 && letters < 100) field->appendText("n"), ++letters;
    CHECK(letters > 5);
    field->replaceText(letters - 1, letters, "");
    CHECK(field->numLines() == 1);
    CHECK(field->boxOf(0).x == 2);
    field->replaceText(0, field->length(), "é\n|");
    CHECK(field->text() == "é\n|");
    // Indexes count letters, not bytes: "é" is 0, the line break 1 and the bar 2. Counted in UTF-8
    // bytes, 2 would be the line break.
    CHECK(field->lineOf(2) == 1);
}

namespace {
// The order of the members matters: the stage has to exist before the keys are bound to it.
struct Desk { // a stage with a field that is typed into
    Turn turn;
    Ref<Stage> stage = make<Stage>();
    Ref<TextField> field = make<TextField>();
    Keys keys{*stage};
    Desk() {
        field->setEditable(true);
        stage->add(field);
        stage->setFocus(field);
    }
    void press(std::initializer_list<uint32_t> codes) {
        for (const uint32_t key : codes) keys.press(key);
    }
};
} // namespace

TEST_CASE("typing with the editing keys") {
    Desk desk;
    TextField& field = *desk.field;
    desk.keys.type("Rita");
    // Home and Right put the caret behind the "R", so Delete takes the "i". The "é" typed next
    // lands in that same place.
    desk.press({Key::Home, Key::Right, Key::Delete});
    CHECK(field.text() == "Rta");
    desk.keys.type("é`");
    CHECK(field.text() == "Réta"); // the grave accent opens the console
    // Backspace leaves "Rét" and Left puts the caret before the "t". Shift is not released, so the
    // second Left selects the "é" instead of just moving.
    desk.press({Key::End, Key::Backspace, Key::Left, Key::Shift, Key::Left});
    CHECK(field.selection() == "é");
    // The line break is dropped by this single-line field, and the "o" replaces the selection.
    desk.keys.type("\no");
    CHECK(field.text() == "Rot");
    CHECK(field.caret() == 2);
    // Shift is still held from the selection above. It must be released before Control and A, or
    // the shortcut would be pressed with both.
    desk.press({Key::Home, Key::Backspace, Key::Left});
    desk.keys.release(Key::Shift);
    desk.press({Key::Control, 'A', Key::Backspace, Key::Backspace, Key::Delete});
    CHECK(field.text().empty());
    // False tells the caller that the field has no use for the key.
    CHECK_FALSE(field.editKey(Key::Up));
    CHECK_FALSE(field.editKey(Key::Enter));
}

TEST_CASE("a password shows dots and respects its maximum length") {
    Desk desk;
    desk.field->setPassword(true);
    desk.field->setMaxLength(4);
    desk.keys.type("mil");
    const double width = desk.field->textWidth();
    desk.keys.type("iii");
    CHECK(desk.field->text() == "mili");
    // Dots are equally wide, so four take 4/3 of the width of three, although "m" and "i" differ.
    // Only one of the three typed letters still fits the maximum of 4.
    CHECK(desk.field->textWidth() == doctest::Approx(width / 3 * 4));
    // The maximum holds for typing, not for text set by the program.
    desk.field->setText("longer than that");
    CHECK(desk.field->text() == "longer than that");
}

TEST_CASE("a press puts the caret between two letters, and a long line follows the caret") {
    Desk desk;
    TextField& field = *desk.field;
    field.setPosition({10, 10});
    field.setWidth(50);
    field.setText("one long line that leaves its box");
    desk.press({Key::End});
    // The index behind the last letter gives the place of the caret. Boxes are measured after
    // scrolling, so it lies within the 50 although the line is longer.
    CHECK(field.boxOf(field.length()).x < 50);
    desk.press({Key::Home});
    CHECK(field.boxOf(0).x == 2);
    // One unit left of the middle of letter 2 is nearer to its front edge, so the caret goes
    // before it. The field's position is added because the tap is given on the stage.
    Pointer(*desk.stage).tap(Point{10, 10} + field.boxOf(2).center() + Point{-1, 0});
    CHECK(field.caret() == 2);
    CHECK(desk.stage->focus() == desk.field);
}
