#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Object.h"

#include <string>
#include <vector>

namespace game {

// The contents of "game.xml": the islands and the starting scenes, by class name.
class GameData : public Object {
public:
    std::vector<std::string> islands; // The islands that have data of their own.
    std::string firstScene, defaultScene, overrideScene;

    // The scenes that the HUD's buttons open. Null where the file names none.
    Class *homeClass = nullptr, *mapClass = nullptr, *storeClass = nullptr;
};

} // namespace game
