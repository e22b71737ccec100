#pragma once
#include "game/data/island/IslandEvents.h"

namespace game::ice {

// The events and items that several files name. Profiles store these texts, so their spelling must never change.
struct IceNames {
    // --- The skills, in the order in which the training card shows their badges.
    static constexpr char OBSERVATIONAL_SKILLS[] = "observational_skills";
    static constexpr char SURVIVAL_SKILLS[] = "survival_skills";
    static constexpr char WILDLIFE_SKILLS[] = "wildlife_skills";
    static constexpr char MAP_READING_SKILLS[] = "map_reading_skills";
    static constexpr char RESCUE_SKILLS[] = "rescue_skills";
    static constexpr char DETECTIVE_SKILLS[] = "detective_skills";
    static constexpr char DIRECTION_SKILLS[] = "direction_skills";
    static constexpr char TECHNOLOGY_SKILLS[] = "technology_skills";

    // --- The story.
    static constexpr char PDA_GOOD_WORK[] = "pda_good_work"; // Al praises the player. It is never stored.
    static constexpr char OVER_AND_OUT[] = "over_and_out";   // He ends the talk. Likewise.
    static constexpr char FIND_THE_SPY[] = "find_the_spy";
    static constexpr char FOUND_THE_SPY[] = "found_the_spy";
    static constexpr char SEEN_YETIS_ACTIONS[] = "seen_yetis_actions";
    static constexpr char FIND_MISSING_CLOTHES[] = "find_missing_clothes";
    static constexpr char RETURNED_ALL_CLOTHES[] = "returned_all_clothes";
    static constexpr char TALKED_TO_CHAR[] = "talked_to_char";
    static constexpr char FIND_JENNY[] = "find_jenny";
    static constexpr char SAW_SUMMER[] = "saw_summer";

    // --- Items.
    static constexpr char ICE_ISLAND_TRAINING[] = "ice_island_training";
    static constexpr char SMALL_SNOWSUIT[] = "small_snowsuit";
    static constexpr char BIG_SNOWSUIT[] = "big_snowsuit";
    static constexpr char WARM_JACKET[] = "warm_jacket";
    static constexpr char LONG_SCARF[] = "long_scarf";
    static constexpr char SHORT_SCARF[] = "short_scarf";
    static constexpr char HIKING_BOOTS[] = "hiking_boots";
};

// The island where the player stops Professor Ice.
class IceEvents : public IslandEvents, public IceNames {
public:
    IceEvents();
};

} // namespace game::ice
