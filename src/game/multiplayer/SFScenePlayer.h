#pragma once
#include "game/data/animation/Anim.h"
#include "game/multiplayer/ChatData.h"
#include "game/multiplayer/playerUpdate.h"
#include "platform/net/Room.h"
#include "vessa/Entity.h"

#include <array>
#include <optional>
#include <vector>

namespace game {

// Ties a character of a shared scene to a user of the room. The client's own user has one too, on a hidden double of
// the avatar; only there are the fields of LastSent used.
class SFScenePlayer : public Component, public LastSent {
public:
    static constexpr size_t MAX_ACTIONS = 16; // The oldest action that waits gives way to a further one.

    explicit SFScenePlayer(Ref<RoomUser> user) : user(std::move(user)) {}

    const Ref<RoomUser> user;

    // What waits for the SFScenePlayerSystem, which ignores a character until it has loaded.
    std::optional<KeyedObject> state_obj; // The newest entry from the room's state.
    std::vector<KeyedObject> action_objs; // Oldest first.

    std::optional<Point> last_server_spatial; // The last position that the server has reported.
    double moveTime_RECIEVE = 0;              // How many seconds it walks on if no further entry arrives.

    // The last chat message: its subject index, option index and option type, and its record.
    std::optional<std::array<int, 3>> last_msg_ids;
    std::optional<ChatRecord> last_msg_object;
    bool do_not_disturb = false; // The player is thinking or chatting.
    Anim lastEmote = Anim::None;

    Ref<Entity> spatial_debug; // With SFSceneGroup::DEBUG, marks the position that the server has reported.
    Ref<Entity> icon;          // Is shown above the character.
};

} // namespace game
