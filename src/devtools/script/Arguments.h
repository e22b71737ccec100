#pragma once
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace devtools {

// Ends a script. The message says why; the runner adds the line and takes a picture.
struct ScriptFailure : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The words of one script line, read from left to right. Double quotes group words, and "#" starts a comment. Reading
// a word that is missing or of the wrong type throws a ScriptFailure.
class Arguments {
public:
    explicit Arguments(std::string_view line);

    bool empty() const { return next_ == words_.size(); }
    bool nextIsNumber() const;
    bool nextIsQuoted() const { return !empty() && words_[next_].quoted; }

    std::string word();
    double number();
    double numberOr(double fallback) { return nextIsNumber() ? number() : fallback; }
    bool accept(std::string_view keyword); // Skips the next word if it is this keyword.
    std::string rest();                    // Returns the remaining words, joined by spaces.
    // Removes "KEYWORD NUMBER" from the end of the line and returns the number, or else the fallback.
    double takeTrailing(std::string_view keyword, double fallback);
    void expectEnd() const;

private:
    struct Word {
        std::string text;
        bool quoted;
    };
    std::vector<Word> words_;
    size_t next_ = 0;
};

} // namespace devtools
