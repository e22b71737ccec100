#pragma once
#include "game/data/character/PartMetaData.h"

namespace game::PartMetaDataParser {

// Parses a part file, or the `metaData` element of a skin file. Throws if it is malformed.
[[nodiscard]] Ref<PartMetaData> parse(const Xml& part, const std::string& id);

} // namespace game::PartMetaDataParser
