#pragma once
#include "engine/components/Display.h"
#include "game/components/skin/ColorSet.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct ColorDisplayNode : Node {
    Slot<ColorSet> colorSet;
    Maybe<Display> display;
};

// Propagates changed colours along their links, and tints the art. A change reaches all parts in the same frame.
class ColorDisplaySystem : public ListIteratingSystem<ColorDisplayNode> {
public:
    ColorDisplaySystem() : ListIteratingSystem(SystemPriorities::render) {}
    void update(double time) override;

private:
    void updateNode(ColorDisplayNode&, double time) override;
    static void tint(const ColorSet&, DisplayObject& art);

    bool propagated_ = false; // The current pass has propagated a colour.
};

} // namespace game
