#pragma once
#include "engine/components/Display.h"
#include "game/components/skin/Eyes.h"
#include "game/components/skin/State.h"
#include "vessa/GameSystem.h"

namespace game {

struct EyeNode : Node {
    Slot<Eyes> eyes;
    Slot<Display> display;
    Maybe<State> state; // The look's gender and eye state.
};

// Applies eye states, moves the pupils, rests the lids on them, and blinks.
class EyeSystem : public GameSystem<EyeNode> {
public:
    EyeSystem() : GameSystem(SystemPriorities::render, FixedTimestep::animation) {}

    [[nodiscard]] static bool isEyeState(std::string_view name);

private:
    void nodeAdded(EyeNode&) override;
    void updateNode(EyeNode&, double time) override;
    static void followLook(Eyes&, const State&);
    static void applyPending(Eyes&);
    static void applyState(Eyes&);
    static void blink(Eyes&);
    static void placePupils(Eyes&);
};

} // namespace game
