/*
 * Limits the text and looks that other users send, in length and in permitted values, before the
 * game displays them.
 */
#include "game/multiplayer/untrusted.h"

#include "game/data/character/LookConverter.h"
#include "game/multiplayer/protocol.h"
#include "platform/base/trace.h"
#include "platform/net/Room.h"
#include "platform/text/markup.h"
#include "platform/text/utf8.h"

#include <algorithm>

namespace game::untrusted {

namespace {

constexpr size_t maxLookLength = 1000, maxPartNameLength = 64;

bool isAspectValue(const Value& value) {
    // Numbers must fit in 24 bits. Names may use only lower-case letters, digits, "_" and "-", so
    // "Hat" is refused.
    if (value.kind() == Value::Kind::Number) return value.number() >= 0 && value.number() <= 0xFFFFFF;
    const std::string name = value.text();
    return name.size() <= maxPartNameLength &&
           name.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789_-") == std::string::npos;
}

} // namespace

std::string plainText(std::string_view text) {
    constexpr size_t maxBytesPerCharacter = 4;
    // UTF-8 needs at most four bytes per character, so this cut bounds the decoding yet keeps
    // enough bytes for the full limit.
    std::u32string letters = decodeUtf8(text.substr(0, MAX_TEXT_LENGTH * maxBytesPerCharacter));
    letters.resize(std::min(letters.size(), MAX_TEXT_LENGTH));
    std::ranges::replace_if(
        letters, [](char32_t letter) { return letter < U' '; }, U' ');
    // Escaping comes after the cut, so no escape sequence is cut in half; the result may therefore
    // exceed the limit.
    return escapeMarkup(encodeUtf8(letters));
}

LookData lookOf(const RoomUser& user) {
    const std::optional<std::string> lookString = user.variables.getText(protocol::USER_CHAR_LOOK);
    LookData look;
    if (!lookString) return look;
    const LookData sent = LookConverter::lookDataFromLookString(lookString->substr(0, maxLookLength));
    for (const auto& [aspect, value] : sent.lookAspects()) {
        // A refused aspect keeps its default, and the others still apply.
        if (isAspectValue(value)) look.setValue(aspect, value);
        else trace("SFSceneGroup :: the {} of user {} is refused", aspect, user.id);
    }
    return look;
}

} // namespace game::untrusted
