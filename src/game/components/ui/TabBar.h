#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// Marks the entity whose children are a row of tabs.
class TabBar : public Component {
public:
    bool inTransition = false; // A switch between two tabs is running.
};

} // namespace game
