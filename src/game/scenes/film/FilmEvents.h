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
    static constexpr char WILDWEST_FINISHED[] = "wild_west_finished"; // Never stored: "finished_computer" is.
    static constexpr char COMPLETED_TREX[] = "completed_trex";        // Cleo has all four parts.

    // --- Items from the entrance.
    static constexpr char BRACELET[] = "bracelet";
    static constexpr char PICTURE_DICTIONARY[] = "picture_dictionary";
    static constexpr char COMIC_BOOK[] = "comic_book";
    static constexpr char SECURITY_PASS[] = "security_pass";
    static constexpr char CAP[] = "cap";

    // --- What is brought to the stars' trailers. "have_item_<id>" is stored while the player is on his way with it,
    // and "delivered_<id>" from then on. "item_delivered" tells that nothing is on its way.
    static constexpr char HAVE_ITEM[] = "have_item_", DELIVERED[] = "delivered_", ITEM_DELIVERED[] = "item_delivered";
    static constexpr char GUITAR[] = "guitar";
    static constexpr char SKATEBOARD[] = "skateboard";
    static constexpr char COMPUTER_GAME[] = "computer_game";
    static constexpr char FEATHER_DUSTER[] = "feather_duster";
    static constexpr char SCOOTER[] = "scooter";
    static constexpr char SAUCEPAN[] = "saucepan";
    static constexpr char BOOK[] = "book";
    static constexpr const char* DELIVERIES[] = {GUITAR,  SKATEBOARD, COMPUTER_GAME, FEATHER_DUSTER,
                                                 SCOOTER, SAUCEPAN,   BOOK};

    // --- The animals and their food.
    static constexpr char MISSING_ANIMALS[] = "missing_animals"; // The card that shows who is at home.
    static constexpr const char* ANIMALS[] = {"lion", "monkey", "giraffe", "elephant"};
    static constexpr char MEAT[] = "meat";
    static constexpr char FRUIT[] = "fruit";
    static constexpr char LEAVES[] = "leaves";
    static constexpr char GRASS[] = "grass";

    // --- The buttons of the weather machine. "<weather>_button_found" is stored for each.
    static constexpr char MISSING_BUTTONS[] = "missing_buttons"; // The card that shows which are found.
    static constexpr const char* BUTTONS[] = {"rainy_button", "sunny_button", "snowy_button", "cloudy_button"};
    static constexpr char CLOUD_BUTTON[] = "cloud_button";
    static constexpr char RAIN_BUTTON[] = "rain_button";
    static constexpr char SUN_BUTTON[] = "sun_button";
    static constexpr char SNOW_BUTTON[] = "snow_button";

    // --- Ann's diary.
    static constexpr char DIARY_PAGE[] = "diary_page"; // With all its pages in order.
    static constexpr char DIARY_PAGE_MONDAY[] = "diary_page_monday";
    static constexpr char DIARY_PAGE_TUESDAY[] = "diary_page_tuesday";
    static constexpr char DIARY_PAGE_WEDNESDAY[] = "diary_page_wednesday";
    static constexpr char DIARY_PAGE_THURSDAY[] = "diary_page_thursday";
    static constexpr char DIARY_PAGE_FRIDAY[] = "diary_page_friday";
    static constexpr char DIARY_PAGE_SATURDAY[] = "diary_page_saturday";
    static constexpr char DIARY_PAGE_SUNDAY[] = "diary_page_sunday";
    static constexpr char DIARY_PAGE_MONTHS[] = "diary_page_monthly";

    // --- Costumes.
    static constexpr char ASTRONAUT_COSTUME[] = "astronaut_costume";
    static constexpr char FIREFIGHTER_COSTUME[] = "firefighter_costume";
    static constexpr char DOCTOR_COSTUME[] = "doctor_costume";
    static constexpr char FARMER_COSTUME[] = "farmer_costume";
    static constexpr char POLICE_COSTUME[] = "police_costume";

    // --- The parts of the robot dinosaur, and the card that shows which are missing.
    static constexpr char MECHANICAL_TREX[] = "mechanical_trex";
    static constexpr char TREX_CLAWS[] = "trex_claws";
    static constexpr char TREX_JAWS[] = "trex_jaws";
    static constexpr char TREX_LEG[] = "trex_leg";
    static constexpr char TREX_TAIL[] = "trex_tail";
    static constexpr const char* TREX_PARTS[] = {TREX_CLAWS, TREX_JAWS, TREX_LEG, TREX_TAIL};

    // --- What is lost at the beach.
    static constexpr char MISSING_PROPS[] = "missing_props";
    static constexpr const char* PROPS[] = {"sail", "fishing_rod", "surfboard", "snorkel"};

    // --- Presents to wear, and the bone: whoever has given it away is followed by the dog.
    static constexpr char HAT_APRON[] = "hat_apron";
    static constexpr char SAFARI_JACKET[] = "safari_jacket";
    static constexpr char SKI_GOGGLES[] = "ski_goggles";
    static constexpr char SKATEBOARD_RIDE[] = "skateboard_ride";
    static constexpr char CROWN[] = "crown";
    static constexpr char BONE[] = "bone";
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
