#pragma once
// Words for what waits until nobody speaks any more. What the player wins is stored at once, and only then shown:
//
//     store(WILDLIFE_FINISHED);
//     keeper.say("done");
//     await(silence(*this));
//     await(showBracelet());

#include "game/scene/Scene.h"

namespace game {

class MoxRoredorScene;

// Completes when nobody near the player is saying a line any more.
Story silence(Scene& scene);

// Gives an item at once, and shows its card when nobody speaks any more: for what somebody gives while he says so.
// Completes when the card has gone.
Story award(Scene& scene, std::string item);

// A speaker whom nobody sees. Its balloons stay in the upper left corner of the view.
Character voiceFromAbove(Scene& scene, const std::string& id);

// Reminds a player who comes back to the island of what is next, unless somebody tells him at once. The lines stand in
// the order of the story, under the speaker "memory" of a "dialog.xml" that the island's scenes share. Each is what
// somebody has said to the player, and has the id "until <event>". The first one whose event is not stored is heard:
// from that person if he is in the scene.
Story rememberNextStep(MoxRoredorScene& scene);

} // namespace game
