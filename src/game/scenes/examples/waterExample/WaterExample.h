#pragma once
#include "game/scene/template/PlatformerGameScene.h"

namespace game::examples {

// Shows two pools that are made of art and "hits.xml" alone.
// The first is dense enough to float on; in the second one dives.
class WaterExample : public PlatformerGameScene {};

} // namespace game::examples
