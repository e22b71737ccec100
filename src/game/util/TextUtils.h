#pragma once
// Text fields that come with art, made the game's own, and the styles of the game's texts.

#include "game/data/text/TextStyleData.h"
#include "platform/display/TextField.h"

namespace game::TextUtils {

// A field like the given one, in one format. Without that one it is empty, so that missing art stops nobody.
Ref<TextField> cloneText(const TextField*, const std::string& font = "");
// Its clone, in its place.
Ref<TextField> refreshText(TextField*, const std::string& font = "");
Ref<TextField> convertText(TextField*, const TextFormat&, const std::string& text = ""); // without a text, the old one

Ref<TextField> addShadow(TextField*, const TextStyleData::Shadow& = {}); // a copy, directly behind it
void verticalAlignTextField(TextField*);                                 // moves it so that its text is centred
void applyStyle(const TextStyleData*, TextField*);

// Breaks a text into lines of about equal length, at blanks and after hyphens.
std::string formatAsBlock(std::string_view text, int maximum = 30);

} // namespace game::TextUtils
