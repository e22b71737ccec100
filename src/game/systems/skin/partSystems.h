/*
 * Declares the nodes that gather the components of a part, and the systems that update them. One
 * node template serves the behaviours that need only a display and the parent, while dress and
 * item motion have nodes of their own because they also read the rig. Those two run at the
 * animation's fixed step.
 */
#pragma once
// The systems that run the behaviours of single parts. A part's parent is its character.

#include "engine/components/Display.h"
#include "engine/components/Parent.h"
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "game/components/rig/Rig.h"
#include "game/components/skin/partBehaviours.h"
#include "vessa/GameSystem.h"

namespace game {

struct DressNode : Node {
    Slot<Dress> dress;
    // Takes the tilt, so that the part's own rotation is not overwritten.
    Slot<SpatialAddition> addition;
    Slot<Rig> rig;
    Slot<Parent> parent;
};

class DressSystem : public GameSystem<DressNode> {
public:
    DressSystem() : GameSystem(SystemPriorities::render, FixedTimestep::animation) {}

private:
    void updateNode(DressNode&, double time) override;
};

template <class Behaviour> struct PartBehaviourNode : Node {
    Slot<Behaviour> behaviour;
    Slot<Display> display;
    Slot<Parent> parent;
};

class FlipPartSystem : public GameSystem<PartBehaviourNode<FlipPart>> {
public:
    FlipPartSystem() : GameSystem(SystemPriorities::render) {}

private:
    void updateNode(PartBehaviourNode<FlipPart>&, double time) override;
};

class DripPartSystem : public GameSystem<PartBehaviourNode<DripPart>> {
public:
    // Needs no fixed step, as its countdown subtracts the time that has passed.
    DripPartSystem() : GameSystem(SystemPriorities::render) {}

private:
    void updateNode(PartBehaviourNode<DripPart>&, double time) override;
};

// Each node is normally served once, since the update removes the component as soon as the frame
// is set.
class TribePartSystem : public ListIteratingSystem<PartBehaviourNode<TribePart>> {
public:
    TribePartSystem() : ListIteratingSystem(SystemPriorities::render) {}

private:
    void updateNode(PartBehaviourNode<TribePart>&, double time) override;
};

struct ItemMotionNode : Node {
    Slot<ItemMotion> itemMotion;
    Slot<Spatial> spatial;
    Slot<Rig> rig;
};

class ItemMotionSystem : public GameSystem<ItemMotionNode> {
public:
    ItemMotionSystem() : GameSystem(SystemPriorities::render, FixedTimestep::animation) {
        onlyApplyLastUpdateOnCatchup = true;
    }

private:
    void updateNode(ItemMotionNode&, double time) override;
};

} // namespace game
