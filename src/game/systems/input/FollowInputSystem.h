/*
 * Moves entities towards the pointer's target by easing: each frame covers a share of the
 * remaining distance, which depends on the entity's rate and the elapsed time.
 */
#pragma once
#include "engine/components/Spatial.h"
#include "game/components/input/FollowInput.h"
#include "game/components/input/Input.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct FollowInputNode : Node {
    Slot<Spatial> spatial;
    Slot<Input> input;
    Slot<FollowInput> followInput;
};

class FollowInputSystem : public ListIteratingSystem<FollowInputNode> {
public:
    FollowInputSystem() : ListIteratingSystem(SystemPriorities::moveControl) {}

private:
    void updateNode(FollowInputNode&, double time) override;
};

} // namespace game
