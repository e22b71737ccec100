#pragma once
#include "game/data/character/PartMetaData.h"
#include "platform/display/Clip.h"
#include "vessa/Component.h"

namespace game {

// The metadata of the part that a skin part shows, and the files of the one that will replace it.
class MetaPart : public Component {
public:
    MetaPart(std::string id, std::string type) : id(std::move(id)), type(std::move(type)) {}

    std::string id;
    std::string type;    // The folder of the part files.
    bool hasPart = true; // False for colours and states, which have neither part files nor art.

    Ref<PartMetaData> currentData; // Null while the part is empty.

    // --- For the SkinSystem
    Ref<PartMetaData> nextData;
    Ref<Clip> nextClip;
    bool replace = false;               // The next metadata and clip are ready to be swapped in.
    bool shownOnce = false;             // Some value has been shown.
    uint32_t request = 0;               // Counts the loads. A file of an earlier request is dropped.
    double bitmapScale = 0;             // The scale at which its art was rasterised; 0 is vector art.
    std::vector<std::string> failedIds; // The parts that could not be loaded for the latest value.
    std::string missingPermanentId;     // It is not loaded again, although every animation asks for the own mouth.
};

} // namespace game
