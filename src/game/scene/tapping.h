#pragma once
#include "game/scene/Thing.h"
#include "platform/base/Story.h"

namespace game {

class Character;

// Lets a thing take taps and show a tooltip, or stops both. Its listeners stay. Meanwhile a press on it counts for what
// lies behind it, so that a held finger still leads the player.
void setTappable(const Thing& thing, bool tappable = true);

// Likewise for the clips inside a clip of the hit layer, which start without taps.
void setTappableInside(const Thing& thing, bool tappable = true);

// Keeps the pointing hand off a thing that can be tapped: it must not lie on one of several answers, nor on what is
// done. A mouse's cursor still shows that the thing takes taps.
void removeHint(const Thing& thing);

// A lever is pulled as well as tapped: wherever the finger lifts then, the lever has been tapped.
void setPullable(const Thing& lever);

// Completes with the next tap on one of the things, and tells which. Answers to choose from lose their hints:
//
//     const Race answer = anyTapped(clips("lever", 1, 3));
//     await(answer);
//     if (answer.winner() == 1) openDoor();
//
// The second half of a double tap answers nothing, unless the same answer may well come twice, as on a keypad.
enum class DoubleTaps : bool { Ignored, Counted };
Race anyTapped(const std::vector<Thing>& things, DoubleTaps = DoubleTaps::Ignored);

// Lets somebody ask for such a tap. The sentence stands until the speaker's next line, by default it is his current
// one.
Done ask(const Character& speaker, std::string_view line = "");

// Says whether a tap walks the player up to a character. If not, only its `onClick` listeners hear the tap.
void setApproachable(const Thing& thing, bool approachable);

// Says how near the player must come to reach a thing, beside it and above or below. That is 100 each otherwise.
void setReach(const Thing& thing, Point distance);

// Lets somebody say nothing by himself any more when the player walks up to him: the story awaits `reached`, and
// chooses what he says, for it depends on what the player brings.
void speakAsTold(const Character& speaker);

// Lets somebody who is silent say his current line, as whoever is tapped does: in his turn.
void address(const Character& speaker);

// Lets a tap make somebody speak who sits where nobody can walk.
void speakFromAfar(const Character& speaker);

// Does what a tap on the thing does: the player walks up to it, and a character then speaks.
void approach(const Thing& thing);

} // namespace game
