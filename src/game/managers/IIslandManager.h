#pragma once
#include "engine/Manager.h"
#include "game/gameNamespace.h"
#include "game/scene/SceneTarget.h"
#include "platform/base/Done.h"

namespace game {

class GameData;

// Who takes the player from scene to scene, and makes an island ready when he comes to another one. The shell knows it
// by this class.
class IIslandManager : public Manager {
public:
    virtual void loadScene(const SceneTarget&, Arrival = {}) = 0;
    virtual Done loadAndSetupDataForIsland(const std::string& island) = 0; // without going there

    const Ref<GameData>& gameData() const { return gameData_; }
    void setGameData(Ref<GameData>); // the first one stays

    // Groups that scenes make for their head-up display and their doors.
    Class *hudGroupClass = nullptr, *doorGroupClass = nullptr;

private:
    Ref<GameData> gameData_;
};

} // namespace game
