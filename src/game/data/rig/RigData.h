#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Xml.h"

#include <string>
#include <vector>

namespace game {

class LookData;

// One part as the rig file describes it.
struct PartRigData {
    std::string id;
    std::string partType; // The folder of its part files; empty for drawn limbs.
    int layer = 0;        // Its index in the file, from the bottom.
    std::string jointId;
    bool animDriven = false;     // Animations move its joint.
    bool ignoreRotation = false; // Animations never turn its joint.
    bool isGraphic = false;      // It is drawn rather than filled with art.
};

// The parts of a variant's "rigDefault.xml", bottom layer first:
//
//     <character><parts>
//         <part id="hair" optional="true"><joint>hair</joint><partType>hair</partType></part>
//         <part id="hand1"><joint animDriven="true">hand1</joint><partType>hand</partType></part>
//     </parts></character>
struct RigData {
    std::vector<PartRigData> parts;

    // With a look, the optional parts for which it has no aspect are left out.
    [[nodiscard]] static RigData parse(const Xml& file, const LookData* look = nullptr);
};

} // namespace game
