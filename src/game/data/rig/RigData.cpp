/*
 * Flattens a rig file into a list of parts in file order and, given a look, drops the optional
 * parts that the look does not use.
 */
#include "game/data/rig/RigData.h"

#include "engine/util/DataUtils.h"
#include "game/data/character/LookData.h"

namespace game {

RigData RigData::parse(const Xml& file, const LookData* look) {
    using namespace DataUtils;
    RigData data;
    if (file.children().empty()) return data;
    // The parts lie one level down, in the root's first child, whatever its name.
    const Xml list = *file.children().begin();
    int layer = -1;
    for (const Xml& part : list.children()) {
        // Counting comes before the filter so that layers match the file: if the second of three
        // parts is skipped, the others keep layers 0 and 2.
        ++layer;
        const std::string id = getString(part.find("id"));
        if (look && getBoolean(part.find("optional")) && look->getValue(id).none()) continue;
        const Xml joint = part.child("joint");
        // A joint without text takes the part's id as its name.
        data.parts.push_back({.id = id,
                              .partType = getString(part.child("partType")),
                              .layer = layer,
                              .jointId = useString(joint, id),
                              .animDriven = getBoolean(joint.find("animDriven")),
                              .ignoreRotation = getBoolean(joint.find("ignoreRotation")),
                              .isGraphic = getBoolean(part.child("isGraphic"))});
    }
    return data;
}

} // namespace game
