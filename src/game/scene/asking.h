#pragma once
// Questions that the player answers by doing something:
//
//     const Race answer = anyTapped(buttons);
//     await(askUntil(answer, character("lisa"), "q1"));
//     if (answer.winner() == right) …

#include "game/scene/Character.h"

namespace game {

// Lets somebody ask, and completes with the answer. Until then the sentence stands, and he says it again to whoever
// taps him, wherever the player is, and to whoever has done nothing for so many seconds. An action of the line happens
// once. Without a line he has just set a task with his current one: that is only repeated, and does not stand before
// what the player works at.
Done askUntil(const Done& answered, const Character& speaker, std::string_view line = "", double patience = 12);

// Keeps word balloons off what the player must see to answer, until they may cover it again.
void keepInSight(const Thing& thing);
void letBeCovered(const Thing& thing);

} // namespace game
