#pragma once
#include "game/data/island/IslandEvents.h"

namespace game::space {

// The events and items that several files name. Profiles store these texts, so their spelling must never change.
struct SpaceNames {
    // --- The tricksters, in the order of the list card. Each is also the id of a character.
    static constexpr char PURPLE_TRICKSTER[] = "purple_trickster";
    static constexpr char YELLOW_TRICKSTER[] = "yellow_trickster";
    static constexpr char LIGHT_GREEN_TRICKSTER[] = "light_green_trickster";
    static constexpr char ORANGE_TRICKSTER[] = "orange_trickster";
    static constexpr char PINK_TRICKSTER[] = "pink_trickster";
    static constexpr char RED_TRICKSTER[] = "red_trickster";
    static constexpr char BLUE_TRICKSTER[] = "blue_trickster";
    static constexpr char DARK_GREEN_TRICKSTER[] = "dark_green_trickster";
    static constexpr char MEGA_TRICKSTER[] = "mega_trickster";

    // --- The topics of the reports, in the order of the mission log.
    static constexpr char NATURE[] = "nature";
    static constexpr char APPEARANCE[] = "appearance";
    static constexpr char ANIMALS[] = "animals";
    static constexpr char MY_HOUSE[] = "my_house";
    static constexpr char CLOTHES[] = "clothes";
    static constexpr char SPORTS[] = "sports";
    static constexpr char FOOD[] = "food";

    // --- The story. The first three are prefixes, for a trickster or a topic.
    static constexpr char CAUGHT[] = "caught_";
    static constexpr char FOILED[] = "foiled_";
    static constexpr char GAVE_REPORT_ON[] = "gave_report_on_";
    static constexpr char LOST_PET[] = "lost_pet";
    static constexpr char FIXED_PARK_SIGN[] = "fixed_park_sign";
    static constexpr char FIXED_ANIMAL_SIGN[] = "fixed_animal_sign";
    static constexpr char LABELED_BOXES[] = "labeled_boxes";
    static constexpr char TRICKSTER_INSIDE_CLOTHES[] = "trickster_inside_clothes";
    static constexpr char FIXED_WASHER_MACHINE[] = "fixed_washer_machine";
    static constexpr char TAUGHT_SPORTS[] = "taught_sports";
    static constexpr char TRICKSTER_INSIDE_FOOD[] = "trickster_inside_food";
    static constexpr char ANSWERED_ACTIVITIES[] = "answered_activities";

    static std::string caught(std::string_view trickster) { return std::string(CAUGHT).append(trickster); }
    static std::string foiled(std::string_view trickster) { return std::string(FOILED).append(trickster); }
    static std::string gaveReportOn(std::string_view topic) { return std::string(GAVE_REPORT_ON).append(topic); }

    // --- Items.
    static constexpr char PICTURE_DICTIONARY[] = "picture_dictionary";
    static constexpr char CATCHING_MACHINE[] = "space_trickster_catching_machine";
    static constexpr char TRICKSTER_LIST[] = "space_trickster_list";
    static constexpr char PET[] = "pet";
    static constexpr char MISSION_LOG[] = "mission_log";
    static constexpr char DETECTOR[] = "detector";
    static constexpr char TOY[] = "toy";
    static constexpr char GROGGLY_SKIFF[] = "groggly_skiff";
    static constexpr char NUM_NUM[] = "num_num";
    static constexpr char SNAFFLE_QUAG[] = "snaffle_quag";
    static constexpr char VOODLE[] = "voodle";
    static constexpr char WAFFLER[] = "waffler";
    static constexpr char FLOWERS[] = "flowers";
    static constexpr char SPACE_SUIT[] = "space_suit";
    static constexpr char EARTH_SPORT_TEAMS[] = "earth_sport_teams";
    static constexpr char BASKETBALL_CLOTHES[] = "basketball_clothes";
    static constexpr char DOUGHNUTS_AND_COFFEE[] = "doughnuts_and_coffee";

    // --- What there is in nature. Nobody asks for these yet.
    static constexpr char PONDS[] = "ponds";
    static constexpr char INSECTS[] = "insects";
    static constexpr char ROCKS[] = "rocks";
    static constexpr char MUSHROOMS[] = "mushrooms";
};

// The island where the player catches nine space tricksters.
class SpaceEvents : public IslandEvents, public SpaceNames {
public:
    SpaceEvents();
};

} // namespace game::space
