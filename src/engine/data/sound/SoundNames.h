#pragma once
#include "engine/engineNamespace.h"

namespace engine {

namespace SoundType {
inline constexpr char AMBIENT[] = "ambient", MUSIC[] = "music", EFFECTS[] = "effects";
}

// The factors whose product is a sound's volume.
namespace SoundModifier {
inline constexpr char BASE[] = "base", MUSIC[] = "music", AMBIENT[] = "ambient", EFFECTS[] = "effects", FADE[] = "fade",
                      POSITION[] = "position", VELOCITY[] = "velocity";
}

// The actions that play sounds.
namespace SoundAction {
inline constexpr char IMPACT[] = "impact", STEP[] = "step", ENTER[] = "enter", EXIT[] = "exit",
                      DOOR_OPENED[] = "doorOpened", DEFAULT[] = "defaultAction", CLIMB[] = "climb",
                      CLIMB_DOWN[] = "climbDown", WIRE_BOUNCE[] = "wireBounce", PUSH[] = "push";
}

} // namespace engine
