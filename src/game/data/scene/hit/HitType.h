#pragma once
#include "platform/data/ascii.h"

// The words by which "hits.xml" and scene code name the kinds of hit.

namespace game::HitType {

inline constexpr char DOOR[] = "door", CEILING[] = "ceiling", WALL[] = "wall", ITEM[] = "item", BOUNCE[] = "bounce",
                      CLIMB[] = "climb", MOVER[] = "mover", PLATFORM[] = "platform", PLATFORM_TOP[] = "platformTop",
                      INTERACTION[] = "interaction", ANIMATION[] = "animation", MOVING_PLATFORM[] = "movingPlatform",
                      MOVING_HIT[] = "movingHit", HAZARD[] = "hazard", SCENE[] = "scene", WATER[] = "water",
                      ZONE[] = "zone", RADIAL[] = "radial", REFLECTIVE[] = "reflective", WIRE_BOUNCE[] = "wireBounce",
                      LOOPER[] = "looper", PLATFORM_REBOUND[] = "platformRebound", EMITTER[] = "emitter";

// A clip that "hits.xml" does not list takes the first of these words that its lower-cased name contains.
inline constexpr const char* BY_NAME[] = {CEILING,  WALL,  BOUNCE, CLIMB, MOVER,  INTERACTION, ANIMATION, HAZARD,
                                          PLATFORM, SCENE, WATER,  ZONE,  RADIAL, REFLECTIVE,  LOOPER};

// Returns whether this is the name that the display gives to a clip without one.
inline bool isUnnamed(std::string_view clipName) { return clipName.find("instance") != clipName.npos; }

// Returns the kind word that a clip's name implies, or an empty string. An unnamed clip is a platform.
inline std::string_view ofClipName(std::string_view clipName) {
    const std::string name = platform::toLower(clipName);
    for (const std::string_view word : BY_NAME)
        if (name.find(word) != name.npos) return word;
    return isUnnamed(clipName) ? PLATFORM : "";
}

// The id of the hit that describes the bottom of the scene's bounds.
inline constexpr char BASE_GROUND_ID[] = "baseGround";
// The name of the hit layer's child in which the colour hits are painted.
inline constexpr char BITMAP_HITS_CLIP[] = "bitmapHits";

} // namespace game::HitType
