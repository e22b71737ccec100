/*
 * Draws a wire as a single curve from an entity to its target. The wire's sprite joins the display
 * list once, when the node arrives. After that, each update compares both ends with the points
 * stored in the wire and redraws only on a difference.
 */
#include "game/systems/DynamicWireSystem.h"

namespace game {

void DynamicWireSystem::nodeAdded(DynamicWireNode& node) {
    const DisplayObject* object = node.display->displayObject;
    const Ref<Container> container = object && object->parent() ? object->parent() : node.display->container;
    if (container) container->addAt(node.wire->wireSprite, container->indexOf(object));
}

void DynamicWireSystem::updateNode(DynamicWireNode& node, double) {
    DynamicWire& wire = *node.wire;
    const TargetSpatial& target = *node.target;
    if (!wire.active || !target.target) return;
    const Point start = node.spatial->position();
    Point end = target.target->position();
    if (target.addition) end = end + Point{target.addition->x, target.addition->y};
    const double distance = (end - start).length();
    if ((start == wire.startPoint && end == wire.endPoint) || !std::isfinite(distance)) return;
    wire.startPoint = start, wire.endPoint = end;

    const double sag = std::max(0.0, wire.wireLength - distance) + wire.droop;
    // The curve's middle dips by only half of `sag`. A wire of length 100 with droop 10 over a
    // distance of 60 gets 40 + 10 = 50, so it hangs 25 below the straight line.
    const Point control = (start + end) * 0.5 + Point{0, sag};
    Drawing& pen = wire.wireSprite->drawing().clear();
    const auto stroke = [&](double thickness, Color color) {
        pen.lineStyle(thickness, color).moveTo(start.x, start.y).curveTo(control.x, control.y, end.x, end.y);
    };
    if (wire.outlineColor != wire.wireColor && wire.outlineThickness > 0)
        stroke(wire.outlineThickness, wire.outlineColor);
    stroke(wire.wireThickness, wire.wireColor);
}

} // namespace game
