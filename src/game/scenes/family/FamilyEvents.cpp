/*
 * Fills the lists that the island hands to its base class: the names of its scenes, and pairs that
 * each name a character's part and a look for it.
 */
#include "game/scenes/family/FamilyEvents.h"

namespace game::family {

FamilyEvents::FamilyEvents() {
    scenes = {"intro",
              "myHouse",
              "myPets",
              "schoolExt",
              "schoolHall",
              "schoolClassRoom",
              "schoolMusicRoom",
              "schoolStationary",
              "myHouseExt",
              "commonRoom",
              "fair",
              "mallExt",
              "mall",
              "market",
              "toyFactoryExt",
              "toyFactoryEntrance",
              "toyFactoryConveyor",
              "parkCaveExt",
              "parkCave",
              "parkEntrance"};
    // The first text of a pair is no unique key: "marks" stands with "partyhat", "cake" and two
    // others.
    removeIslandParts = {{"item", "qv_camera"}, {"facial", "clawnnose"}, {"marks", "happyclawn"},  {"item", "icecream"},
                         {"marks", "partyhat"}, {"marks", "rabbitears"}, {"overshirt", "rosette"}, {"marks", "cake"}};
}

} // namespace game::family
