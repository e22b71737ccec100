// The questions of the skatepark's ride.

#include "check-content/checks.h"

namespace check {
namespace {

// Right answers are counted for each question by itself, and only the exact text "true" counts.
// None and two are both reported, at the question concerned, so the fault leads to the entry to be
// changed.
void examineQuiz(const Place& quiz) {
    for (const pugi::xml_node& question : quiz.element)
        if (const size_t right = question.select_nodes("answer[@right='true']").size(); right != 1)
            Place{quiz.content, quiz.file, question}.fault(
                fmt::format("a question needs one right answer, but has {}", right));
}

const Format skateQuizzes{"data/scenes/film/skatepark/quiz/*/skateboard.xml",
                          {{"question", nothing, {must("@title"), must("answer", nothing, {{"@right", flag}})}}},
                          examineQuiz};

} // namespace
} // namespace check
