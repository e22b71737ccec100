/*
 * Sums up the frame times of the marked avatar and, once TRANSMIT_RATE is reached, sends a stamped
 * update to the last joined room.
 */
#include "game/multiplayer/SFAntSystem.h"

#include "game/multiplayer/SFAntGroup.h"
#include "game/multiplayer/protocol.h"
#include "vessa/SystemPriorities.h"

namespace game {

SFAntSystem::SFAntSystem(RoomClient* client, SFAntGroup* group)
    : GameSystem(SystemPriorities::postUpdate), client_(client), group_(group) {}

void SFAntSystem::updateNode(SFAntNode& node, double time) {
    if (node.motionControl->moveToTarget) moveTime_ += time;
    sinceSent_ += time;
    const Ref<Room> room = client_->lastJoinedRoom();
    if (sinceSent_ < TRANSMIT_RATE || !room) return;
    KeyedObject update = playerUpdate(*node.entity, moveTime_, *node.ant);
    client_->send(protocol::CMD_PLAYERUPDATE, group_->stampObj(update), room);
    // Without a room the sums keep growing, so the first update afterwards covers all the moving
    // time since the last one.
    sinceSent_ = moveTime_ = 0;
}

} // namespace game
