#pragma once
#include "game/gameNamespace.h"

#include <cstdint>

namespace platform {
class KeyedObject;
}

namespace game {

// Estimates the scene clock, which is the server's clock for a room. All times are in milliseconds.
struct SceneClock {
    int64_t startTime = 0;       // The local clock when the last clock message arrived.
    int64_t joinTime = 0;        // The scene clock in that message.
    int32_t updateFrequency = 0; // The time between two states of the room.

    void set(const KeyedObject& clockMessage); // A malformed message changes nothing.
    [[nodiscard]] int64_t now() const;
    KeyedObject& stamp(KeyedObject& packet) const; // Puts the current time into the packet, and returns the packet.
};

} // namespace game
