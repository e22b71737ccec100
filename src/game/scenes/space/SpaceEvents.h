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

    // --- The story.
    static constexpr char CAUGHT[] = "caught_";
    static constexpr char FOILED[] = "foiled_";
    static constexpr char GAVE_REPORT_ON[] = "gave_report_on_";

    // --- Items.
    static constexpr char TRICKSTER_LIST[] = "space_trickster_list";
    static constexpr char DETECTOR[] = "detector";
    static constexpr char MISSION_LOG[] = "mission_log";
    static constexpr char DOUGHNUTS_AND_COFFEE[] = "doughnuts_and_coffee";
};

// The island where the player catches nine space tricksters.
class SpaceEvents : public IslandEvents, public SpaceNames {
public:
    SpaceEvents();
};

} // namespace game::space
