#pragma once
#include "engine/components/Display.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/character/Npc.h"
#include "game/components/hit/colliders.h"
#include "game/components/motion/DepthChecker.h"
#include "vessa/GameSystem.h"

namespace game {

struct CharacterDepthNode : Node {
    Slot<Display> display;
    Slot<Motion> motion;
    Slot<DepthChecker> depthChecker;
    Slot<PlatformCollider> collider;
};

struct NpcNode : Node {
    Slot<Npc> npc;
    Slot<Spatial> spatial;
    Slot<Display> display;
};

// Once per landing, draws the player in front of the characters that stand behind it, or else behind those in front.
class CharacterDepthSystem : public GameSystem<CharacterDepthNode> {
public:
    CharacterDepthSystem() : GameSystem(SystemPriorities::moveComplete) {}

private:
    void updateNode(CharacterDepthNode&, double time) override;
    void sort(CharacterDepthNode& player);

    Nodes<NpcNode> npcs_{this};
};

} // namespace game
