#pragma once
#include "game/scene/template/PlatformerGameScene.h"

namespace game::examples {

// Shows a pool that is made of art and "hits.xml" alone.
// Jump in, float, dive and jump out again.
class WaterExample : public PlatformerGameScene {};

} // namespace game::examples
