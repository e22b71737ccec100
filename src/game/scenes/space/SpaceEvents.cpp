/*
 * Fills the two lists that describe the island to the code which handles all islands: its scenes,
 * and the parts of a look that belong to it.
 */
#include "game/scenes/space/SpaceEvents.h"

namespace game::space {

SpaceEvents::SpaceEvents() {
    scenes = {"animals",   "appearanceExt", "appearanceInt", "clothesExt", "clothesInt",  "foodBeamAway",
              "foodExt",   "foodGarden",    "myHouse",       "nature",     "newArrivals", "outro",
              "spaceship", "sportArena",    "tallTower",     "intro"};
    // Each entry pairs a slot with a value, and a slot may occur several times, as "item" does.
    // "spaceglasses" is the value that SpaceScene::loaded puts on the player, so the spellings
    // must agree.
    removeIslandParts = {{"facial", "spaceglasses"},
                         {"pack", "catching"},
                         {"item", "wateringcan"},
                         {"item", "snafflequagtoy"},
                         {"item", "racket"},
                         {"marks", "helmet"},
                         {"pack", "sponsorspace"},
                         {"overshirt", "sponsorsbsuit"},
                         {"item", "robot"},
                         {"item", "flowers"},
                         {"overpants", "camobelt"},
                         {"item", "sandwich"},
                         {"shirt", "basketballclothes"},
                         {"pants", "basketballclothes"}};
}

} // namespace game::space
