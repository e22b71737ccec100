#pragma once
// A grid of letters, in which the player draws a line over each hidden word, forwards or backwards:
//
//     const auto search = open<WordSearch>("scenes/tropical/myFamilyVaults/wordSearch");
//     await(search->removed);
//     if (search->complete) butler.say("pass");
//
// Each child of the art's "content" that begins with "w" belongs to a word. "sw1" and "ew1" lie over the first and the
// last letter of "w1". A word that is found stays so when the player leaves: it stores "found_word_w1". Each island has
// room for one search.

#include "game/ui/popup/RoredorPopup.h"

namespace game {

class Draw;

struct WordSearchWord {
    Thing clip;
    Rectangle start, end; // Its first and its last letter, in the content's coordinates.
    bool found = false;
};

class WordSearch : public RoredorPopup {
public:
    enum class FoundWord : bool { TurnsGray, Appears }; // What happens to the clip of a word.

    explicit WordSearch(std::string art = "", FoundWord foundWord = FoundWord::TurnsGray)
        : RoredorPopup(std::move(art)), foundWord_(foundWord) {}
    void destroy() override;

    std::vector<WordSearchWord> words;

protected:
    void build() override;

private:
    void readWords();
    void strike(const WordSearchWord& word, const Draw& marker);
    void checkWords();
    void find(WordSearchWord& word);
    void showFound(WordSearchWord& word);

    FoundWord foundWord_;
};

} // namespace game
