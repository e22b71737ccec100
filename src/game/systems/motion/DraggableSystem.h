/*
 * Declares the system that drags entities by the pointer. Presses and releases arrive as signals
 * of the Interaction, while the Spatial is moved in the fixed motion step, so the Draggable holds
 * the state between the two.
 */
#pragma once
#include "engine/components/Display.h"
#include "engine/components/Interaction.h"
#include "engine/components/Spatial.h"
#include "game/components/motion/Draggable.h"
#include "vessa/GameSystem.h"

namespace game {

struct DraggableNode : Node {
    Slot<Draggable> draggable;
    Slot<Interaction> interaction;
    Slot<Display> display;
    Slot<Spatial> spatial;
};

// Moves held entities with the pointer, at the motion step.
class DraggableSystem : public GameSystem<DraggableNode> {
public:
    DraggableSystem() : GameSystem(SystemPriorities::move, FixedTimestep::motion) {}

private:
    void nodeAdded(DraggableNode& node) override;
    void nodeRemoved(DraggableNode& node) override;
    void updateNode(DraggableNode& node, double time) override;
    // The handlers receive the entity rather than its node and look the components up themselves,
    // relying on those that the node requires.
    void onPress(Entity& entity);
    void onRelease(Entity& entity);
};

} // namespace game
