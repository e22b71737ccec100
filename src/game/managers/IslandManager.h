#pragma once
#include "game/managers/IIslandManager.h"

namespace engine {
class LinearCommandSequence;
}

namespace game {

struct Journey;

// A new request ends the one that is under way.
class IslandManager : public IIslandManager {
public:
    void loadScene(const SceneTarget&, Arrival = {}) override;
    Done loadAndSetupDataForIsland(const std::string& island) override;

protected:
    virtual void addActivities(LinearCommandSequence&, const Ref<Journey>&) {}

private:
    Ref<Journey> journeyTo(const std::string& island) const;
    void addIslandData(LinearCommandSequence&, const Ref<Journey>&);
    void dataReady(const Ref<Journey>&);

    Ref<LinearCommandSequence> sequence_; // the latest
    bool islandReady_ = false;            // what is known is the shell's island, and all of it
};

} // namespace game
