#pragma once
#include "game/activity/PictionaryData.h"

#include <vector>

namespace game {

// A multiple-choice question. Its `text` is the question, and its picture is optional.
struct QuestionData : PictionaryData {
    std::vector<std::string> answers = {}; // In the order in which they are shown.
    int answer = -1;                       // The index of the right one.

    bool isCorrectAnswer(int index) const { return index == answer; }
};

} // namespace game
