#pragma once
#include "engine/Manager.h"
#include "game/data/scene/SceneTarget.h"
#include "game/gameNamespace.h"
#include "platform/base/Done.h"

namespace game {

class GameData;

// The interface for changing scenes, which loads an island's data when the player moves to it.
class IIslandManager : public Manager {
public:
    virtual void loadScene(const SceneTarget&, Arrival = {}) = 0;
    // Loads an island's data without going there.
    virtual Done loadAndSetupDataForIsland(const std::string& island) = 0;

    const Ref<GameData>& gameData() const { return gameData_; }
    void setGameData(Ref<GameData>); // Only the first call has an effect.

    // The classes that scenes instantiate for their HUD and their doors.
    // Without a door class, scenes use DoorGroup.
    Class *hudGroupClass = nullptr, *doorGroupClass = nullptr;

private:
    Ref<GameData> gameData_;
};

} // namespace game
