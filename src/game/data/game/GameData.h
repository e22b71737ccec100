#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Object.h"

#include <string>
#include <vector>

namespace game {

// What "game.xml" says: the islands, and where the game begins. Scenes are named by their classes.
class GameData : public Object {
public:
    std::vector<std::string> islands; // that have data of their own
    std::string firstScene, defaultScene, overrideScene;
    bool autoLoadFirstScene = false;

    // Behind the buttons of the head-up display. None where the file names none.
    Class *homeClass = nullptr, *mapClass = nullptr, *storeClass = nullptr;
};

} // namespace game
