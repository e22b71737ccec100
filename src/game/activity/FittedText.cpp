/*
 * Shrinks text one size at a time until it fits its field, then centres it vertically.
 */
#include "game/activity/FittedText.h"

#include "platform/display/TextField.h"

#include <algorithm>

namespace game {

void fitText(TextField& field, std::string_view text) {
    constexpr double smallestSize = 10, gutter = 4;
    // More lines than words means that a word was split, as when two words take three lines.
    const auto words = 1 + std::ranges::count(text, ' ');
    const auto overflows = [&] {
        const bool breaksWord = field.numLines() > words;
        return breaksWord || field.textHeight() + gutter > field.height() || field.textWidth() + gutter > field.width();
    };
    field.setText(text);
    while (overflows() && field.format().size > smallestSize)
        field.changeFormat([](TextFormat& format) { format.size -= 1; });
    // Moves the field from its present y, so a second call would shift it again unless y is
    // restored first, as `show` does.
    field.setY(field.y() + std::max(0.0, field.height() - field.textHeight() - gutter) / 2);
}

FittedText::FittedText(const Ref<TextField>& field) : field_(field), y_(field->y()), size_(field->format().size) {}

void FittedText::show(std::string_view text) const {
    field_->setY(y_);
    field_->changeFormat([this](TextFormat& format) { format.size = size_; });
    fitText(*field_, text);
}

} // namespace game
