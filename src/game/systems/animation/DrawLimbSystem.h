#pragma once
#include "engine/components/Display.h"
#include "engine/components/Parent.h"
#include "game/components/rig/DrawLimb.h"
#include "game/components/skin/ColorSet.h"
#include "vessa/GameSystem.h"

#include <map>

namespace game {

struct DrawLimbNode : Node {
    Slot<DrawLimb> drawLimb;
    Slot<Spatial> spatial;
    Slot<Display> display;
    Slot<ColorSet> colorSet;
    Slot<Parent> parent;
};

// Draws arms and legs as quadratic curves that bend when the hand or foot comes close.
class DrawLimbSystem : public GameSystem<DrawLimbNode> {
public:
    static constexpr int THRESHOLD_DEFAULT = 4;

    DrawLimbSystem() : GameSystem(SystemPriorities::render, FixedTimestep::animation) {
        onlyApplyLastUpdateOnCatchup = true;
    }

    // How far a limb's end must move before it is redrawn, at the human variant's default scale.
    int redrawnThreshold = THRESHOLD_DEFAULT;

    // Returns the control point of the curve from the origin to `end`.
    [[nodiscard]] static Point controlPoint(const LimbStyle& style, Point end);

private:
    void updateNode(DrawLimbNode&, double time) override;

    struct Strokes {
        SharedArt outline, line; // The line is white, so that it can be tinted.
    };
    const Strokes& strokesTo(const LimbStyle&, Point end);

    // Animations repeat the same poses, so the strokes are cached. All characters share them and tint them.
    std::map<std::tuple<double, double, LimbStyle>, Strokes> strokes_;
};

} // namespace game
