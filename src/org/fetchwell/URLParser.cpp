/*
 * Splits an address from left to right into protocol, account, host, port, folders, file, query
 * and anchor. A Reader holds the text still to be read, and the steps take their pieces off its
 * front. The account and the port are tried on a copy of the Reader, which replaces the original
 * only if the whole piece matches. Both early returns leave isValid false.
 */
#include "org/fetchwell/URLParser.h"

#include "platform/data/ascii.h"
#include "platform/data/form.h"
#include "platform/data/numbers.h"

#include <algorithm>

namespace fetchwell {

namespace {
bool isWord(char c) { return platform::isLetter(c) || platform::isDigit(c) || c == '_'; }

class Reader {
public:
    explicit Reader(std::string_view text) : rest(text) {}
    std::string_view rest;

    template <class F> std::string_view run(F&& belongs) const { // Returns the longest prefix whose characters match.
        return {rest.begin(), std::ranges::find_if_not(rest, belongs)};
    }
    // A count past the end, including npos from a failed find, takes everything that is left.
    std::string_view take(size_t count) {
        const std::string_view taken = rest.substr(0, count);
        rest.remove_prefix(taken.size());
        return taken;
    }
    bool skip(std::string_view text) {
        if (!rest.starts_with(text)) return false;
        rest.remove_prefix(text.size());
        return true;
    }
    // Consumes a word and the given delimiter after it.
    std::string_view wordBefore(std::string_view text) {
        Reader next(rest);
        const std::string_view word = next.take(run(isWord).size());
        if (word.empty() || !next.skip(text)) return {};
        rest = next.rest;
        return word;
    }
    // Consumes a dotted host name. A leading folder such as "1.5" also matches.
    std::string_view host() {
        const std::string_view names = run([](char c) { return isWord(c) || c == '.'; });
        // Looks for the last dot with a character other than a dot on both sides, then ends the
        // name before any further dot. "a.b." gives "a.b", while ".." and "boat" give nothing and
        // stay unread.
        for (size_t dot = names.size(); dot-- > 1;) {
            const bool between =
                names[dot] == '.' && names[dot - 1] != '.' && dot + 1 < names.size() && names[dot + 1] != '.';
            if (between) return take(std::min(names.find('.', dot + 1), names.size()));
        }
        return {};
    }
};
} // namespace

URLParser::URLParser(std::string_view url) {
    if (url.empty() || url.size() > maxLength) return;

    Reader reader(url);
    protocol = reader.wordBefore("://");
    // Both words must be present, or neither counts. In "localhost:80/" the first word looks like
    // a login, but no "@" follows "80", so both are cleared and the reader stays where it was.
    if (Reader account = reader; true) {
        login = account.wordBefore(":");
        password = account.wordBefore("@");
        if (login.empty() || password.empty()) login = password = "";
        else reader = account;
    }
    host = reader.host();
    if (Reader number = reader; number.skip(":") && !number.run(platform::isDigit).empty()) {
        port = platform::toInt(platform::toNumber(number.take(number.run(platform::isDigit).size())));
        reader = number;
    }
    // Without a slash, npos + 1 wraps to 0 and no folders are taken.
    const std::string_view folders = reader.take(reader.rest.rfind('/') + 1);
    const std::string_view file = reader.take(reader.rest.find('?'));
    path = std::string(folders) + std::string(file);
    if (reader.skip("?")) {
        const auto form = platform::readForm(reader.take(std::min(reader.rest.find('#'), reader.rest.size())));
        if (form) urlVariables = *form;
    }
    if (reader.skip("#")) anchor = reader.run(isWord);

    if (protocol.empty() && url.find('/') == url.npos) { // a bare file name
        // host() has already taken a name such as "boat.swf", so it is moved back to the path
        // here.
        path = fileName = host.empty() ? std::string(url) : host;
        host.clear();
    }
    if (path.empty()) return;
    if (path[0] != '/') path.insert(0, "/");
    if (fileName.empty()) fileName = file;
    if (const size_t dot = fileName.rfind('.'); dot != fileName.npos) fileExtension = fileName.substr(dot + 1);
    // "/assets/boat" has no extension, protocol or closing slash, so it stays invalid.
    isValid = !fileExtension.empty() || !protocol.empty() || path.ends_with('/');
}

} // namespace fetchwell
