#pragma once
#include "game/managers/IIslandManager.h"

namespace game {

class IslandManager : public IIslandManager {
public:
    void loadScene(const SceneTarget&, Arrival = {}) override;
    Done loadAndSetupDataForIsland(const std::string& island) override;
};

} // namespace game
