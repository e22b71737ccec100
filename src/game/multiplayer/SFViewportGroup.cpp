/*
 * Listens for the room's responses before entering it, so that none is missed, and removes other
 * users' players when they leave.
 */
#include "game/multiplayer/SFViewportGroup.h"

#include "platform/base/trace.h"

namespace game {

void SFViewportGroup::join() {
    client_->extensionResponse.add(this, &SFViewportGroup::received);
    enterRoom();
}

void SFViewportGroup::userExited(RoomUser& user) {
    trace("User exited: {}", printable(user.name));
    if (!user.isMe) removePlayer(user);
}

} // namespace game
