#pragma once
#include "game/scenes/future/FutureScene.h"

namespace game::future {

// The garden before the arts centre. One walks into a trumpet to get inside.
class ArtsExt : public FutureScene {};

} // namespace game::future
