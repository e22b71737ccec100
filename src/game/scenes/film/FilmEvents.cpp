/*
 * Fills in the island's own lists: the names of its scenes and the costume parts that belong to
 * it. The constructor does this once, while the fields that scenes use as their memory start with
 * the values given in the header.
 */
#include "game/scenes/film/FilmEvents.h"

namespace game::film {

FilmEvents::FilmEvents() {
    scenes = {"costume",       "costumeInt", "dinoPark", "beach",     "outside",
              "recreation",    "sfx",        "sfxInt",   "skatepark", "trailerVidodovo",
              "trailerZarava", "trailers",   "wildLife", "wildWest",  "lookAroundWildWest"};
    // Each pair names a slot of the look and the part worn in it. A costume that fills several
    // slots needs a row for each, as "firefighter" does under marks, facial and overshirt.
    removeIslandParts = {{"facial", "sunglasses"},
                         {"facial", "skigoogles"},
                         {"item", "skater"},
                         {"overshirt", "safarijacket"},
                         {"overshirt", "warden"},
                         {"overpants", "policeman"},
                         {"facial", "chef"},
                         {"overshirt", "chief"},
                         {"marks", "firefighter"},
                         {"facial", "firefighter"},
                         {"pack", "scuba2"},
                         {"item", "canister"},
                         {"overshirt", "firefighter"},
                         {"overpants", "camobelt"},
                         {"marks", "farmer"},
                         {"pack", "sticks"},
                         {"overshirt", "farmer"},
                         {"facial", "headmirror"},
                         {"item", "doctor"},
                         {"overshirt", "labcoat"},
                         {"facial", "dinosaurmask"},
                         {"facial", "l4crown"},
                         {"facial", "redcap"},
                         {"item", "qv_camera"},
                         {"facial", "sponsorsbsuit"},
                         {"pack", "sponsorspace"},
                         {"overshirt", "sponsorsbsuit"}};
}

} // namespace game::film
