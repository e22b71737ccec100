#pragma once
#include "game/managers/IslandManager.h"

namespace game {

// Its islands have learning activities.
class QVIslandManager : public IslandManager {
    void addActivities(LinearCommandSequence&, const Ref<Journey>&) override;
};

} // namespace game
