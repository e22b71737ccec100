/*
 * Reads a small subset of HTML into styled text, and also escapes text and parses alignment names.
 * The reader alternates between plain stretches, which it appends in the current format, and tags
 * or entities. An opening tag saves the current format on a stack before changing it, and the
 * closing tag restores it. The line break after a paragraph is held back until something follows.
 * Malformed markup raises no error but appears as text or is ignored.
 */
#include "platform/text/markup.h"

#include "platform/data/ascii.h"
#include "platform/text/utf8.h"

#include <algorithm>
#include <charconv>
#include <utility>

namespace platform {

namespace {
// The position of a name gives its character, so the order matters: "copy" is at index 9 and
// stands for U+00A9.
constexpr std::string_view latin[] = { // The entities from U+00A0 on.
    "nbsp",   "iexcl",  "cent",   "pound",  "curren", "yen",    "brvbar", "sect",   "uml",    "copy",   "ordf",
    "laquo",  "not",    "shy",    "reg",    "macr",   "deg",    "plusmn", "sup2",   "sup3",   "acute",  "micro",
    "para",   "middot", "cedil",  "sup1",   "ordm",   "raquo",  "frac14", "frac12", "frac34", "iquest", "Agrave",
    "Aacute", "Acirc",  "Atilde", "Auml",   "Aring",  "AElig",  "Ccedil", "Egrave", "Eacute", "Ecirc",  "Euml",
    "Igrave", "Iacute", "Icirc",  "Iuml",   "ETH",    "Ntilde", "Ograve", "Oacute", "Ocirc",  "Otilde", "Ouml",
    "times",  "Oslash", "Ugrave", "Uacute", "Ucirc",  "Uuml",   "Yacute", "THORN",  "szlig",  "agrave", "aacute",
    "acirc",  "atilde", "auml",   "aring",  "aelig",  "ccedil", "egrave", "eacute", "ecirc",  "euml",   "igrave",
    "iacute", "icirc",  "iuml",   "eth",    "ntilde", "ograve", "oacute", "ocirc",  "otilde", "ouml",   "divide",
    "oslash", "ugrave", "uacute", "ucirc",  "uuml",   "yacute", "thorn",  "yuml"};

// Names are compared exactly, since "OElig" and "oelig" differ only in case.
constexpr std::pair<std::string_view, char32_t> others[] = {
    {"amp", '&'},      {"lt", '<'},        {"gt", '>'},       {"quot", '"'},     {"apos", '\''},
    {"euro", 0x20AC},  {"hellip", 0x2026}, {"bull", 0x2022},  {"ndash", 0x2013}, {"mdash", 0x2014},
    {"lsquo", 0x2018}, {"rsquo", 0x2019},  {"sbquo", 0x201A}, {"ldquo", 0x201C}, {"rdquo", 0x201D},
    {"bdquo", 0x201E}, {"trade", 0x2122},  {"OElig", 0x152},  {"oelig", 0x153}};

char32_t numberOf(std::string_view digits, int base) {
    uint32_t number = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number, base);
    // The digits must fill the whole name and stay within Unicode's range: "65" gives 65, but
    // "65x" and an empty string give 0, which callers take as not an entity.
    return error == std::errc() && end == digits.data() + digits.size() && number <= 0x10FFFF ? number : 0;
}

// Decodes the name between "&" and ";", or returns 0 if it is not an entity.
char32_t entity(std::string_view name) {
    if (name.starts_with("#x") || name.starts_with("#X")) return numberOf(name.substr(2), 16);
    if (name.starts_with('#')) return numberOf(name.substr(1), 10);
    for (const auto& [known, letter] : others)
        if (known == name) return letter;
    const auto found = std::ranges::find(latin, name);
    return found == std::end(latin) ? 0 : static_cast<char32_t>(0xA0 + (found - latin));
}

// Serves for one text only, as `read` moves the result out.
class MarkupReader {
public:
    explicit MarkupReader(const TextFormat& plain) : now_(plain) {}

    StyledText read(std::string_view text) {
        while (!text.empty()) {
            // Both special characters are ASCII, so a cut there can't split a UTF-8 sequence.
            // Whatever follows consumes at least one character, which guarantees that the loop
            // ends.
            const size_t special = std::min(text.find_first_of("<&"), text.size());
            if (special) add(decodeUtf8(text.substr(0, special)));
            text.remove_prefix(special);
            if (!text.empty()) text.remove_prefix(text[0] == '<' ? tag(text) : reference(text));
        }
        return std::move(read_);
    }

private:
    void add(std::u32string_view letters) {
        // All text passes through here except the breaks that `open` writes itself, so a held-back
        // paragraph break lands just before the next content.
        if (std::exchange(paragraphOver_, false)) read_.append(U"\n", now_);
        read_.append(letters, now_);
    }

    // These return the number of characters they consumed.
    size_t reference(std::string_view text) {
        // The short window keeps a bare "&" from pairing with a distant semicolon. For "&amp;" the
        // end is 4, the name is "amp" and 5 characters are consumed. If there is no such entity,
        // only the "&" is consumed and the rest is read as ordinary text.
        const size_t end = text.substr(0, 12).find(';');
        const char32_t letter = end == text.npos ? 0 : entity(text.substr(1, end - 1));
        add(std::u32string(1, letter ? letter : U'&'));
        return letter ? end + 1 : 1;
    }

    size_t tag(std::string_view text) {
        const size_t end = text.find('>');
        const char first = text.size() > 1 ? text[1] : ' ';
        // A "<" that is followed by a space or a digit, as in "a < b", is text. Comments and
        // declarations count as tags, so they disappear like unknown ones.
        const bool named = first == '/' || first == '!' || first == '?' || isLetter(first);
        if (end == text.npos || !named) {
            add(U"<");
            return 1;
        }
        std::string_view inside = text.substr(1, end - 1);
        const bool closes = inside.starts_with('/');
        if (closes) inside.remove_prefix(1);
        // The name also ends at a slash, so "<br/>" is read as "br".
        const size_t length = static_cast<size_t>(
            std::ranges::find_if(inside, [](char c) { return isSpace(c) || c == '/'; }) - inside.begin());
        const std::string name = toLower(inside.substr(0, length));
        if (closes) close(name);
        else open(name, inside.substr(length));
        return end + 1;
    }

    void open(const std::string& name, std::string_view attributes) {
        if (name == "br") return add(U"\n");
        // Unknown tags are not put on the stack, so their closing tags find nothing to close.
        if (name != "b" && name != "i" && name != "u" && name != "p" && name != "font") return;
        if (name == "p") {
            const bool lineBegun = read_.length() && read_.letters().back() != '\n';
            // A paragraph needs a break only if its line has text or another paragraph has just
            // ended. Clearing the flag prevents a second break: "a<p>b</p><p>c" becomes "a\nb\nc".
            if (paragraphOver_ || lineBegun) paragraphOver_ = false, read_.append(U"\n", now_);
        }
        open_.push_back({name, now_});
        if (name == "b") now_.bold = true;
        if (name == "i") now_.italic = true;
        // Each call consumes at least one character, even of malformed attributes, so this loop
        // ends.
        if (name == "u") now_.underline = true;
        while (!attributes.empty()) attribute(name, attributes);
    }

    void close(const std::string& name) {
        // The search runs backwards to find the innermost tag of that name. Tags opened inside it
        // are closed too: in "<b><i>x</b>y", the "y" is plain and a later "</i>" does nothing.
        const auto opened = std::find_if(open_.rbegin(), open_.rend(), [&](auto& o) { return o.name == name; });
        if (opened == open_.rend()) return;
        // The empty add writes a break that is still pending from an earlier paragraph, which
        // setting the flag again would lose. A paragraph at the very end leaves no empty line
        // behind.
        if (name == "p") add(U""), paragraphOver_ = true;
        now_ = opened->before;
        // The base of a reverse iterator lies one past its element, hence the step back.
        open_.erase(opened.base() - 1, open_.end());
    }

    // Takes one attribute off the front of `rest`. Without a "=" the name is skipped, and a value
    // that lacks its closing quote runs to the end of the tag.
    void attribute(std::string_view tag, std::string_view& rest) {
        // Cuts off and returns everything before the first character for which `ends` is true, or
        // all that is left.
        const auto take = [&](auto&& ends) {
            const auto end = std::ranges::find_if(rest, ends) - rest.begin();
            const std::string_view taken = rest.substr(0, static_cast<size_t>(end));
            rest.remove_prefix(taken.size());
            return taken;
        };
        take([](char c) { return !isSpace(c) && c != '/'; });
        const std::string name = toLower(take([](char c) { return isSpace(c) || c == '=' || c == '/'; }));
        take([](char c) { return !isSpace(c); });
        if (!rest.starts_with('=')) return;
        rest.remove_prefix(1);
        take([](char c) { return !isSpace(c); });
        const char quote = rest.empty() ? ' ' : rest[0];
        if (quote == '"' || quote == '\'') {
            rest.remove_prefix(1);
            set(tag, name, take([&](char c) { return c == quote; }));
            if (!rest.empty()) rest.remove_prefix(1);
        } else {
            set(tag, name, take(isSpace));
        }
    }

    void set(std::string_view tag, std::string_view name, std::string_view value) {
        if (tag == "p" && name == "align") now_.align = alignOf(value, now_.align);
        if (tag != "font") return;
        if (name == "face") now_.font = value;
        // A value that doesn't start with a number leaves the size as it was, and trailing letters
        // are ignored: "14px" gives 14.
        if (name == "size") std::from_chars(value.data(), value.data() + value.size(), now_.size);
        if (name == "color") {
            // The prefix must go first, because from_chars doesn't accept one: it would read "0x"
            // as 0 and stop at the "x".
            value.remove_prefix(value.starts_with('#') ? 1 : value.starts_with("0x") ? 2 : 0);
            std::from_chars(value.data(), value.data() + value.size(), now_.color, 16);
        }
    }

    struct Opened {
        std::string name;
        TextFormat before;
    };
    TextFormat now_;
    std::vector<Opened> open_;
    StyledText read_;
    bool paragraphOver_ = false; // The next character starts a new line.
};
} // namespace

StyledText readMarkup(std::string_view utf8, const TextFormat& plain) { return MarkupReader(plain).read(utf8); }

std::string escapeMarkup(std::string_view text) {
    std::string markup;
    // A ">" or a quote has no meaning outside a tag, so only these two characters need escaping:
    // "a<b&c" becomes "a&lt;b&amp;c".
    for (const char letter : text) markup += letter == '&' ? "&amp;" : letter == '<' ? "&lt;" : std::string(1, letter);
    return markup;
}

Align alignOf(std::string_view name, Align otherwise) {
    // The order must match the enumeration, as the index is cast to it: "RIGHT" is found at 2,
    // which is Align::Right.
    constexpr std::string_view names[] = {"left", "center", "right", "justify"};
    const auto found = std::ranges::find(names, toLower(name));
    return found == std::end(names) ? otherwise : static_cast<Align>(found - names);
}

} // namespace platform
