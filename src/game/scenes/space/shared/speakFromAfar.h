#pragma once
#include "game/scene/Character.h"

namespace game::space {

// For people who sit where nobody can walk: a tap makes them speak at once.
void speakFromAfar(const Character& speaker);

} // namespace game::space
