#pragma once
#include <string>

namespace game {

// Which part a colour came with.
struct SkinPartId {
    std::string partType, partId;
    bool operator==(const SkinPartId&) const = default;
};

} // namespace game
