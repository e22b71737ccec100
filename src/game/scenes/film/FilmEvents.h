#pragma once
#include "game/data/island/IslandEvents.h"
#include "platform/paint/Surface.h"

namespace game::film {

// The events and items that several files name. Profiles store these texts, so their spelling must never change.
struct FilmNames {
    // --- The story.
    static constexpr char PASSED_GUARD[] = "successfully_used_pass";
    static constexpr char GOT_CHARM[] = "got_charm_";   // Followed by the number of the act.
    static constexpr char LAST_CHARM[] = "got_charm_8"; // Vidodovo himself gives the star for this one.
    static constexpr char DOG_FOUND[] = "dog_found";
    static constexpr char FOUND_WORDS[] = "sfx_outside_complete";
    static constexpr char BEGAN_BUTTONS[] = "began_finding_buttons";
    static constexpr char TOOK_PHOTOS[] = "took_photos";
    static constexpr char BEACH_OPEN[] = "beach_open";

    // --- The finished sets. Each is stored together with its charm.
    static constexpr char TRAILERS_FINISHED[] = "trailers_finished";
    static constexpr char WILDLIFE_FINISHED[] = "wildlife_finished";
    static constexpr char SFX_FINISHED[] = "sfx_finished";
    static constexpr char COSTUME_FINISHED[] = "costume_finished";
    static constexpr char SKATEPARK_FINISHED[] = "skatepark_finished";
    static constexpr char DINOPARK_FINISHED[] = "dino_park_finished";

    // --- Items.
    static constexpr char BRACELET[] = "bracelet";
    static constexpr char BONE[] = "bone"; // Whoever has given it away is followed by the dog.
    // What is brought to the stars' trailers. "delivered_<id>" is stored for each.
    static constexpr char DELIVERED[] = "delivered_";
    static constexpr const char* DELIVERIES[] = {"guitar",  "skateboard", "computer_game", "feather_duster",
                                                 "scooter", "saucepan",   "book"};

    // --- The cards that show progress, and what is found for them.
    static constexpr char MECHANICAL_TREX[] = "mechanical_trex";
    static constexpr char MISSING_BUTTONS[] = "missing_buttons";
    static constexpr char MISSING_ANIMALS[] = "missing_animals";
    static constexpr char MISSING_PROPS[] = "missing_props";
    static constexpr const char* TREX_PARTS[] = {"trex_claws", "trex_jaws", "trex_leg", "trex_tail"};
    static constexpr const char* BUTTONS[] = {"rainy_button", "sunny_button", "snowy_button", "cloudy_button"};
    static constexpr const char* ANIMALS[] = {"lion", "monkey", "giraffe", "elephant"};
    static constexpr const char* PROPS[] = {"sail", "fishing_rod", "surfboard", "snorkel"};
};

// The island of the film studio, where the player earns the eight charms of a bracelet.
class FilmEvents : public IslandEvents, public FilmNames {
public:
    FilmEvents();

    // --- What the scenes remember for as long as the player stays on the island. It is not saved: a scene rebuilds it
    // from the stored events, or begins with these values.
    std::vector<std::string> costumes;     // The player's, followed by those of the four extras.
    int skateparkHighScore = 0;            // The last score of the skate quiz.
    std::vector<Ref<Surface>> actorPhotos; // Those that were right.
};

} // namespace game::film
