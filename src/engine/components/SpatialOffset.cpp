/*
 * Describes the two offset components for use by name. Position, rotation and scale are described
 * once, on their base SpatialLayer, and each component adds its name and a constructor taking x, y
 * and rotation.
 */
#include "engine/components/SpatialOffset.h"

#include "platform/data/classes.h"

namespace engine {

void describe(ClassOf<SpatialLayer>& c) {
    c.field("x", &SpatialLayer::x).field("y", &SpatialLayer::y).field("rotation", &SpatialLayer::rotation);
    c.field("scaleX", &SpatialLayer::scaleX).field("scaleY", &SpatialLayer::scaleY);
}
void describe(ClassOf<SpatialOffset>& c) {
    c.named("engine.components.SpatialOffset").kind(Kind::Component).takes<double, double, double>();
}
void describe(ClassOf<SpatialAddition>& c) {
    c.named("engine.components.SpatialAddition").kind(Kind::Component).takes<double, double, double>();
}

} // namespace engine
