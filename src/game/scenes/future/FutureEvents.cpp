/*
 * Fills two lists inherited from IslandEvents: the names of the island's scenes, and pairs of an
 * outfit slot and a part to remove.
 */
#include "game/scenes/future/FutureEvents.h"

namespace game::future {

FutureEvents::FutureEvents() {
    scenes = {"artsExt", "atlantis", "camp",    "environment", "foodExt",    "foodInt",    "foodUpstairs", "space",
              "trips",   "wildExt",  "wildInt", "zeroFloor1",  "zeroFloor2", "zeroFloor3", "artsInt"};
    // A part needs a pair for each slot it occurs in: "sponsorsbsuit" stands under both "facial"
    // and "overshirt".
    removeIslandParts = {{"item", "qv_camera"},       {"item", "toycoala"},     {"overshirt", "recycling"},
                         {"facial", "sponsorsbsuit"}, {"pack", "sponsorspace"}, {"overshirt", "sponsorsbsuit"},
                         {"item", "saxophon"},        {"overshirt", "napkin"},  {"item", "crane"},
                         {"item", "hotdog"},          {"item", "floss"},        {"facial", "gorillamask"}};
}

} // namespace game::future
