#pragma once
#include <algorithm>
#include <string>

namespace game {

// The rules of one word of Hungry Shark: which letters are found, and how far the wrong ones lead along the plank.
class PlankWord {
public:
    // `lives` is the number of wrong letters that the avatar survives.
    explicit PlankWord(std::string word = "", double lives = 1) : word_(std::move(word)), lives_(lives) {}

    const std::string& word() const { return word_; }
    int steps() const { return steps_; }

    // Returns whether the word has the letter. If not, that is one more step, even for a letter that was tried before.
    bool guess(char letter) {
        const bool isRight = word_.find(letter) != std::string::npos;
        if (isRight) found_ += letter;
        else ++steps_;
        return isRight;
    }
    bool isFound(char letter) const { return found_.find(letter) != std::string::npos; }
    bool isComplete() const { return word_.find_first_not_of(found_) == std::string::npos; }
    bool isLost() const { return steps_ > lives_; }
    // Returns the part of the plank that has been walked; 1 is its end.
    double progress() const { return steps_ / std::max(lives_, 0.75); }

private:
    std::string word_;
    std::string found_ = " -"; // There are no buttons for these.
    double lives_;
    int steps_ = 0;
};

} // namespace game
