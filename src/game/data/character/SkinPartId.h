#pragma once
#include <string>

namespace game {

// Identifies the part that contributed a colour.
struct SkinPartId {
    std::string partType, partId;
    bool operator==(const SkinPartId&) const = default;
};

} // namespace game
