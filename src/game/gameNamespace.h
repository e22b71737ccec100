#pragma once
#include "engine/engineNamespace.h"

namespace fetchwell {}

// So does the game.
namespace game {
using namespace platform;
using namespace vessa;
using namespace app;
using namespace engine;
using namespace fetchwell;
} // namespace game
