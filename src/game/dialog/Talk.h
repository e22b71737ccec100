#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

#include <string>
#include <vector>

namespace game {

// Moves an entity's mouth while it speaks. A talk system carries out the latest request in the next frame.
class Talk : public Component {
public:
    enum class Request : uint8_t { None, Start, End };

    void start() {
        request = Request::Start;
        active = true;
    }
    void stop() {
        request = Request::End;
        active = true;
    }

    Request request = Request::None;
    bool active = false; // A request is waiting, or the entity is talking.
    bool mouthMoving = false;

    // --- For rig characters.
    std::string talkPart = "talk"; // The mouth that is shown meanwhile.
    bool adjustEyes = true;        // The eyes look straight ahead meanwhile.

    // --- For clip characters.
    std::string talkLabel = "talk", mouthDefaultLabel; // Without a default label it begins anew.
    std::vector<std::string> instances;                // The ids of child entities that play the same labels.
};

} // namespace game
