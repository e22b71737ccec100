#pragma once
#include <string_view>

namespace game {

// The types of a rig character's states.
struct CharacterStates {
    static constexpr std::string_view STAND = "stand", WALK = "walk", RUN = "run", SKID = "skid", DUCK = "duck",
                                      IDLE = "idle", PUSH = "push", JUMP = "jump", FALL = "fall", LAND = "land",
                                      CLIMB = "climb", SWIM = "swim", DIVE = "dive", HURT = "hurt";
};

} // namespace game
