#pragma once
#include "game/data/motion/SpringData.h"

namespace platform {
class Xml;
}

namespace game::SpringParser {

// Reads one spring from each child of the root element. It never fails: missing values keep their defaults.
[[nodiscard]] SpringSet parseSet(const Xml& root);

} // namespace game::SpringParser
