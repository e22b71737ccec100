#pragma once
// The six learning games, by the word that stands for each in the name of a lesson.
//
//     addChildGroup(createActivity("L2S1_quizgame_BG", overlayContainer));

#include "game/activity/Activity.h"

namespace game {

// Returns the first kind of game that the name contains, such as "quizgame", or an empty string.
std::string_view activityType(std::string_view name);

// Creates the game that plays this lesson. Returns null if the name contains no kind.
Ref<Activity> createActivity(std::string_view lesson, Container* container = nullptr);

// Lets item cards open the games by class name.
void registerActivities();

} // namespace game
