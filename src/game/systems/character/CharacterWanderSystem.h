#pragma once
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/motion/CharacterWander.h"
#include "vessa/GameSystem.h"

namespace game {

struct CharacterWanderNode : Node {
    Slot<CharacterWander> characterWander;
    Slot<Spatial> spatial;
    Slot<Motion> motion;
};

// Lets characters wait, walk to a random point near their home, and wait again.
class CharacterWanderSystem : public GameSystem<CharacterWanderNode> {
public:
    CharacterWanderSystem() : GameSystem(SystemPriorities::moveComplete) {}

private:
    void nodeAdded(CharacterWanderNode&) override;
    void updateNode(CharacterWanderNode&, double time) override;
};

} // namespace game
