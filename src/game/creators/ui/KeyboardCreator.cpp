/*
 * Builds the rows of keys for a named keyboard layout.
 */
#include "game/creators/ui/KeyboardCreator.h"

namespace game::KeyboardCreator {

namespace {

// Makes one key per character, so "7" gives the number 7 and "Q" the text "Q". The command keys
// follow at the right end of the row.
KeyRow keyRow(std::string_view characters, const KeyRow& commands = {}) {
    KeyRow row;
    for (const char c : characters)
        row.push_back(ButtonData::create(c >= '0' && c <= '9' ? Value(c - '0') : Value(std::string(1, c))));
    row.insert(row.end(), commands.begin(), commands.end());
    return row;
}

} // namespace

std::vector<KeyRow> getLayout(std::string_view name) {
    if (name == KEYBOARD_NUMERIC)
        return {keyRow("789"), keyRow("456"), keyRow("123"),
                keyRow("0", {ButtonData::create(COMMAND_ENTER, "enter", 2)})};
    if (name != KEYBOARD_ALL && name != KEYBOARD_TEXT) return {};

    std::vector<KeyRow> rows = {
        keyRow("QWERTYUIOP"), keyRow("ASDFGHJKL", {ButtonData::create(COMMAND_DELETE, "Delete")}),
        keyRow("ZXCVBNM", {ButtonData::create(" ", COMMAND_SPACE), ButtonData::create(COMMAND_ENTER, "Enter", 2)})};
    // The full layout is the text layout with the digits on top, four rows instead of three.
    if (name == KEYBOARD_ALL) rows.insert(rows.begin(), keyRow("1234567890"));
    return rows;
}

} // namespace game::KeyboardCreator
