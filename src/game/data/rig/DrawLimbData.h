#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Xml.h"
#include "platform/paint/color.h"

#include <string>
#include <vector>

namespace game {

// The shape of a drawn arm or leg.
struct LimbStyle {
    double lineWidth = 4;
    double maxDist = 0; // The limb bends when its ends are closer than this.
    double offset = 0;  // The distance of the curve's control point; negative values lie towards the leader.
    bool isBendForward = false;
    double outlineWidth = 0; // If it is not 0, the curve is first stroked this wide in the outline colour.
    Color outlineColor = 0;

    auto operator<=>(const LimbStyle&) const = default;
};

// One limb of a variant's "drawLimbConfig.xml".
struct DrawLimbData {
    std::string part;   // The part to draw on. The stroke starts at its joint.
    std::string leader; // The joint at which the stroke ends.
    LimbStyle style;

    [[nodiscard]] static std::vector<DrawLimbData> parseSet(const Xml& file);
};

} // namespace game
