/*
 * Stores found words under keys made from their clips' names, so that build can mark them as found
 * and grey them out when the search is opened again.
 */
#include "game/scenes/tropical/myFamilyVaults/FamilyWords.h"

#include "engine/ShellApi.h"
#include "engine/util/ColorUtil.h"
#include "game/systems/drawSystem/Draw.h"

namespace game::tropical {

static std::string foundWord(const WordSearchWord& word) { return "found_word_" + word.clip.name(); }

void FamilyWords::build() {
    WordSearch::build();
    for (WordSearchWord& word : words) {
        if (!stored(foundWord(word))) continue;
        word.found = true;
        word.clip.art()->setFilters({ColorUtil::grayScaleMatrixFilter(0.33)});
    }
    shellApi->inputEntity->get<Draw>()->penUp.add(this, &FamilyWords::keepFoundWords);
}

void FamilyWords::keepFoundWords() {
    // Once the search is complete, single words needn't be kept any more.
    if (complete) return;
    for (const WordSearchWord& word : words)
        if (word.found && !stored(foundWord(word))) store(foundWord(word));
}

} // namespace game::tropical
