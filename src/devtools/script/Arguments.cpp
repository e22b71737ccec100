/*
 * Splits a line into words and hands them out in order, throwing ScriptFailure where a line
 * doesn't fit. Words are read from next_ onwards, and each remembers whether it was quoted, so
 * that "5" in quotes is neither a number nor a keyword.
 */
#include "devtools/script/Arguments.h"

#include "platform/data/ascii.h"
#include "platform/data/numbers.h"

#include <cmath>

namespace devtools {

Arguments::Arguments(std::string_view line) {
    for (line = platform::trimmed(line); !line.empty() && line[0] != '#'; line = platform::trimmed(line)) {
        const bool quoted = line[0] == '"';
        const size_t end = quoted ? line.find('"', 1) : std::min(line.find_first_of(platform::whiteSpace), line.size());
        if (end == line.npos) throw ScriptFailure("a closing quote is missing");
        // The bool counts as 0 or 1: for "a b" in quotes, end is 4, the word is the 3 characters
        // from 1, and 5 are removed.
        words_.push_back({std::string(line.substr(quoted, end - quoted)), quoted});
        line.remove_prefix(end + quoted);
    }
}

bool Arguments::nextIsNumber() const {
    return !empty() && !nextIsQuoted() && std::isfinite(platform::toNumber(words_[next_].text));
}

std::string Arguments::word() {
    if (empty()) throw ScriptFailure("an argument is missing");
    return words_[next_++].text;
}

double Arguments::number() {
    // With nothing left, word() throws first, and the message is that an argument is missing.
    if (!nextIsNumber()) throw ScriptFailure("\"" + word() + "\" is not a number");
    return platform::toNumber(word());
}

bool Arguments::accept(std::string_view keyword) {
    if (empty() || nextIsQuoted() || words_[next_].text != keyword) return false;
    ++next_;
    return true;
}

std::string Arguments::rest() {
    std::string text = word();
    while (!empty()) text += ' ' + word();
    return text;
}

double Arguments::takeTrailing(std::string_view keyword, double fallback) {
    if (words_.size() < next_ + 2) return fallback;
    // Looks ahead in a copy, so a miss moves nothing. Of `Main Street speed 2`, asked for speed,
    // it returns 2 and leaves `Main Street` for rest(), which must therefore come later.
    Arguments tail = *this;
    tail.next_ = words_.size() - 2;
    if (!tail.accept(keyword)) return fallback;
    words_.resize(words_.size() - 2);
    return tail.number();
}

void Arguments::expectEnd() const {
    if (!empty()) throw ScriptFailure("\"" + words_[next_].text + "\" is not expected here");
}

} // namespace devtools
