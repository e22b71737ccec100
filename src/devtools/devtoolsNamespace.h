#pragma once
#include "game/gameNamespace.h"

// The developer tools use the game and the layers below it without qualifiers.
namespace devtools {
using namespace game;
}
