#pragma once
// Helpers that replace the text fields embedded in art and apply the game's text styles.

#include "game/data/text/TextStyleData.h"
#include "platform/display/TextField.h"

namespace game::TextUtils {

// Copies a field, in a single format. A null field yields an empty one, so that missing art is harmless.
Ref<TextField> cloneText(const TextField*, const std::string& font = "");
// Replaces a field with its clone.
Ref<TextField> refreshText(TextField*, const std::string& font = "");
// An empty text keeps the old one.
Ref<TextField> convertText(TextField*, const TextFormat&, const std::string& text = "");

Ref<TextField> addShadow(TextField*, const TextStyleData::Shadow& = {}); // Adds a copy directly behind the field.
void verticalAlignTextField(TextField*); // Moves the field so that its text is centred vertically.
void applyStyle(const TextStyleData*, TextField*);

// Wraps a text into lines of about equal length, breaking at spaces and after hyphens.
std::string formatAsBlock(std::string_view text, int maximum = 30);

} // namespace game::TextUtils
