#pragma once
#include "engine/ShellApi.h"
#include "game/systems/animation/AnimationLibrary.h"
#include "game/systems/animation/AnimationSlotNode.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

// Starts each requested animation once it has loaded, and binds it to the slot's joints. It also serves sleeping slots.
class AnimationLoaderSystem : public ListIteratingSystem<AnimationSlotNode>, public NeedsShellApi {
public:
    AnimationLoaderSystem() : ListIteratingSystem(SystemPriorities::loadAnim) {}

    // The library lives as long as the system does.
    AnimationLibrary& animationLibrary();

private:
    void updateNode(AnimationSlotNode&, double time) override;
    static void start(AnimationSlotNode&, const Ref<Animation>&);
    static void stopCurrent(AnimationSlotNode&);
    static void bindJoints(AnimationSlotNode&);

    Ref<AnimationLibrary> library_;
};

} // namespace game
