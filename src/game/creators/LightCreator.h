#pragma once
// Darkens a scene and lights entities in it. Lights may be added before or after the darkness.
//
//     LightCreator::setupLight(this, screenLayer, {.darkAlpha = 1});
//     LightCreator::addSimpleLight(player, {.radius = 250});

#include "game/gameNamespace.h"
#include "platform/data/numbers.h"
#include "platform/paint/color.h"
#include "vessa/Entity.h"

namespace platform {
class Container;
class DisplayObject;
} // namespace platform
namespace engine {
class Group;
}

namespace game::LightCreator {

struct OverlayOptions {
    double darkAlpha = 0.9;
    bool range = false; // Whether lights with a range may change the darkness.
    Color color = 0;
};
// Covers the viewport with darkness, as the rearmost child of a container that does not scroll. A group has only one
// such overlay; a second call does nothing.
void setupLight(Group* group, Container* container, const OverlayOptions& options = {});

struct LightOptions {
    double radius = 200;
    double darkAlpha = 0.9, lightAlpha = 0; // The opacity at the rim and at the centre.
    bool gradient = true;
    Color rimColor = 0, centerColor = 0;
    // With a range, the radius and both opacities are doubled, and the darkness grows from nothing at `rangeMin` to
    // full at `rangeMax`. The defaults are 0 and the far edge of the scene's camera limits.
    bool range = false;
    double rangeMax = notGiven, rangeMin = notGiven;
    bool horizontal = false;
};
void addLight(const Ref<Entity>& entity, LightOptions options = {});
// Like `addLight`, but the rim takes the overlay's colour and opacity, so that it blends in.
void addSimpleLight(const Ref<Entity>& entity, LightOptions options = {});

// Moves a layer of the scene in front of the darkness or veil, where its art adds its light to what lies below.
void shineThrough(const Ref<Entity>& lights, DisplayObject* veil);

} // namespace game::LightCreator
