#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "game/components/hit/EntityIdList.h"
#include "game/gameNamespace.h"
#include "vessa/GameSystem.h"

namespace game::examples {

struct LastHitDisplayNode : Node {
    Slot<EntityIdList> entityIdList;
    Slot<Id> id;
};

// Writes the id of each hit that something touches to the console.
class LastHitDisplaySystem : public GameSystem<LastHitDisplayNode>, public NeedsShellApi {
public:
    LastHitDisplaySystem() : GameSystem(SystemPriorities::moveComplete) {}

private:
    void updateNode(LastHitDisplayNode& node, double) override {
        if (node.entityIdList->hasEntities()) shellApi->log("last hit id : " + node.id->id);
    }
};

} // namespace game::examples
