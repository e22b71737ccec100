/*
 * Passes the display object of each matching entity, taken as a container, to its text component
 * on every update. The component itself decides what to write, so no typing state is kept here.
 */
#pragma once
#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "game/components/ui/TextDisplay.h"
#include "vessa/GameSystem.h"

namespace game {

struct TextDisplayNode : Node {
    Slot<TextDisplay> textDisplay;
    Slot<Spatial> spatial;
    Slot<Display> display;
};

// Writes typewriter text.
class TextDisplaySystem : public GameSystem<TextDisplayNode> {
public:
    TextDisplaySystem() : GameSystem(SystemPriorities::update) {}

private:
    void updateNode(TextDisplayNode& node, double) override {
        node.textDisplay->update(node.display->object<Container>());
    }
};

} // namespace game
