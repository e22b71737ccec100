#pragma once
#include "game/data/scene/DoorData.h"
#include "platform/base/Done.h"
#include "vessa/Component.h"

namespace game::hit {

// A way out of the scene. Scenes usually handle it through Doorway.
class Door : public Component {
public:
    Ref<DoorData> data;                  // The current variant.
    Map<Ref<DoorData>> allData;          // The variants, keyed by event.
    bool open = false;                   // Set this to open the door in the next update.
    bool opened = false;                 // The door has opened and is not looked at again.
    Done leadsNowhere = Done::already(); // Completes when an opening has failed.
    bool hitOpened = false;              // Keeps a touch from opening it.
    bool awaitsExit = false; // After a failed opening, a touch counts only once the player has stepped away.

    // Makes the event's variant current, if there is one.
    void eventTriggered(const std::string& event) {
        if (const Ref<DoorData>* variant = allData.find(event)) data = *variant;
    }
};

} // namespace game::hit
