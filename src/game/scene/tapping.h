#pragma once
#include "game/scene/Thing.h"

#include <optional>

namespace game {

// Lets a thing take taps and show a tooltip, or stops both. Its listeners stay. The offset moves the tooltip off art
// that the player must see.
void setTappable(const Thing& thing, bool tappable = true, std::optional<Point> toolTipOffset = {});

// Says whether a tap walks the player up to a character. If not, only its `onClick` listeners hear the tap.
void setApproachable(const Thing& thing, bool approachable);

// Does what a tap on the thing does: the player walks up to it, and a character then speaks.
void approach(const Thing& thing);

} // namespace game
