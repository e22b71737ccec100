#pragma once
#include "game/data/scene/hit/HitData.h"

// Reads "hits.xml". Element names are free, and values are child elements. A missing value takes its default.
//
//     <hits>
//         <hit id="floor" color="0x00FF00" platform="true"><c type="platform"/></hit>
//         <hit id="lift">
//             <c type="movingPlatform">
//                 <visible>liftArt</visible> <velocity>60</velocity>
//                 <points> <p><x>600</x><y>500</y></p> <p><x>600</x><y>300</y></p> </points>
//             </c>
//         </hit>
//     </hits>

namespace game::HitParser {

[[nodiscard]] HitTable parse(const Xml& hits);
// Returns the record of one component element, of the subclass that its "type" calls for.
[[nodiscard]] Ref<HitDataComponent> parseHit(const Xml& element);

} // namespace game::HitParser
