#pragma once

#include "game/scene/Thing.h"

#include <optional>

namespace game::family {

// Returns what completes when the inventory has closed, or nothing if it is not open. A card's "use" event arrives
// while the inventory still covers the scene, so a scene waits for this before it shows the hand-over.
std::optional<Done> inventoryCloses(const Group& scene);

} // namespace game::family
