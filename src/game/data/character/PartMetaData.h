#pragma once
// What wearing a part does besides showing its art, as read from "entity/character/parts/<type>/<id>.xml":
//
//     <part><type>hair</type>
//         <retrieveColors><part id="hairColor">hairColor</part></retrieveColors>
//         <colors><color id="hairColor"/></colors>
//         <colorables><colorable id="hairColor"><clip instanceName="hairShape"/></colorable></colorables>
//     </part>

#include "game/data/character/SkinPartId.h"
#include "game/data/character/partRecords.h"
#include "platform/data/Xml.h"
#include "vessa/Component.h"

namespace game {

class PartMetaData : public Object {
public:
    static constexpr std::string_view BOTH = "";     // The gender of a part for everybody.
    static constexpr std::string_view NONE = "none"; // The asset of a part without art.

    std::string id;
    std::string partId; // The part's type, which names the folder of its art.
    std::string asset;  // The art's file name, without extension.
    std::string gender, island;
    bool costumizable = true; // The player may copy it from another character.
    bool notPrintable = false, sponsor = false;
    double campaignID = notGiven;

    bool ignoreTimelines = false;     // The engine does not play the art's frames.
    bool convertAllTimelines = false; // It plays every clip in the art, not just the first.
    bool ignoreBitmap = false;        // The art is never rasterised.

    std::vector<std::string> hiddenParts; // The aspects that this part hides.

    struct NamedColor {
        std::string id;
        double value; // NaN if it comes from another part.
    };
    std::vector<NamedColor> colorAspects;
    std::vector<ColorByPartData> retrieveColors, applyColors;
    std::vector<ColorableData> colorables;

    std::string stateId; // Empty if the part has no state.
    std::vector<StateByPartData> applyStates;

    std::vector<Ref<Component>> components; // They are on the part's entity while it is worn.
    Xml special;                            // The `specialAbility` element, if any.

    // Identifies the colours that this part adds.
    SkinPartId tag() const { return {partId, id}; }
};

} // namespace game
