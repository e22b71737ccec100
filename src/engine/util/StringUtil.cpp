/*
 * Edits and splits strings by bytes; removing an end character respects UTF-8, while case changes
 * touch ASCII letters.
 */
#include "engine/util/StringUtil.h"

#include "platform/data/ascii.h"

namespace engine::StringUtil {

namespace {
// Bytes of the form 10xxxxxx continue a character: "é" is C3 A9, and A9 matches.
bool isContinuationByte(char c) { return (c & 0xC0) == 0x80; }
} // namespace

std::string removeWhiteSpace(std::string_view text) {
    std::string kept(text);
    std::erase_if(kept, platform::isSpace);
    return kept;
}

std::string removeFirst(std::string_view text) {
    size_t first = 1;
    while (first < text.size() && isContinuationByte(text[first])) ++first;
    // The scan starts at 1, so empty text needs the clamp to 0.
    return std::string(text.substr(std::min(first, text.size())));
}

std::string removeLast(std::string_view text) {
    while (!text.empty() && isContinuationByte(text.back())) text.remove_suffix(1);
    // The continuation bytes are gone by now, so one more byte, the lead, completes the removal.
    return std::string(text.substr(0, text.empty() ? 0 : text.size() - 1));
}

std::string lowerCase(std::string_view text) { return platform::toLower(text); }

std::string upperCase(std::string_view text) {
    std::string upper(text);
    for (char& c : upper)
        if (c >= 'a' && c <= 'z') c = static_cast<char>(c - 'a' + 'A');
    return upper;
}

std::string capitalised(std::string_view name) {
    return name.empty() ? "" : upperCase(name.substr(0, 1)).append(name.substr(1));
}

// The pieces are views into the text, which must outlive them. Empty text gives one empty piece.
std::vector<std::string_view> split(std::string_view text, char at) {
    std::vector<std::string_view> pieces;
    for (size_t end; (end = text.find(at)) != text.npos; text.remove_prefix(end + 1))
        pieces.push_back(text.substr(0, end));
    pieces.push_back(text);
    return pieces;
}

} // namespace engine::StringUtil
