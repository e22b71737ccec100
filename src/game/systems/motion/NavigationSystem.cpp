/*
 * Walks an entity along the waypoints of its path. An activation request is consumed once and
 * hands the first waypoint to the MotionTarget; later updates wait for targetReached before goTo
 * hands over the next. After the last waypoint the path either starts again or is cleared, with
 * the index back at -1.
 */
#include "game/systems/motion/NavigationSystem.h"

#include "engine/components/Display.h"

namespace game {

void NavigationSystem::updateNode(NavigationNode& node, double) {
    Navigation& navigation = *node.navigation;
    MotionTarget& target = *node.motionTarget;
    // The exchange comes first, so a request made while the path is empty is dropped and does not
    // wait for one.
    if (std::exchange(navigation.activate, false) && !navigation.path().empty()) {
        navigation.active = true;
        // An index of 0 or more keeps its place on the path.
        if (navigation.index < 0) goTo(node, 0);
        target.minTargetDelta = navigation.minTargetDelta;
        target.checkReached = true;
        node.motionControl->forceTarget = true;
        // A locked control misses the release.
        if (node.motionControl->lockInput) node.motionControl->inputActive = false;
    }
    if (!navigation.active || !target.targetReached) return;

    // With three waypoints, index 2 gives 3 >= 3. The cast keeps the comparison signed, and an
    // empty path counts as finished.
    const bool last = navigation.index + 1 >= static_cast<int>(navigation.path().size());
    if (!last) return goTo(node, navigation.index + 1);
    if (navigation.loop && !navigation.path().empty()) return goTo(node, 0);
    // One past the last index turns every dot green. This has to happen before the path is
    // cleared.
    if (debug_) mark(node, navigation.index + 1);
    navigation.active = false;
    navigation.index = -1;
    navigation.setPath({});
    target.hasNextTarget = false;
}

// The index must lie within the path; it is not checked here.
void NavigationSystem::goTo(NavigationNode& node, int index) const {
    Navigation& navigation = *node.navigation;
    navigation.index = index;
    node.motionTarget->setTarget(navigation.path()[static_cast<size_t>(index)]);
    node.motionTarget->hasNextTarget = true;
    if (debug_) mark(node, index);
}

// Draws a dot for each waypoint; those already reached are green.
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
