#pragma once
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "platform/data/Map.h"
#include "platform/data/Xml.h"
#include "platform/data/numbers.h"

namespace game {

// A variant's "sizeDefault.xml":
//
//     <size><scale>0.36</scale><dialogPosition xPercent="0" yPercent="0.8"/>
//         <edges><edge id="default" left="-30" top="-170" right="30" bottom="100"/></edges></size>
struct SizeData {
    SizeData() = default;
    explicit SizeData(const Xml& file);

    double scale = notGiven;
    Point dialogPositionPercent; // The word balloon's position, in fractions of the edge box, measured upwards.
    Map<Rectangle> edgeDatas;    // Unscaled boxes around the character's origin, by id.

    // Returns the box "default", or else the last one.
    [[nodiscard]] Rectangle defaultEdge() const;
};

} // namespace game
