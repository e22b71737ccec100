#pragma once
#include "game/scene/template/PlatformerGameScene.h"

namespace game::examples {

// Shows characters that talk from "dialog.xml" alone: a line, a chain, a random set and a conversation.
// Tap each of them.
class BasicDialog : public PlatformerGameScene {};

} // namespace game::examples
