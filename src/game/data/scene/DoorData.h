#pragma once
#include "game/data/scene/labels/LabelData.h"
#include "platform/data/Map.h"

namespace game {

// Describes where a door leads. A door has one DoorData for each event that changes it.
class DoorData : public Object {
public:
    std::string id, type = "door";
    std::string event;            // The event that selects this variant, or "default".
    std::string triggeredByEvent; // The event that makes the door appear.

    // A scene's class name or "previousScene"; empty if the door leads nowhere. Without a position the player starts at
    // that scene's default.
    std::string destinationScene;
    double destinationSceneX = notGiven, destinationSceneY = notGiven;
    std::string destinationSceneDirection; // "left", "right"

    Ref<LabelData> label;
    bool openOnHit = false;                                  // The door opens on contact.
    double minDistanceX = notGiven, minDistanceY = notGiven; // The distance at which the player can enter.

    // The doors of a connecting scene, keyed by id. This door leads on to their destinations.
    Map<Ref<DoorData>> connectingSceneDoors;

    bool doorLeadsToCommonRoom() const;
    std::string toString() const;
};

} // namespace game
