// What the future island's detector and its control panel ask.

#include "check-content/checks.h"

namespace check {
namespace {

// Two question files share one rule and one further check. The rule describes a single question
// and its answers, while examineQuestions counts the answers, and the right ones among them.
const Rule question{"question", nothing, {must("@text"), must("answer", nothing, {{"@right", flag}})}};

void examineQuestions(const Place& root) {
    // The search goes to any depth, because the monitor's questions lie inside an npc and the
    // control panel's directly below the root.
    for (const pugi::xpath_node& found : root.element.select_nodes(".//question")) {
        const pugi::xml_node element = found.node();
        const size_t answers = element.select_nodes("answer").size();
        // Three answers of which none is marked give 3 and 0, and are reported.
        const size_t right = element.select_nodes("answer[@right='true']").size();
        if (answers != 3 || right != 1)
            Place{root.content, root.file, element}.fault(
                fmt::format("a question needs three answers and one right one, but has {} and {}", answers, right));
    }
}

const Format monitor{
    "data/scenes/future/shared/popups/thdMonitor.xml", {{"npc", nothing, {must("@id"), question}}}, examineQuestions};
const Format controlPanel{"data/scenes/future/space/controlPanel/questions.xml", {question}, examineQuestions};

} // namespace
} // namespace check
