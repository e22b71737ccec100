#pragma once
#include "game/data/scene/DoorData.h"
#include "platform/data/Kind.h"

namespace game {

// What the game knows of an island. Each has a class of its own, which names the island's events and fills the lists.
class IslandEvents : public Object {
public:
    static constexpr Kind classKind = Kind::IslandEvents;

    std::vector<Class*> scenes, popups;
    Ref<DoorData> sceneEntrance; // where the player first comes in
    bool canReset = true;        // he may begin anew

    struct Part { // of a costume that stays on the island
        std::string type, value;
        std::string replacement = {}; // else what is worn by default, or nothing
    };
    std::vector<Part> removeIslandParts;
};

} // namespace game
