#pragma once
#include "game/scene/Scene.h"

namespace game::space {

// Returns on which side of that place, so far from it, somebody hides fewer people: 1 for the right, or -1. He goes to
// the usual side unless it is crowded or outside the scene.
double freerSide(const Scene& scene, Point place, double distance, double usual);

} // namespace game::space
