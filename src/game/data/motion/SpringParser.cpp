/*
 * Builds a SpringSet from a config's root element, one spring per child element, whatever that
 * child is called. The values come from nested elements, not from attributes.
 */
#include "game/data/motion/SpringParser.h"

#include "engine/util/DataUtils.h"

namespace game::SpringParser {

SpringSet parseSet(const Xml& root) {
    using DataUtils::getBoolean, DataUtils::getNumber, DataUtils::getString;
    SpringSet set;
    // The spring, damp and rotateRatio values can stay notGiven, which tells a missing value from
    // 0. The offsets are ints and cannot hold that mark, so a missing offset looks the same as 0.
    for (const Xml& entry : root.children())
        set.springs.push_back({.joint = getString(entry.child("part")),
                               .leader = getString(entry.child("leader")),
                               .spring = getNumber(entry.child("spring")),
                               .damp = getNumber(entry.child("damp")),
                               .rotateRatio = getNumber(entry.child("rotateRatio")),
                               .rotateByVelocity = getBoolean(entry.child("rotateByVelocity")),
                               .rotateByLeader = getBoolean(entry.child("rotateByLeader")),
                               .offsetX = toInt(getNumber(entry.child("offsetX"))),
                               .offsetY = toInt(getNumber(entry.child("offsetY")))});
    return set;
}

} // namespace game::SpringParser
