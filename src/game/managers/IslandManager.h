#pragma once
#include "game/managers/IIslandManager.h"

namespace engine {
class LinearCommandSequence;
}

namespace game {

struct SceneChange;

// Runs a scene change as a sequence of steps (islandSetupCommands/steps.h). A new request cancels the one in progress.
class IslandManager : public IIslandManager {
public:
    void loadScene(const SceneTarget&, Arrival = {}) override;
    Done loadAndSetupDataForIsland(const std::string& island) override;

protected:
    virtual void addServerData(LinearCommandSequence&, const Ref<SceneChange>&) {}
    virtual void addActivities(LinearCommandSequence&, const Ref<SceneChange>&) {}

private:
    Ref<SceneChange> changeTo(const std::string& island) const;
    void addIslandData(LinearCommandSequence&, const Ref<SceneChange>&);
    void dataReady(const Ref<SceneChange>&);

    Ref<LinearCommandSequence> sequence_; // The latest scene change.
    bool islandReady_ = false;            // Whether the data of shellApi->island is completely loaded.
};

} // namespace game
