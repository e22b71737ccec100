/*
 * Turns question elements into a list that keeps the right answer as an index.
 */
#include "game/scenes/future/shared/QuestionsData.h"

namespace game::future {

void QuestionsData::parse(const Xml& element) {
    for (const Xml& item : element.children("question")) {
        QuestionData& question = questions.emplace_back(QuestionData{{item.attribute("text")}});
        for (const Xml& answer : item.children("answer")) {
            // The size before the push is this answer's own index: 1 for the second.
            if (answer.attribute("right") == "true") question.answer = static_cast<int>(question.answers.size());
            question.answers.push_back(answer.text());
        }
    }
}

} // namespace game::future
