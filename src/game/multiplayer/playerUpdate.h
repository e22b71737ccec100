#pragma once
// The packet in which a player or a bot reports its avatar, and which comes back as its entry in the room's state.
//
//     KeyedObject update = playerUpdate(*shellApi->player, moveTime, *lastSent);
//     if (const auto movement = readMovement(entry)) spatial->setPosition(movement->position);

#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "platform/net/KeyedObject.h"

#include <optional>

namespace vessa {
class Entity;
}

namespace game {

struct AvatarMovement {
    Point position = {}, velocity = {}, acceleration = {};
    Point target = {};
    bool moveToTarget = false;
    double moveTime = 0; // The seconds spent moving to the target since the previous update.
};

// What the last update that held a movement said. Both fields are empty before the first one.
struct LastSent {
    struct Rates {
        Point velocity, acceleration;
        bool operator==(const Rates&) const = default;
    };
    std::optional<Point> last_sent_spatial;
    std::optional<Rates> last_sent_motion;
};

// Returns an update without its stamp. It is empty if the avatar's position, velocity and acceleration are those sent
// last; otherwise they are recorded in `lastSent`.
[[nodiscard]] KeyedObject playerUpdate(const Entity& avatar, double moveTime, LastSent& lastSent);

void putMovement(KeyedObject& update, const AvatarMovement& movement);
// Returns nothing if the update holds no movement, or one with a value that no avatar can have.
[[nodiscard]] std::optional<AvatarMovement> readMovement(const KeyedObject& update);
// Copies the movement of an update that is discarded into its successor, unless that has its own. An avatar that has
// stopped does not report its position again.
void inheritMovement(KeyedObject& successor, const KeyedObject& discarded);

} // namespace game
