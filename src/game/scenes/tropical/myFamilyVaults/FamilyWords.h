#pragma once
#include "game/ui/popup/WordSearch.h"

namespace game::tropical {

// The butler's word search. Words that were found stay so when the player breaks off.
class FamilyWords : public WordSearch {
public:
    FamilyWords() : WordSearch("scenes/tropical/myFamilyVaults/wordSearch") {}

private:
    void build() override;
    void keepFoundWords();
};

} // namespace game::tropical
