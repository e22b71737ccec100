/*
 * Declares the wrapping system and its node. All three components are required slots, so the
 * update can dereference them unchecked; it runs at preRender priority.
 */
#pragma once
#include "engine/ShellApi.h"
#include "engine/components/CameraLayer.h"
#include "vessa/GameSystem.h"

namespace engine {

struct SpatialWrapNode : Node {
    Slot<SpatialWrap> spatialWrap;
    Slot<Spatial> spatial;
    Slot<SpatialOffset> spatialOffset;
};

class SpatialWrapSystem : public GameSystem<SpatialWrapNode>, public NeedsShellApi {
public:
    SpatialWrapSystem() : GameSystem(SystemPriorities::preRender) {}

private:
    void updateNode(SpatialWrapNode&, double time) override;
};

} // namespace engine
