#pragma once
#include "game/managers/IslandManager.h"

namespace game {

// An island manager that also fetches each island's progress from the server and sets up its learning activities.
class QVIslandManager : public IslandManager {
    void addServerData(LinearCommandSequence&, const Ref<SceneChange>&) override;
    void addActivities(LinearCommandSequence&, const Ref<SceneChange>&) override;
};

} // namespace game
