#pragma once
// The questions of the island's devices, in the order of their file:
//
//     <question text="What does she do now?"><answer>Cook</answer><answer right="true">Film lions</answer>…</question>
//
//     const std::vector<QuestionData> questions = QuestionsData(getData("questions.xml")).questions;

#include "game/activity/QuestionData.h"
#include "game/gameNamespace.h"
#include "platform/data/Xml.h"

namespace game::future {

struct QuestionsData {
    explicit QuestionsData(const Xml& element = {}) { parse(element); }
    void parse(const Xml& element); // Appends the questions directly inside the element.

    std::vector<QuestionData> questions;
};

} // namespace game::future
