#pragma once
// The questions of a device in a scene, in the order of their file:
//
//     <question text="What does she do now?"><answer>Cook</answer><answer right="true">Film lions</answer>…</question>
//
//     const std::vector<QuestionData> questions = QuestionsData(getData("questions.xml")).questions;

#include "game/activity/QuestionData.h"
#include "game/gameNamespace.h"
#include "platform/data/Xml.h"

namespace game {

struct QuestionsData {
    explicit QuestionsData(const Xml& element = {}, std::string_view title = "text") { parse(element, title); }
    // Appends the questions directly inside the element. `title` is the attribute that holds their text.
    void parse(const Xml& element, std::string_view title = "text");

    std::vector<QuestionData> questions;
};

} // namespace game
