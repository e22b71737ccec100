#pragma once
#include "engine/Manager.h"
#include "game/data/character/LookData.h"
#include "game/gameNamespace.h"

#include <string>

namespace game {

// Tracks the photos taken on each island, which the active profile stores. Scenes take photos only if this manager is
// registered.
class PhotoManager : public Manager {
public:
    // Returns false if it was already taken.
    bool take(const std::string& photo, const std::string& island, const std::optional<LookData>& look = {});
    bool remove(const std::string& photo, const std::string& island);
    bool checkIsTaken(std::string_view photo, std::string_view island) const;
};

} // namespace game
