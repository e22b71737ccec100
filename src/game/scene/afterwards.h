#pragma once
// Words for what waits until nobody speaks any more. What the player wins is stored at once, and only then shown:
//
//     store(WILDLIFE_FINISHED);
//     keeper.say("done");
//     await(silence(*this));
//     await(showBracelet());

#include "game/scene/Scene.h"

namespace game {

// Completes when nobody near the player is saying a line any more.
Story silence(Scene& scene);
// Completes when that one is not.
Story silence(Scene& scene, Character speaker);

// Completes when that one closes his mouth, though his line can still be read. Whoever taps then does what he was told.
Story spoken(Scene& scene, Character speaker);

// Releases the controls while the camera still shows a speaker. A finger that rests leads the player at once, so then
// the view returns to him, too.
void letPlayerGo(const Scene& scene, ScopedLock& controls, ScopedLock& view);

// Gives an item at once, and shows its card when nobody speaks any more: for what somebody gives while he says so.
// Completes when the card has gone.
Story award(Scene& scene, std::string item);

// A speaker whom nobody sees, at a place of that layer: voiceOn(*this, overlayContainer, corner, "director")
Character voiceOn(ScriptedGroup& group, Container* layer, Point place, const std::string& id);
// Likewise in the scene. Its balloons stay in the upper left corner of the view.
Character voiceFromAbove(Scene& scene, const std::string& id);

} // namespace game
