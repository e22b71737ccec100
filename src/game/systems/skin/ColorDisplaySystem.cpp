/*
 * Runs passes over the nodes until one of them propagates nothing. In a pass, an invalidated set
 * hands on its invalid aspects, and only when none is left invalid does it tint its display, clear
 * its flag and signal completion.
 */
#include "game/systems/skin/ColorDisplaySystem.h"

#include "engine/util/ColorUtil.h"
#include "platform/display/DisplayObject.h"

namespace game {

// Each pass follows at least one link. It ends because the links form no cycles.
void ColorDisplaySystem::update(double time) {
    do {
        propagated_ = false;
        ListIteratingSystem::update(time);
    } while (propagated_);
}

void ColorDisplaySystem::updateNode(ColorDisplayNode& node, double) {
    ColorSet& colors = *node.colorSet;
    if (!colors.invalidate) return;
    for (const Ref<ColorAspectData>& aspect : colors.colorAspects)
        if (aspect->invalid() && aspect->propagate()) propagated_ = true;
    // One aspect that is still invalid keeps the whole set invalidated, so a later pass or frame
    // takes it up again before anything is tinted.
    for (const Ref<ColorAspectData>& aspect : colors.colorAspects)
        if (aspect->invalid()) return;

    if (node.display && node.display->displayObject) tint(colors, *node.display->displayObject);
    colors.invalidate = false;
    colors.updateComplete.dispatchInTurns(*node.entity);
}

void ColorDisplaySystem::tint(const ColorSet& colors, DisplayObject& art) {
    for (const ColorableData& colorable : colors.colorableClips) {
        const Ref<ColorAspectData> aspect = colors.namedOrLast(colorable.colorId);
        const std::optional<Color> color = aspect ? aspect->getAdjustedColor(colorable.darken) : std::nullopt;
        // Without an aspect or a colour, the clips keep the tint they have.
        if (!color) continue;
        for (const Ref<InstanceData>& path : colorable.instances)
            if (const Ref<DisplayObject> instance = path->getInstanceFrom(&art)) ColorUtil::colorize(instance, *color);
    }
}

} // namespace game
