#pragma once
// Fits words and questions of any length into the text fields of a game.

#include "game/gameNamespace.h"
#include "platform/base/Object.h"

#include <string_view>

namespace platform {
class TextField;
} // namespace platform

namespace game {

// Shows the text in the middle of the field, in smaller letters if it would not fit. It changes the field's size and
// position, so a field that shows several texts in turn needs a FittedText.
void fitText(TextField& field, std::string_view text);

// A text field that fits each new text into its original box.
class FittedText {
public:
    FittedText() = default;
    explicit FittedText(const Ref<TextField>& field);
    void show(std::string_view text) const;

private:
    Ref<TextField> field_;
    double y_ = 0, size_ = 0;
};

} // namespace game
