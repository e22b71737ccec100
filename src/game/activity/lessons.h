#pragma once
// Reads the <set> of a lesson file, and draws from its items:
//
//     <set roundTimer="60" numberToPass="4"><pair text="dog" img="pics/dog.swf"/>…</set>
//     <set questionTimer="20"><question value="What says moo?"><answer value="A cow" right="1"/>…</question></set>

#include "engine/util/ArrayUtils.h"
#include "game/activity/QuestionData.h"
#include "game/gameNamespace.h"
#include "platform/data/Xml.h"

#include <optional>

namespace game {

inline constexpr char ACTIVITY_PREFIX[] = "activity/";

// Returns an attribute of the set, or the fallback if it is absent, empty or not a number.
double lessonNumber(const Xml& set, std::string_view attribute, double fallback = notGiven);

std::vector<PictionaryData> readPairs(const Xml& set);

// Returns the questions to ask: a random choice if there are more than "maxNumberOfQuestions". Where no answer is
// marked as right, the first one is, and it is moved to a random position.
std::vector<QuestionData> readQuestions(const Xml& set);

// Returns the lesson that a game card plays on an island: "l1_joystick_quizgame.xml" is "l3_joystick_quizgame" in
// space.
std::string cardLesson(std::string_view cardFile, std::string_view island);

// Removes a random item from the list and returns it. An empty list yields nothing.
template <class Item> std::optional<Item> takeRandom(std::vector<Item>& list) {
    if (list.empty()) return {};
    const auto position = list.begin() + ArrayUtils::randomIndex(list.size());
    Item item = std::move(*position);
    list.erase(position);
    return item;
}

} // namespace game
