/*
 * Turns question elements into QuestionData, added after those already in the list.
 */
#include "game/activity/QuestionsData.h"

namespace game {

void QuestionsData::parse(const Xml& element, std::string_view title) {
    for (const Xml& item : element.children("question")) {
        QuestionData& question = questions.emplace_back(QuestionData{{item.attribute(title)}});
        for (const Xml& answer : item.children("answer")) {
            // The size before the push is the index this answer will get. If several are marked
            // right, the last one counts; if none is, `answer` stays -1.
            if (answer.attribute("right") == "true") question.answer = static_cast<int>(question.answers.size());
            question.answers.push_back(answer.text());
        }
    }
}

} // namespace game
