#pragma once
#include "engine/data/sound/SoundData.h"
#include "platform/data/Xml.h"

namespace engine {

// Reads a scene's sounds:
//
//     <sounds>
//         <group type="music">
//             <sound loop="true" exclusiveType="true">market.mp3</sound>
//             <sound triggeredByEvent="rain_starts" id="sceneSound">rain.mp3</sound>
//         </group>
//         <group type="effects" action="impact">
//             <sound id="gate">gate_1.mp3, gate_2.mp3</sound>
//         </group>
//     </sounds>
struct SoundParser {
    static constexpr char SCENE_SOUND[] = "sceneSound";

    static SoundTable parse(const Xml& document);
    static void parseSound(const Xml& group, SoundTable&, const std::string& type, const std::string& action);
    static Ref<SoundData> parseAsset(const Xml& entry, const std::string& type, const std::string& action);
};

} // namespace engine
