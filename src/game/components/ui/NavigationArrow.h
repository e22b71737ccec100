#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// Marks the input entity while its art is the navigation arrow.
class NavigationArrow : public Component {};

} // namespace game
