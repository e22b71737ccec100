#pragma once
#include "game/data/island/IslandEvents.h"

namespace game::film {

// The events and items that several files name. Profiles store these texts, so their spelling must never change.
struct FilmNames {
    // --- The finished sets.
    static constexpr char TRAILERS_FINISHED[] = "trailers_finished";
    static constexpr char WILDLIFE_FINISHED[] = "wildlife_finished";
    static constexpr char SFX_FINISHED[] = "sfx_finished";
    static constexpr char COSTUME_FINISHED[] = "costume_finished";
    static constexpr char SKATEPARK_FINISHED[] = "skatepark_finished";
    static constexpr char DINOPARK_FINISHED[] = "dino_park_finished";

    // --- The story.
    static constexpr char GOT_CHARM[] = "got_charm_";

    // --- Items.
    static constexpr char BRACELET[] = "bracelet";
};

// The island of the film studio, where the player earns the eight charms of a bracelet.
class FilmEvents : public IslandEvents, public FilmNames {
public:
    FilmEvents();
};

} // namespace game::film
