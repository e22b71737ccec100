#pragma once
#include "engine/Manager.h"
#include "game/gameNamespace.h"

#include <string>

namespace game {

// The photos that the player has taken on each island; the active profile holds them. Scenes take photos only where
// such a manager is registered.
class PhotoManager : public Manager {
public:
    bool take(const std::string& photo, const std::string& island); // false when it was taken before
    bool remove(const std::string& photo, const std::string& island);
    bool checkIsTaken(std::string_view photo, std::string_view island) const;
};

} // namespace game
