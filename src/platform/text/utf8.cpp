/*
 * Converts between UTF-8 bytes and code points, and tests whether bytes are valid UTF-8. Decoding
 * and testing share one strict step that reads a single code point from the front of a view; the
 * callers cut off the length it reports and repeat until the view is empty. Encoding picks the
 * byte count from the size of the code point.
 */
#include "platform/text/utf8.h"

#include <cstdint>

namespace platform {

namespace {
constexpr char32_t broken = 0xFFFD;

// Decodes the code point at the start of `text` and its length. An invalid byte has length 1.
char32_t firstLetter(std::string_view text, size_t& length) {
    const auto byte = [&](size_t i) { return static_cast<uint8_t>(text[i]); };
    length = 1;
    if (byte(0) < 0x80) return byte(0);
    const size_t wanted = byte(0) >= 0xF0 ? 4 : byte(0) >= 0xE0 ? 3 : 2;
    // The length is still 1 on failure, so reading resumes at the very next byte: E2 82 41 gives
    // broken, broken, 'A'.
    if (byte(0) < 0xC2 || byte(0) > 0xF4 || text.size() < wanted) return broken;
    char32_t letter = byte(0) & (0x7F >> wanted);
    for (size_t i = 1; i < wanted; ++i) {
        if ((byte(i) & 0xC0) != 0x80) return broken;
        letter = letter << 6 | (byte(i) & 0x3F);
    }
    constexpr char32_t least[] = {0, 0, 0x80, 0x800, 0x10000};
    const bool surrogate = letter >= 0xD800 && letter < 0xE000;
    // Rejects overlong forms too: E0 80 80 would be 0 in three bytes.
    if (letter < least[wanted] || letter > 0x10FFFF || surrogate) return broken;
    length = wanted;
    return letter;
}
} // namespace

std::u32string decodeUtf8(std::string_view utf8) {
    std::u32string letters;
    letters.reserve(utf8.size());
    for (size_t length; !utf8.empty(); utf8.remove_prefix(length)) {
        const char32_t letter = firstLetter(utf8, length);
        // Drops only the '\r'; the next round reads the '\n'.
        if (letter == '\r' && utf8.starts_with("\r\n")) continue;
        letters += letter == '\r' ? U'\n' : letter;
    }
    return letters;
}

bool isUtf8(std::string_view text) {
    // A properly encoded U+FFFD also comes back as broken, but with length 3.
    for (size_t length; !text.empty(); text.remove_prefix(length))
        if (firstLetter(text, length) == broken && length == 1) return false;
    return true;
}

std::string encodeUtf8(std::u32string_view letters) {
    std::string text;
    text.reserve(letters.size());
    for (const char32_t c : letters) {
        const auto tail = [&](int shift) { text += static_cast<char>(0x80 | (c >> shift & 0x3F)); };
        if (c < 0x80) {
            text += static_cast<char>(c);
        } else if (c < 0x800) {
            text += static_cast<char>(0xC0 | c >> 6), tail(0);
        } else if (c < 0x10000) {
            // U+20AC becomes E2 82 AC.
            text += static_cast<char>(0xE0 | c >> 12), tail(6), tail(0);
        } else {
            text += static_cast<char>(0xF0 | c >> 18), tail(12), tail(6), tail(0);
        }
    }
    return text;
}

} // namespace platform
