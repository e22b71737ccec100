/*
 * Tracks which places of a word are still empty and which letter falls next; dropLetter() hands
 * out the preview and draws a new one, and land() closes a place.
 */
#include "game/activity/spelldrop/SpongeWord.h"

#include "platform/base/random.h"

#include <algorithm>

namespace game {

SpongeWord::SpongeWord(std::string word) : word_(std::move(word)) {
    for (size_t i = 0; i < word_.size(); ++i)
        if (word_[i] != ' ') slots_.push_back(i);
    choosePreview();
}

void SpongeWord::choosePreview() {
    if (slots_.empty()) return;
    // The draw is among places and not letters, so a letter that is missing twice is twice as
    // likely.
    const char drawn = word_[platform::oneOf(slots_)];
    const auto other = std::ranges::find_if(slots_, [&](size_t slot) { return word_[slot] != preview_; });
    // If 'a' is drawn again while a 'b' is missing too, 'b' is taken; if only 'a' is missing, it
    // repeats.
    preview_ = drawn == preview_ && other != slots_.end() ? word_[*other] : drawn;
}

char SpongeWord::dropLetter() {
    const char letter = preview_;
    choosePreview();
    return letter;
}

// A matching letter on a sponge that is already full erases nothing, and so returns false.
bool SpongeWord::land(char letter, size_t index) { return word_[index] == letter && std::erase(slots_, index) > 0; }

} // namespace game
