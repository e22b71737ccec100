#pragma once
// Opens the layers below.

#include "game/names.h"

namespace app {
using namespace game;
}
