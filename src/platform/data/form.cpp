/*
 * Encodes and decodes percent-escaped text and forms of name=value pairs joined by "&". toForm
 * escapes each name and value before joining, so the separators it adds stay unambiguous; readForm
 * splits first and decodes afterwards for the same reason. Malformed input gives no result instead
 * of a partial one.
 */
#include "platform/data/form.h"

#include "platform/data/ascii.h"

#include <charconv>

namespace platform {

namespace {
bool isPlain(char c) {
    return isLetter(c) || isDigit(c) || std::string_view("-_.!~*'()").find(c) != std::string_view::npos;
}

std::optional<std::string> decoded(std::string_view text, std::string_view kept) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] != '%') {
            plain += text[i];
            continue;
        }
        const std::string_view digits = text.substr(i + 1, 2);
        unsigned char byte = 0;
        const char* end = digits.data() + digits.size();
        // from_chars stops at the first character that is no hex digit, so "%4G" fails here, as
        // does a "%" with fewer than two characters after it.
        if (digits.size() < 2 || std::from_chars(digits.data(), end, byte, 16).ptr != end) return {};
        // A character in kept stays escaped: decoding "%2F" in a path would make it look like a
        // separator.
        if (kept.find(static_cast<char>(byte)) == kept.npos) plain += static_cast<char>(byte);
        else plain += text.substr(i, 3);
        i += 2;
    }
    return plain;
}

std::optional<std::string> formDecoded(std::string_view text) {
    std::string spaced(text);
    // This must precede decoding, or a plus from "%2B" would become a space too.
    for (char& c : spaced)
        if (c == '+') c = ' ';
    return decoded(spaced, "");
}
} // namespace

std::string percentEncoded(std::string_view component) {
    constexpr char digits[] = "0123456789ABCDEF";
    std::string text;
    for (const char c : component) {
        const auto byte = static_cast<unsigned char>(c);
        if (isPlain(c)) text += c;
        else text += {'%', digits[byte >> 4], digits[byte & 15]};
    }
    return text;
}

std::optional<std::string> percentDecoded(std::string_view text) { return decoded(text, ";/?:@&=+$,#"); }

std::string toForm(const ValueMap& variables) {
    std::string form;
    for (const auto& [name, value] : variables) {
        if (!form.empty()) form += '&';
        form += percentEncoded(name) + '=' + percentEncoded(value.text());
    }
    return form;
}

std::optional<ValueMap> readForm(std::string_view form) {
    ValueMap variables;
    while (!form.empty()) {
        const std::string_view pair = form.substr(0, form.find('&'));
        const size_t equals = pair.find('=');
        // An empty pair, as in "a=1&&b=2", also fails here, but a single trailing "&" is accepted.
        if (equals == pair.npos) return {};
        const auto name = formDecoded(pair.substr(0, equals)), value = formDecoded(pair.substr(equals + 1));
        if (!name || !value) return {};
        // The last of several equal names wins.
        variables[*name] = *value;
        form.remove_prefix(std::min(pair.size() + 1, form.size()));
    }
    return variables;
}

} // namespace platform
