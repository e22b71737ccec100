#pragma once
// Makes what other players and the room server send safe to show.

#include "game/data/character/LookData.h"

#include <string>
#include <string_view>

namespace platform {
class RoomUser;
}

namespace game::untrusted {

constexpr size_t MAX_TEXT_LENGTH = 200; // In characters.

// Returns markup that shows the start of the text literally, without line breaks of its own.
[[nodiscard]] std::string plainText(std::string_view text);

// Returns the look in the user's variables, without the aspects that are neither a colour nor a part's name. A part's
// name becomes a file's. The look is empty if the variable is missing or malformed.
[[nodiscard]] LookData lookOf(const RoomUser& user);

} // namespace game::untrusted
