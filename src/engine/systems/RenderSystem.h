/*
 * Declares the system that brings entity state to the screen, together with the node it iterates
 * over. The Spatial and Display slots are required for a match, while the offset, addition and
 * sleep parts may be absent, so code reading those has to check first.
 */
#pragma once
#include "engine/components/Display.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "vessa/Engine.h"
#include "vessa/GameSystem.h"

namespace engine {

struct RenderNode : Node {
    Slot<Spatial> spatial;
    Slot<Display> display;
    Maybe<SpatialOffset> spatialOffset;
    Maybe<SpatialAddition> spatialAddition;
    Maybe<Sleep> sleep;
};

// Copies each entity's Spatial and Display values to its display object.
class RenderSystem : public ListIteratingSystem<RenderNode> {
public:
    RenderSystem() : ListIteratingSystem(SystemPriorities::render) {}

private:
    void nodeAdded(RenderNode&) override;
    void nodeRemoved(RenderNode&) override;
    void updateNode(RenderNode&, double time) override;
};

} // namespace engine
