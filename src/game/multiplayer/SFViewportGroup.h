#pragma once
#include "game/multiplayer/SFSceneGroup.h"

namespace game {

// Shows the players of a room that the client has already joined as a load-test bot or as an observer.
class SFViewportGroup : public SFSceneGroup {
public:
    using SFSceneGroup::SFSceneGroup;

private:
    void join() override;
    void userExited(RoomUser& user) override;
};

} // namespace game
