#pragma once
#include <string>
#include <vector>

namespace game {

// The rules of one word of Spell Drop: which sponges are empty, and which letters fall.
class SpongeWord {
public:
    explicit SpongeWord(std::string word = "");

    const std::string& word() const { return word_; }
    const std::vector<size_t>& slots() const { return slots_; } // The indices of the empty sponges.
    bool isComplete() const { return slots_.empty(); }
    char preview() const { return preview_; } // The letter that falls next.

    // Returns the previewed letter and chooses the next, which is another one as long as another is needed.
    char dropLetter();
    // Lets a letter land on the sponge at that index, and returns whether it has filled it.
    bool land(char letter, size_t index);

private:
    void choosePreview();

    std::string word_;
    std::vector<size_t> slots_;
    char preview_ = 0;
};

} // namespace game
