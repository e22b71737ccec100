/*
 * Covers the stage with an opaque page that holds a heading, the reason and a button. A click on
 * the button only dispatches pressed; whoever added the page must remove it.
 */
#include "app/TryAgain.h"

#include "platform/display/TextField.h"

namespace app {

namespace {
constexpr Color paper = 0xFFF4DC, ink = 0x4B2E39, gold = 0xFFC94D, edge = 0xD9812F;
}

TryAgain::TryAgain(const Stage& stage, const std::string& reason) {
    // The shorter side becomes 640 units: a 2048x1536 stage gives a scale of 2.4 and a page of
    // about 853 by 640.
    const double scale = std::min(stage.width(), stage.height()) / 640;
    setScale(scale);
    width_ = stage.width() / scale;
    height_ = stage.height() / scale;
    drawing().beginFill(paper).rectangle(0, 0, width_, height_).endFill();

    const double middle = height_ / 2;
    write("The game can't start yet.", 36, middle - 120);
    write(reason, 20, middle - 60);
    addButton(middle + 60);
}

void TryAgain::write(const std::string& text, double size, double y) {
    TextField* field = add(make<TextField>());
    field->setFormat({.font = "CreativeBlock BB", .size = size, .color = ink, .align = Align::Center});
    field->setWordWrap(true);
    field->setWidth(width_ - 40);
    field->setPosition({20, y});
    field->setText(text);
    field->setPointerEnabled(false);
}

void TryAgain::addButton(double y) {
    Container* button = add(make<Container>());
    button->setPosition({width_ / 2, y});
    const auto draw = [&](double thickness, Color color, double y) {
        button->drawing().lineStyle(thickness, color).moveTo(-60, y).lineTo(60, y);
    };
    // Later strokes cover earlier ones. Each 52-unit stroke leaves a 3-unit rim of the 58-unit ink
    // below it, and the pair drawn 6 units lower shows as the button's edge.
    draw(58, ink, 6);
    draw(52, edge, 6);
    draw(58, ink, 0);
    draw(52, gold, 0);
    // The label belongs to the page and lies above the button, so it must ignore the pointer to
    // let clicks through.
    write("Try again", 22, y - 16);
    button->input(InputKind::Click).add(this, [this] { pressed.dispatch(); });
}

} // namespace app
