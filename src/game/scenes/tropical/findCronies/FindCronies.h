#pragma once
#include "game/scene/template/LookAroundScene.h"

namespace game::tropical {

// The windows of the house, through binoculars. Behind some of them hide Bob-a-Job's helpers.
class FindCronies : public LookAroundScene {
public:
    FindCronies();
    void loaded() override;

private:
    void putPeopleIntoRooms();
    Story remindPlayer();
};

} // namespace game::tropical
