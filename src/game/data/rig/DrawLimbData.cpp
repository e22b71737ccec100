/*
 * Reads one limb from each child of the file's root element, in file order.
 */
#include "game/data/rig/DrawLimbData.h"

#include "engine/util/DataUtils.h"

namespace game {

std::vector<DrawLimbData> DrawLimbData::parseSet(const Xml& file) {
    using namespace DataUtils;
    std::vector<DrawLimbData> limbs;
    // The style is filled by position, so these values must follow the order of LimbStyle's
    // members. The fallbacks repeat its defaults and have to change with them.
    for (const Xml& limb : file.children())
        limbs.push_back({getString(limb.child("part")),
                         getString(limb.child("leader")),
                         {useNumber(limb.child("lineWidth"), 4), useNumber(limb.child("maxDist"), 0),
                          useNumber(limb.child("offset"), 0), getBoolean(limb.child("isBendForward")),
                          useNumber(limb.child("outlineWidth"), 0), getUint(limb.child("outlineColor"))}});
    return limbs;
}

} // namespace game
