/*
 * Turns the XML of a lesson set into pairs and questions, and works out which lesson a card stands
 * for on an island. The readers keep the order of the file, except that surplus questions are
 * dropped at random and an unmarked right answer is moved. Numbers go through lessonNumber(), so
 * that bad text ends up as the caller's fallback.
 */
#include "game/activity/lessons.h"

#include <algorithm>
#include <cmath>

namespace game {

namespace {

// The islands in the order of their levels. Everywhere else the level is 0.
constexpr std::string_view ISLANDS[] = {"family", "tropical", "space", "film", "ice", "future"};

std::string pictureOf(const Xml& item) {
    const std::string img = item.attribute("img");
    return img.empty() ? "" : ACTIVITY_PREFIX + img;
}

QuestionData readQuestion(const Xml& element) {
    QuestionData question{{element.attribute("value"), pictureOf(element)}};
    std::vector<std::string>& answers = question.answers;
    for (const Xml& answer : element.children("answer")) {
        // The index is taken before the answer is added. If several answers are marked, the last
        // of them counts.
        if (!answer.attribute("right").empty()) question.answer = static_cast<int>(answers.size());
        answers.push_back(answer.attribute("value"));
    }
    if (question.answer < 0 && !answers.empty()) {
        question.answer = ArrayUtils::randomIndex(answers.size());
        // Moves the first answer to the drawn index and the ones before it up by one: with A, B, C
        // and index 2, the list becomes B, C, A.
        std::rotate(answers.begin(), answers.begin() + 1, answers.begin() + question.answer + 1);
    }
    return question;
}

} // namespace

double lessonNumber(const Xml& set, std::string_view attribute, double fallback) {
    const std::string text = set.attribute(attribute);
    const double number = text.empty() ? notGiven : toNumber(text);
    return std::isfinite(number) ? number : fallback;
}

std::vector<PictionaryData> readPairs(const Xml& set) {
    std::vector<PictionaryData> pairs;
    for (const Xml& pair : set.children("pair")) pairs.push_back({pair.attribute("text"), pictureOf(pair)});
    return pairs;
}

std::vector<QuestionData> readQuestions(const Xml& set) {
    std::vector<QuestionData> questions;
    // A question without answers is left out, as there would be nothing to choose from.
    for (const Xml& element : set.children("question"))
        if (element.child("answer")) questions.push_back(readQuestion(element));
    // A limit of 0 or less leaves no questions at all.
    const double maxQuestions = lessonNumber(set, "maxNumberOfQuestions");
    while (!questions.empty() && static_cast<double>(questions.size()) > maxQuestions) takeRandom(questions);
    return questions;
}

std::string cardLesson(std::string_view cardFile, std::string_view island) {
    constexpr size_t levelLength = 2, extensionLength = 4;
    if (cardFile.size() < levelLength + extensionLength) return "";
    const auto found = std::ranges::find(ISLANDS, island);
    const auto level = found == std::end(ISLANDS) ? 0 : found - std::begin(ISLANDS) + 1;
    // Cuts off the level in front and the file extension behind, but keeps the underscore. On
    // "ice", the fifth island, "l1_joystick_quizgame.xml" gives "l5_joystick_quizgame".
    const std::string_view name = cardFile.substr(levelLength, cardFile.size() - levelLength - extensionLength);
    return 'l' + std::to_string(level) + std::string(name);
}

} // namespace game
