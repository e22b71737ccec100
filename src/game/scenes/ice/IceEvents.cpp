/*
 * Fills the two lists that IceEvents inherits from IslandEvents: the island's scenes, and pairs of
 * costume part and look.
 */
#include "game/scenes/ice/IceEvents.h"

namespace game::ice {

IceEvents::IceEvents() {
    scenes = {"findTheSpyExt",  "findTheSpyInt",  "caves",      "geographyExt", "geographyInt", "observatoryExt",
              "observatoryInt", "outro",          "scienceLab", "stopProfIce",  "survivalExt",  "survivalInt",
              "toTheRescueInt", "toTheRescueExt", "zeroExt",    "zeroInt"};
    // A part may come more than once, as "facial" does with four looks, so a look has to be added
    // as a pair of its own.
    removeIslandParts = {{"facial", "safedave"},     {"overshirt", "labcoat"},   {"item", "hotwaterbottle"},
                         {"facial", "polarbear"},    {"overshirt", "polarbear"}, {"overshirt", "governor"},
                         {"facial", "earmuffs"},     {"facial", "hat"},          {"pack", "backpack"},
                         {"item", "icecreamisland5"}};
}

} // namespace game::ice
