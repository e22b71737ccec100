#pragma once
// How much of a long task is done. Each step stores an event with its number, so that whoever has broken off goes on
// with the next one:
//
//     for (int sandwich = stepsDone(*this, "made_sandwich"); sandwich < 4;) {
//         await(make(sandwich));
//         store("made_sandwich" + std::to_string(++sandwich));
//     }

#include <string>

namespace game {

class ScriptedGroup;

// Returns how many steps are stored, from "made_sandwich1" on.
int stepsDone(const ScriptedGroup& group, const std::string& event);

// Lets the task begin again, as after too many mistakes.
void forgetSteps(const ScriptedGroup& group, const std::string& event);

} // namespace game
