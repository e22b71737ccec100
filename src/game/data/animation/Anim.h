#pragma once
#include <cstdint>
#include <string_view>

namespace game {

// The animations of rig characters: `Anim::Walk`, `Anim::Proud`. Their files are listed in animationTable.cpp.
enum class Anim : uint8_t {
    None,
    Angry,
    Celebrate,
    Cleaning,
    Climb,
    ClimbDown,
    Crowbar,
    Cry,
    DanceMoves01,
    Dig,
    Disco,
    Dizzy,
    Drink2,
    DuckDown,
    DuckSpin,
    DuckSpinUp,
    DuckUp,
    ExtendGlass,
    Fall,
    Fishing,
    Grief,
    Guitar,
    Hammer,
    Handcuff,
    Hurt,
    Jump,
    JumpSpin,
    KeyboardTyping,
    Land,
    LandSpin,
    Laugh,
    LeprechanJig,
    PickBall,
    Pickaxe,
    Place,
    Pop,
    Proud,
    Push,
    Ride,
    RobotDance,
    Run,
    Sit,
    SitSleepLoop,
    Skid,
    SledgeHammer,
    Sleep,
    Spin,
    Stand,
    Stomp,
    Swim,
    SwimLand,
    SwimLandSpin,
    SwimTread,
    Think,
    Throw,
    Tossup,
    Walk,
    Wave
};

// Selects the set of animation files that a character plays.
enum class RigType : uint8_t { Character, Creature, Ape, Biped };

} // namespace game
