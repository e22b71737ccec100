#pragma once
#include "engine/components/Display.h"
#include "game/gameNamespace.h"
#include "platform/paint/color.h"
#include "vessa/GameSystem.h"

#include <optional>

namespace game {

// Leaves fading copies of an entity behind it.
class MotionBlur : public Component {
public:
    double lifeTime = 1; // The seconds in which a copy fades.
    double rate = 0.1;   // The seconds between two copies.
    double quality = 1;  // The copies' pixels per unit.
    std::optional<Color> color;
    double time = 0; // Since the last copy.
};

struct MotionBlurNode : Node {
    Slot<MotionBlur> blur;
    Slot<Display> display;
};

class MotionBlurSystem : public GameSystem<MotionBlurNode> {
public:
    MotionBlurSystem() : GameSystem(SystemPriorities::postRender) {}

private:
    void updateNode(MotionBlurNode&, double time) override;
};

} // namespace game
