#pragma once
// The stars that an island gives: eight silver ones and eight gold ones. Somebody's line awards one, in "dialog.xml":
//
//     <statement event="found_rob" triggerEvent="triggerEvent" triggerEventArgs="get_silver_star_2" …>…</statement>
//
// From that event on he has a star for the player. He offers it before anything that he would say since then.

#include <string>

namespace game {

class Character;
class DialogData;
class Scene;

bool awardsStar(const DialogData& line);
bool hasStar(const Character& person); // Whether he offers one that the player has not got yet.

// Stores the star and reports it to the learning records, once. The event "get_gold_star_2" does so, too, and shows it.
// A story calls this first where somebody gives thanks before the star shines: whoever leaves meanwhile has won it.
void winStar(Scene& scene, bool gold, int number);

// Makes everybody who has a star for the player offer it. With an event, only those do who have something new to say
// since then. Every island's scene does this by itself.
void offerStars(Scene& scene, const std::string& event = "");

} // namespace game
