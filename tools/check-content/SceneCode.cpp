#include "check-content/SceneCode.h"

#include <algorithm>
#include <regex>

namespace check {

namespace {

bool isWordMark(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }

// Reads tokens, without comments. Only what the scenes' code uses is known: no raw strings, no line continuations.
class Reader {
public:
    explicit Reader(const std::string& code, size_t position = 0) : code_(code), position_(position) {}

    size_t position() const { return position_; }
    bool atEnd() { return skipBlanks(), position_ >= code_.size(); }

    bool take(char mark) {
        if (atEnd() || code_[position_] != mark) return false;
        ++position_;
        return true;
    }
    char peek() { return atEnd() ? '\0' : code_[position_]; }

    // Returns an identifier, without the classes that qualify it, or "".
    std::string word() {
        skipBlanks();
        std::string word;
        do {
            const size_t begin = position_;
            while (position_ < code_.size() && isWordMark(code_[position_])) ++position_;
            word = code_.substr(begin, position_ - begin);
        } while (!word.empty() && code_.compare(position_, 2, "::") == 0 && (position_ += 2));
        return word;
    }

    std::string text() { // The opening quote has been read.
        std::string text;
        while (position_ < code_.size() && code_[position_] != '"') {
            if (code_[position_] == '\\') ++position_;
            text += code_[position_++];
        }
        ++position_;
        return text;
    }

    void skip() { ++position_; }

private:
    void skipBlanks() {
        while (position_ < code_.size()) {
            if (std::isspace(static_cast<unsigned char>(code_[position_]))) ++position_;
            else if (code_.compare(position_, 2, "//") == 0)
                position_ = std::min(code_.find('\n', position_), code_.size());
            else break;
        }
    }

    const std::string& code_;
    size_t position_;
};

// Returns an argument that is one written name or constant, or "".
std::string argument(Reader& reader, const Constants& constants) {
    std::string name;
    if (reader.take('"')) {
        name = reader.text();
    } else if (const auto constant = constants.find(reader.word()); constant != constants.end()) {
        name = constant->second;
    }
    return std::string_view(",)}").find(reader.peek()) != std::string_view::npos ? name : "";
}

// Returns the ids of the characters that the code keeps in variables: const Character rita = character("rita");
Constants heldCharacters(const std::string& code) {
    static const std::regex held(R"re((\w+) = character\("([^"]+)"\)[;,])re");
    Constants characters;
    for (std::sregex_iterator found(code.begin(), code.end(), held), end; found != end; ++found)
        characters[(*found)[1]] = (*found)[2];
    return characters;
}

// Returns whose method is called at that place, if it is a character that the code has looked up.
std::string speakerBefore(const std::string& code, size_t call, const Constants& characters) {
    if (call == 0 || code[call - 1] != '.') return "";
    const size_t end = call - 1;
    if (end > 0 && code[end - 1] == ')') {
        static constexpr std::string_view lookup = "character(\"";
        const size_t begin = code.rfind(lookup, end);
        const std::string id =
            begin == code.npos ? "" : code.substr(begin + lookup.size(), end - begin - lookup.size());
        return id.ends_with("\")") && std::ranges::count(id, '"') == 1 ? id.substr(0, id.size() - 2) : "";
    }
    size_t begin = end;
    while (begin > 0 && isWordMark(code[begin - 1])) --begin;
    const auto held = characters.find(code.substr(begin, end - begin));
    return held == characters.end() ? "" : held->second;
}

} // namespace

void readConstants(const std::string& code, Constants& constants) {
    static const std::regex constant(R"re((\w+)(?:\[\])?\s*=\s*"([^"]*)"\s*[,;])re");
    for (std::sregex_iterator found(code.begin(), code.end(), constant), end; found != end; ++found)
        constants[(*found)[1]] = (*found)[2];
}

std::vector<NamedCall> namedCalls(const std::string& code, const Constants& constants) {
    const Constants characters = heldCharacters(code);
    std::vector<NamedCall> calls;
    int line = 1;
    size_t counted = 0;
    for (Reader reader(code); !reader.atEnd();) {
        if (reader.take('"')) {
            reader.text();
            continue;
        }
        const size_t begin = reader.position();
        NamedCall call{.word = reader.word()};
        if (call.word.empty()) {
            reader.skip();
            continue;
        }
        if (!reader.take('(') || (begin > 1 && code.compare(begin - 2, 2, "->") == 0)) continue;
        Reader arguments = reader; // Calls may be nested, so the arguments are read again.
        arguments.take('{');       // addSpeaker({"rita", …})
        call.name = argument(arguments, constants);
        if (call.name.empty()) continue;
        if (arguments.take(',')) call.second = argument(arguments, constants);
        call.member = begin > 0 && code[begin - 1] == '.';
        call.speaker = speakerBefore(code, begin, characters);
        line += static_cast<int>(std::count(code.begin() + static_cast<ptrdiff_t>(counted),
                                            code.begin() + static_cast<ptrdiff_t>(begin), '\n'));
        counted = begin;
        call.line = line;
        calls.push_back(std::move(call));
    }
    return calls;
}

std::vector<std::pair<std::string, int>> optionValues(const std::string& code, const std::string& option,
                                                      const Constants& constants) {
    const std::string start = "." + option + " = ";
    std::vector<std::pair<std::string, int>> values;
    for (size_t at = code.find(start); at != code.npos; at = code.find(start, at + 1)) {
        Reader reader(code, at + start.size());
        const auto line = 1 + std::count(code.begin(), code.begin() + static_cast<ptrdiff_t>(at), '\n');
        if (std::string value = argument(reader, constants); !value.empty())
            values.emplace_back(std::move(value), static_cast<int>(line));
    }
    return values;
}

} // namespace check
