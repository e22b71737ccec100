/*
 * Declares the system that moves a part's display object to the index its PartLayer asks for,
 * given either as a number or relative to another part of the rig.
 */
#pragma once
#include "engine/components/Display.h"
#include "game/components/rig/PartLayer.h"
#include "game/components/rig/Rig.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct PartLayerNode : Node {
    Slot<PartLayer> partLayer;
    Slot<Rig> rig;
    Slot<Display> display;
};

// Restacks the parts whose PartLayer has changed.
class PartLayerSystem : public ListIteratingSystem<PartLayerNode> {
public:
    PartLayerSystem() : ListIteratingSystem(SystemPriorities::preRender) {}

private:
    void updateNode(PartLayerNode&, double time) override;
};

} // namespace game
