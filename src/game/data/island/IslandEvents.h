#pragma once
#include "game/data/scene/DoorData.h"
#include "platform/data/Kind.h"

namespace game {

// The description of an island. Each island has a subclass that declares its events and fills these fields.
class IslandEvents : public Object {
public:
    static constexpr Kind classKind = Kind::IslandEvents;

    // The scenes' folders, in the order in which the console lists them. Those that the subclass leaves out are appended
    // when the island is set up, so a new scene need not be listed.
    std::vector<std::string> scenes;
    Ref<DoorData> sceneEntrance; // Where the player first enters.
    bool canReset = true;        // Whether the player may restart the island.

    // A costume part that the player takes off when the island's story begins anew.
    struct Part {
        std::string type, value;
        std::string replacement = {}; // If empty, the default part is used.
    };
    std::vector<Part> removeIslandParts;
};

} // namespace game
