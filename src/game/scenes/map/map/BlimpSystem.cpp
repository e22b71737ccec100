/*
 * Measures how far the pointer lies ahead of the blimp, and from that starts a turn or sets the
 * tilt of the shape inside.
 */
#include "game/scenes/map/map/BlimpSystem.h"

#include "platform/display/Container.h"

namespace game::map {

void BlimpSystem::updateNode(BlimpNode& node, double) {
    const Blimp& blimp = *node.blimp;
    const double toPointer = node.display->displayObject->parent()->pointer().x - node.spatial->x;
    const double ahead = node.spatial->scaleX < 0 ? -toPointer : toPointer; // A positive scale faces right.

    // A turn that is already playing is not restarted.
    if (ahead < 0 && !blimp.timeline->playing()) blimp.timeline->gotoAndPlay(0);
    // A pointer 300 ahead gives a rotation of 6.
    if (node.target->forceTarget) blimp.spatial->rotation = std::abs(ahead) < 50 ? 0 : ahead * 0.02;
}

} // namespace game::map
