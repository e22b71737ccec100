#pragma once
#include "game/scene/template/PlatformerGameScene.h"

namespace game::examples {

// Shows characters that play the animation sequences of their records in "npcs.xml".
// Watch them, and tap one to see the sequence go on afterwards.
class AnimationSequencing : public PlatformerGameScene {};

} // namespace game::examples
