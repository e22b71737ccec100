#pragma once
#include "game/data/ui/ButtonData.h"

namespace game::KeyboardCreator {

// The names of the layouts.
constexpr const char *KEYBOARD_ALL = "numeric_text", *KEYBOARD_TEXT = "text", *KEYBOARD_NUMERIC = "numeric";
// The values of keys that type nothing. COMMAND_SPACE is only a label: that key's value is one blank.
constexpr const char *COMMAND_ENTER = "enter", *COMMAND_DELETE = "delete", *COMMAND_SPACE = "space",
                     *COMMAND_BACK = "backspace", *COMMAND_FORWARD = "forwardspace";

using KeyRow = std::vector<ButtonData>;

// Returns the rows from top to bottom, or none for an unknown name. Digits have numbers as values, letters capitals.
std::vector<KeyRow> getLayout(std::string_view name);

} // namespace game::KeyboardCreator
