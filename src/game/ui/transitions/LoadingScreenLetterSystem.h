/*
 * Declares the system that animates the loading screen's letters, and the node it works on: an
 * entity needs the letter component, a Spatial and a Display to be moved.
 */
#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "game/ui/transitions/LoadingScreenLetterComponent.h"
#include "vessa/GameSystem.h"

namespace game {

struct LoadingScreenLetterNode : Node {
    Slot<LoadingScreenLetterComponent> movingLetterComponent;
    Slot<Spatial> spatial;
    Slot<Display> display;
};

class LoadingScreenLetterSystem : public GameSystem<LoadingScreenLetterNode>, public NeedsShellApi {
public:
    LoadingScreenLetterSystem() : GameSystem(SystemPriorities::move) {}

private:
    void updateNode(LoadingScreenLetterNode&, double time) override;
};

} // namespace game
