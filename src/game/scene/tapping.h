#pragma once
#include "game/scene/Thing.h"

namespace game {

// Lets a thing take taps and show a tooltip, or stops both. Its listeners stay.
void setTappable(const Thing& thing, bool tappable = true);

} // namespace game
