#pragma once
// The rules of Speed Junkie.

#include "game/activity/lessons.h"

namespace game {

// Returns the pictures that the next boosts carry: the wanted one and three decoys, or as many as the lesson has.
inline std::vector<PictionaryData> chooseBoosts(std::vector<PictionaryData> availableWords,
                                                const PictionaryData& wanted) {
    constexpr size_t decoys = 3;
    std::erase_if(availableWords, [&](const PictionaryData& pair) { return pair.text == wanted.text; });
    while (availableWords.size() > decoys) takeRandom(availableWords);
    availableWords.push_back(wanted);
    return availableWords;
}

// Returns the lane that a tap leads to, which is one step nearer to the tapped one.
inline int laneTowards(int current, int tapped) { return current + (tapped > current) - (tapped < current); }

} // namespace game
