#pragma once
#include "game/managers/IslandManager.h"

namespace game {

// An island manager that also sets up each island's learning activities.
class QVIslandManager : public IslandManager {
    void addActivities(LinearCommandSequence&, const Ref<SceneChange>&) override;
};

} // namespace game
