#pragma once
#include "engine/components/Motion.h"
#include "game/components/ui/Ratio.h"
#include "platform/base/random.h"
#include "vessa/GameSystem.h"

namespace game {

// Shows the speed of a Motion in the entity's Ratio.
class Speedometer : public Component {
public:
    Speedometer(Ref<Motion> motion, double maxSpeed, double flux = 0)
        : motion(std::move(motion)), maxSpeed(maxSpeed), flux(flux) {}
    Ref<Motion> motion;
    double maxSpeed; // The speed of a full gauge.
    double flux;     // The size of the needle's random flicker.
};

struct SpeedometerNode : Node {
    Slot<Speedometer> speedometer;
    Slot<Ratio> ratio;
};

class SpeedometerSystem : public GameSystem<SpeedometerNode> {
    void updateNode(SpeedometerNode& node, double) override {
        const Speedometer& gauge = *node.speedometer;
        node.ratio->setDecimal(gauge.motion->velocity.length() / gauge.maxSpeed + randomUnit() * gauge.flux);
    }
};

} // namespace game
