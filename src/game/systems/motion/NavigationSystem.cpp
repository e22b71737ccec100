#include "game/systems/motion/NavigationSystem.h"

#include "engine/components/Display.h"

namespace game {

void NavigationSystem::updateNode(NavigationNode& node, double) {
    Navigation& way = *node.navigation;
    MotionTarget& target = *node.motionTarget;
    if (std::exchange(way.activate, false) && !way.path().empty()) {
        way.active = true;
        if (way.index < 0) goTo(node, 0);
        target.minTargetDelta = way.minTargetDelta;
        target.checkReached = true;
        node.motionControl->forceTarget = true;
        if (node.motionControl->lockInput) node.motionControl->inputActive = false; // it won't hear of the release
    }
    if (!way.active || !target.targetReached) return;

    const bool last = way.index + 1 >= static_cast<int>(way.path().size());
    if (!last) return goTo(node, way.index + 1);
    if (way.loop && !way.path().empty()) return goTo(node, 0);
    if (debug_) mark(node, way.index + 1);
    way.active = false;
    way.index = -1;
    way.setPath({});
    target.hasNextTarget = false;
}

void NavigationSystem::goTo(NavigationNode& node, int index) const {
    Navigation& way = *node.navigation;
    way.index = index;
    node.motionTarget->setTarget(way.path()[static_cast<size_t>(index)]);
    node.motionTarget->hasNextTarget = true;
    if (debug_) mark(node, index);
}

// A dot for each point; those already reached are green.
void NavigationSystem::mark(NavigationNode& node, int next) {
    const Ref<Display> display = node.entity->get<Display>();
    Ref<Container>& marks = node.navigation->marks;
    if (!marks) marks = make<Container>();
    if (display && display->container) display->container->add(marks.get());
    marks->drawing().clear();
    const std::vector<Point>& path = node.navigation->path();
    for (size_t i = 0; i < path.size(); ++i)
        marks->drawing()
            .beginFill(static_cast<int>(i) < next ? 0x23EB23 : 0xFFFB08)
            .circle(path[i].x, path[i].y, 8)
            .endFill();
}

void NavigationSystem::setDebug(bool debug) {
    debug_ = debug;
    if (debug || !nodeList) return;
    for (NavigationNode& node : nodeList) node.navigation->destroy();
}

} // namespace game
