/*
 * Replaces the values of secret keys in text with an ellipsis, so that a request can be shown in a
 * log. withoutSecrets walks the text from left to right: nameAt recognises a key, valueEnd finds
 * where its value stops, and the rest is copied unchanged. readable flattens a request into one
 * text and passes it through the same scan.
 */
#include "platform/net/readable.h"

#include "platform/data/ascii.h"

#include <algorithm>
#include <array>

namespace platform {

namespace {
constexpr std::array<std::string_view, 5> secrets = {"password", "pass_hash", "casTicket", "ticket", "Authorization"};

bool isWord(char c) { return isLetter(c) || isDigit(c) || c == '_' || c == '-'; }

// Returns the length of the secret's key that starts at `at` as a whole word, or 0.
size_t nameAt(std::string_view text, size_t at) {
    // A key inside a longer word does not count: in "casTicket", "ticket" at offset 3 is refused
    // because 's' precedes it.
    if (at > 0 && isWord(text[at - 1])) return 0;
    for (const std::string_view name : secrets) {
        const std::string_view here = text.substr(at, name.size());
        const bool wordEnds = at + name.size() >= text.size() || !isWord(text[at + name.size()]);
        if (wordEnds && equalsIgnoreCase(here, name)) return name.size();
    }
    return 0;
}

// Returns the end of the value that starts at `at`.
size_t valueEnd(std::string_view text, size_t at, bool header) {
    if (at < text.size() && text[at] == '"') {
        // A backslash skips the next character, so an escaped quote does not end the value. This
        // can step past the end, hence the cap below.
        for (++at; at < text.size() && text[at] != '"'; ++at)
            if (text[at] == '\\') ++at;
        return std::min(at + 1, text.size());
    }
    return std::min(text.find_first_of(header ? "\r\n" : "&,;}] \t\r\n", at), text.size());
}
} // namespace

bool isSecret(std::string_view name) { return !name.empty() && nameAt(name, 0) == name.size(); }

std::string withoutSecrets(std::string_view text) {
    std::string shown;
    for (size_t at = 0; at < text.size();) {
        const size_t name = nameAt(text, at);
        size_t value = at + name;
        while (name && value < text.size() && (text[value] == '"' || text[value] == ' ')) ++value;
        if (!name || value >= text.size() || (text[value] != '=' && text[value] != ':')) {
            shown += text[at++];
            continue;
        }
        // A colon directly after the name marks a header, whose value runs to the end of the line.
        // In JSON a quote comes between them.
        const bool header = text[value] == ':' && text[at + name] != '"';
        value = std::min(text.find_first_not_of(" \t", value + 1), text.size());
        shown.append(text.substr(at, value - at)).append("…");
        at = valueEnd(text, value, header);
    }
    return shown;
}

std::string readable(const HttpRequest& request) {
    std::string text = request.method + ' ' + request.address;
    for (const HttpHeader& h : request.headers) text += '\n' + h.name + ": " + h.value;
    if (!request.body.empty()) text += '\n' + request.body;
    return withoutSecrets(text);
}

} // namespace platform
