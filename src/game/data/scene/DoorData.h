#pragma once
#include "game/data/scene/labels/LabelData.h"
#include "platform/data/Map.h"

namespace game {

// Where a door leads. A door has one for each event that changes it.
class DoorData : public Object {
public:
    std::string id, type = "door";
    std::string event;            // while this one is stored; "default" before any
    std::string triggeredByEvent; // whose announcement makes the door appear

    // The class of a scene, or "previousScene"; none when the door leads nowhere. Without a place the player stands
    // where that scene has him begin.
    std::string destinationScene;
    double destinationSceneX = notGiven, destinationSceneY = notGiven;
    std::string destinationSceneDirection; // "left", "right"

    Ref<LabelData> label;
    bool openOnHit = false;                                  // by touching it
    double minDistanceX = notGiven, minDistanceY = notGiven; // near enough to go in

    // Of a scene in between, by their ids: this door leads on to where they lead.
    Map<Ref<DoorData>> connectingSceneDoors;

    bool doorLeadsToCommonRoom() const;
    std::string toString() const;
};

} // namespace game
