#pragma once
// Parses an animation file. Keyframes are offsets from the joint's `Source` pose, and are not interpolated.
//
//     <Animation name="land">
//         <events><FrameData index="1" label="trigger"><FrameEvent method="stop"/></FrameData></events>
//         <parts><Motion duration="2"><source><Source instanceName="body" x="0" y="15"/></source>
//             <Keyframe index="0"/><Keyframe index="1" x="0" y="4" rotation="2"/></Motion></parts>
//     </Animation>

#include "game/data/animation/RigAnimationData.h"

#include <optional>

namespace game::RigAnimationParser {

// Returns nothing if the file has no usable duration.
[[nodiscard]] std::optional<RigAnimationData> parse(const Xml& file);

} // namespace game::RigAnimationParser
