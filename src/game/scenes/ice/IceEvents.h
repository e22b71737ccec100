/*
 * Gathers the texts by which the ice island's events, skills and items are known, so that scenes
 * share one spelling. The names stand in a struct apart from IceEvents, whose constructor fills
 * the island's lists, so code can use them without the island's class. Some texts are only
 * beginnings or endings, to be joined with a number, a color or a piece of clothing. IceScene.cpp
 * also writes some joined texts out in full, such as "hasItem_drum", and the compiler can't check
 * those against the constants.
 */
#pragma once
#include "game/data/island/IslandEvents.h"

namespace game::ice {

// The events and items of the ice island. Profiles store these texts, so their spelling must never change.
struct IceNames {
    // --- The story.
    static constexpr char INTRO[] = "intro";
    static constexpr char CAN_USE_HEATER[] = "can_use_heater";
    static constexpr char POWERED_HEATER[] = "powered_heater";
    static constexpr char RESCUED_FINN_AND_DYLAN[] = "rescued_finn_and_dylan";
    static constexpr char FIND_THE_SPY[] = "find_the_spy";
    // Suspect 3 gives "talked_to_char3", without an underscore before the number. Turn the number
    // into a string first: adding a plain 3 to the array only moves the pointer and yields
    // "ked_to_char".
    static constexpr char TALKED_TO_CHAR[] = "talked_to_char"; // A suspect's number follows, from 1 to 5.
    static constexpr char TALKED_TO_ALL_SUSPECTS[] = "talked_to_all_suspects";
    static constexpr char FOUND_THE_SPY[] = "found_the_spy";
    static constexpr char FOOLED_THE_SPY[] = "fooled_the_spy";
    // In the host list of IceScene.cpp this appears in both entries for the observatory's "npc",
    // so it bears on which reminder is given there.
    static constexpr char SEEN_YETIS_ACTIONS[] = "seen_yetis_actions";
    // Brings its own underscore: "pink" gives "pink_yeti_seen", which the host list in
    // IceScene.cpp spells out. One side of the join must be a std::string, since two char arrays
    // can't be added.
    static constexpr char YETI_SEEN[] = "_yeti_seen";   // A yeti's color stands before it.
    static constexpr char YETI_HAPPY[] = "_yeti_happy"; // Likewise.
    static constexpr char ALL_YETIS_HAPPY[] = "all_yetis_happy";
    // From this event on, "char1" in toTheRescueInt is a candidate for the reminder that
    // IceScene::welcomeBack() gives.
    static constexpr char FIND_MISSING_CLOTHES[] = "find_missing_clothes";
    static constexpr char LOOKED_FOR_CLOTHES[] = "looked_for_clothes";
    static constexpr char RETURNED_ALL_CLOTHES[] = "returned_all_clothes";
    static constexpr char FOUND_INSIDE_MAN[] = "found_inside_man";
    static constexpr char RELEASED_PRISONERS[] = "released_prisoners";
    static constexpr char OPENED_DOOR[] = "opened_door";
    static constexpr char REACHED_CAVE_EXIT[] = "reached_cave_exit";
    static constexpr char EVERYONES_READY[] = "everyones_ready";
    static constexpr char AT_PARTY[] = "at_party";
    static constexpr char FIND_OUT_ABOUT_LASER[] = "find_out_about_laser";
    static constexpr char FOUND_OUT_ABOUT_LASER[] = "found_out_about_laser";
    static constexpr char FIND_JENNY[] = "find_jenny";
    static constexpr char OUTSIDE_SURVIVAL[] = "outside_survival";
    // The penguin "north" in the caves reminds the player from this event on.
    static constexpr char SAW_SUMMER[] = "saw_summer";

    // --- The skills, in the order in which the training card shows their badges.
    static constexpr char OBSERVATIONAL_SKILLS[] = "observational_skills";
    // The skills do more than earn badges: several of them are the events from which a host in
    // IceScene.cpp reminds the player. This one serves both the "major" in survivalInt and the
    // penguin "south" in findTheSpyExt.
    static constexpr char SURVIVAL_SKILLS[] = "survival_skills";
    static constexpr char WILDLIFE_SKILLS[] = "wildlife_skills";
    static constexpr char MAP_READING_SKILLS[] = "map_reading_skills";
    static constexpr char RESCUE_SKILLS[] = "rescue_skills";
    static constexpr char DETECTIVE_SKILLS[] = "detective_skills";
    static constexpr char DIRECTION_SKILLS[] = "direction_skills";
    static constexpr char TECHNOLOGY_SKILLS[] = "technology_skills";

    // --- What lines and scenes announce, and nobody stores.
    static constexpr char PDA_GOOD_WORK[] = "pda_good_work"; // Al praises the player.
    static constexpr char OVER_AND_OUT[] = "over_and_out";   // He ends the talk.

    // --- Items.
    static constexpr char PICTURE_DICTIONARY[] = "picture_dictionary";
    // IceScene::usePda() shows this card after a talk that ended with goodWork set.
    static constexpr char ICE_ISLAND_TRAINING[] = "ice_island_training";
    // An item's text is also joined to prefixes: "hasItem_" and "gotItem_" in the host list, and
    // "use_" for the pattern "use_*" that IceScene binds to useTool(). So "use_battery" matches
    // it.
    static constexpr char BATTERY[] = "battery";
    // The brown yeti's reminder waits for "hasItem_drum". Skates, chess board, trampoline, and
    // pencil and paper do the same for the pink, red, green and blue ones.
    static constexpr char DRUM[] = "drum";
    static constexpr char ICE_SKATES[] = "ice_skates";
    static constexpr char CHESS_BOARD[] = "chess_board";
    static constexpr char MATCHES[] = "matches";
    static constexpr char FISHING_ROD[] = "fishing_rod";
    static constexpr char SKI_WAX[] = "ski_wax";
    static constexpr char EAR_MUFFS[] = "ear_muffs";
    static constexpr char TRAMPOLINE[] = "trampoline";
    // The text counts, not the constant's spelling: the host list looks for
    // "hasItem_pencil_and_paper".
    static constexpr char PENCILE_AND_PAPER[] = "pencil_and_paper";
    static constexpr char BIG_SNOWSUIT[] = "big_snowsuit";
    static constexpr char HIKING_BOOTS[] = "hiking_boots";
    static constexpr char BACKPACK[] = "backpack";
    static constexpr char WARM_JACKET[] = "warm_jacket";
    static constexpr char LONG_SCARF[] = "long_scarf";
    static constexpr char SHORT_SCARF[] = "short_scarf";
    static constexpr char SMALL_SNOWSUIT[] = "small_snowsuit";
    static constexpr char LIST_OF_CLOTHES[] = "list_of_clothes";
    // A C++ name can't begin with a digit, hence the number in words. "gotItem_50_ice_dollars"
    // starts the reminder of "char3" in toTheRescueInt.
    static constexpr char FIFTY_ICE_BUCKS[] = "50_ice_dollars";
    static constexpr char ICE_CLIMBING_EQUIPMENT[] = "ice_climbing_equipment";
    static constexpr char POLICE_BADGE[] = "police_badge";
    static constexpr char A_COWBOY_COSTUME[] = "a_cowboy_costume";
    static constexpr char A_SCIENTIST_COSTUME[] = "a_scientist_costume";
    static constexpr char A_SPY_COSTUME[] = "a_spy_costume";
    static constexpr char A_WAITER_COSTUME[] = "a_waiter_costume";
    static constexpr char SCHEMATIC[] = "schematic";
    static constexpr char ANTI_ELECTRIC_SCISSORS[] = "anti_electric_scissors";
    static constexpr char ICE_CREAM[] = "ice_cream";

    // --- Events and items that belong to the island, though its story does without them.
    static constexpr char SAVE_KIDS[] = "save_kids";
    static constexpr char WHAT_ARE_YETIS_DOING[] = "what_are_yetis_doing";
    // The closing underscore is part of the text, so the piece follows directly; TALKED_TO_CHAR
    // has none.
    static constexpr char RETURNED_CLOTHES[] = "returned_clothes_"; // A piece of clothing follows.
    static constexpr char NEED_200_DOLLARS[] = "need_200_dollars";
    static constexpr char FIND_INSIDE_MAN[] = "find_inside_man";
    static constexpr char FIND_ICES_REASON[] = "find_ices_reason";
    static constexpr char FOUND_ICES_REASON[] = "found_ices_reason";
    static constexpr char TALKED_TO_GUARD[] = "talked_to_guard";
    static constexpr char TALKED_TO_ALL_GUARDS[] = "talked_to_all_guards";
    static constexpr char DIARY_PAGE_48[] = "diary_page_48";
    static constexpr char TWO_HUNDRED_ICE_BUCKS[] = "200_ice_dollars";
    static constexpr char FISH[] = "fish";
    static constexpr char SECURITY_CAMERA_IMAGES[] = "security_camera_images";
    static constexpr char BROCHURE[] = "brochure";
};

// The island where the player stops Professor Ice.
class IceEvents : public IslandEvents, public IceNames {
public:
    // In IceNames it would hide the class that IceScene::usePda() opens with open<PDA>. Code
    // outside IceEvents therefore has to write IceEvents::PDA.
    static constexpr char PDA[] = "pda"; // Not among the names that scenes inherit, where it is the popup's class.

    IceEvents();
};

} // namespace game::ice
