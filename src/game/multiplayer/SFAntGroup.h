#pragma once
// Makes a client in test mode a load-test bot, called an ant (docs/multiplayer.md). An ant joins its scene's room and
// reports whatever its avatar does. The server switches it on and off, or to a view of the room's players.
//
//     SFAntGroup::addTo(*scene);

#include "engine/group/Group.h"
#include "game/multiplayer/SceneClock.h"
#include "platform/net/RoomClient.h"

namespace game {

class GameScene;
class SmartFoxManager;

class SFAntGroup : public Group {
public:
    static constexpr char GROUP_ID[] = "sfAntGroup";
    // The server's last commands, which hold for later scenes too.
    static inline bool active = true, viewportOn = false;

    // Reports the scene to the server and adds the group to it, as soon as the client is logged in. Does nothing
    // outside test mode or in the arcade. It needs a registered SmartFoxManager.
    static void addTo(GameScene& scene);

    SFAntGroup() { id = GROUP_ID; }
    void added() override;

    KeyedObject& stampObj(KeyedObject& packet) const { return clock_.stamp(packet); }

private:
    void received(const ExtensionResponse& response);
    void activate();
    void deactivate();
    void joinAsAnt();
    void roomJoined();
    void userExited(RoomUser& user);
    void observe();
    void observerJoined();
    void addViewport(const SceneClock& clock);
    [[nodiscard]] bool showsRoom() const; // Whether the scene already shows the players of the room.

    Ref<SmartFoxManager> manager_;
    Ref<RoomClient> client_;
    SceneClock clock_;
};

} // namespace game
