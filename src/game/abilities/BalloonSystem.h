#pragma once
#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "game/components/motion/FollowTarget.h"
#include "platform/display/Container.h"
#include "vessa/Entity.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

// A toy balloon that a character holds on a string.
class Balloon : public Component {
public:
    explicit Balloon(Entity* player) : player(player) {}

    Weak<Entity> player;
    Point restingPosition{5, -200}; // Relative to the hand.
    Point knotPosition;             // Where the string starts, on the unturned balloon.
    Color stringColor = 0xFFFFFF;
    double stringThickness = 1;
    bool directional = false; // It is mirrored with its holder.

    Ref<Container> string;
    size_t colorIndex = 0;
    double colorCounter = 0;
};

struct BalloonNode : Node {
    Slot<Balloon> balloon;
    Slot<Spatial> spatial;
    Slot<Display> display;
    Slot<FollowTarget> followTarget;
};

// Keeps each balloon above its holder's hand with its bottom towards it, draws the string and cycles the colour.
class BalloonSystem : public ListIteratingSystem<BalloonNode> {
public:
    BalloonSystem() : ListIteratingSystem(SystemPriorities::updateAnim) {}

private:
    void updateNode(BalloonNode&, double time) override;
    void nodeRemoved(BalloonNode&) override;
};

} // namespace game
