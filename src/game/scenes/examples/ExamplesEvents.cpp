/*
 * Fills the inherited list of scenes with the names of the examples, which is all that this class
 * adds to IslandEvents.
 */
#include "game/scenes/examples/ExamplesEvents.h"

namespace game::examples {

ExamplesEvents::ExamplesEvents() {
    // The assignment replaces the whole list. Names such as "audioExample" and "basicPopup" are
    // spelled like the folders that hold those scenes' sources, with a small first letter, unlike
    // their classes.
    scenes = {"inputExample",      "basicDialog",           "complexDialog",
              "hitAreas",          "characterAnimation",    "characterParts",
              "movingHitAreas",    "timelineAnimation",     "animationSequencing",
              "standaloneCamera",  "standaloneCharacter",   "standaloneMotion",
              "entitySleep",       "customCharacter",       "basicPopup",
              "timelineAnimation", "standaloneCollision",   "characterNavigation",
              "cameraControl",     "audioExample",          "characterPopup",
              "particlesExample",  "specialAbilityExample", "itemExample",
              "fixedTimestepDemo", "bounceMaster",          "bounceMaster",
              "tiledScene",        "debugExample",          "standaloneAudio",
              "scenePhysics",      "waterExample",          "sceneItems"};
}

} // namespace game::examples
