#pragma once
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"
#include "platform/net/KeyedObject.h"
#include "vessa/ListIteratingSystem.h"
#include "vessa/SystemPriorities.h"

namespace game {

// Holds the room's data for an object of a shared scene.
class SFSceneObject : public Component {
public:
    KeyedObject sfsObject;
};

struct SFSceneObjectNode : Node {
    Slot<SFSceneObject> sfSceneObject;
    Slot<Spatial> spatial;
    Slot<Motion> motion;
};

// Lists the objects of a shared scene. The room server sends no states for objects, so there is nothing to apply.
class SFSceneObjectSystem : public ListIteratingSystem<SFSceneObjectNode> {
public:
    SFSceneObjectSystem() : ListIteratingSystem(SystemPriorities::postUpdate) {}

private:
    void updateNode(SFSceneObjectNode&, double) override {}
};

} // namespace game
