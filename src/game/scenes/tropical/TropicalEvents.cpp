/*
 * Fills in the island's data on construction: the names of its scenes, and the costume parts
 * listed for removal, each as a category and a value.
 */
#include "game/scenes/tropical/TropicalEvents.h"

namespace game::tropical {

TropicalEvents::TropicalEvents() {
    scenes = {"animals",    "clothes",    "clothesExt",     "food",   "foodPizza",  "foodSupermarket", "myBodyExt",
              "myBodyInt",  "myFamily",   "myFamilyVaults", "myToys", "prisonExt",  "prisonInt",       "weather",
              "weatherExt", "weatherInt", "zero",           "intro",  "findCronies"};
    // A category may occur more than once: "overshirt" has five entries, so each pair counts by
    // itself.
    removeIslandParts = {{"overshirt", "blackcoat1"},   {"overshirt", "yellowscarf"},
                         {"item", "priding1"},          {"marks", "cake"},
                         {"facial", "disguiso"},        {"overshirt", "blackcoat"},
                         {"overpants", "badagent1"},    {"facial", "greenknight"},
                         {"shirt", "astroguard1"},      {"overshirt", "astroguard1"},
                         {"item", "robotinstructions"}, {"item", "ruby"},
                         {"overshirt", "governor"}};
}

} // namespace game::tropical
