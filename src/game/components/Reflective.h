#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

#include <string>

namespace game {

// Makes an entity's bitmap a mirror, which shows the entities that have a Reflection of its type.
class Reflective : public Component {
public:
    enum Surface : int {
        SURFACE_BACK,  // A pane behind the scene, which does not mirror.
        SURFACE_DOWN,  // A floor, which mirrors at its top edge.
        SURFACE_UP,    // A ceiling, which mirrors at its bottom edge.
        SURFACE_LEFT,  // A wall on the left, which mirrors at its right edge.
        SURFACE_RIGHT, // A wall on the right, which mirrors at its left edge.
    };

    explicit Reflective(int surface = SURFACE_BACK, std::string type = "default", double offsetX = 10,
                        double offsetY = -10)
        : surface(surface), type(std::move(type)), offsetX(offsetX), offsetY(offsetY) {}

    int surface; // Data may give any number; an unknown kind shows nothing.
    std::string type;
    double offsetX, offsetY; // Shifts every reflection.
    double waitTime = 0.015; // The seconds between repaints.
    double elapsedTime = 0;
};

} // namespace game
