#pragma once
#include "game/data/island/IslandEvents.h"

namespace game::future {

// The events and items that several files name. Profiles store these texts, so their spelling must never change.
struct FutureNames {
    // --- The eight people, in the order of the detector's buttons, and the collector. Each is also the id of a
    // character.
    static constexpr char MORRIS[] = "morris";
    static constexpr char LISA[] = "lisa";
    static constexpr char TREVOR[] = "trevor";
    static constexpr char DEE[] = "dee";
    static constexpr char ROB[] = "rob";
    static constexpr char ZARAVA[] = "zarava";
    static constexpr char NATALIE[] = "natalie";
    static constexpr char PLAYER[] = "player";
    static constexpr char ZENDELL[] = "zendell";

    // --- The story. The first three are prefixes, for a person or a scout's skill.
    static constexpr char SAVED[] = "saved_";
    static constexpr char FIND[] = "find_";
    static constexpr char FOUND[] = "found_";
    static constexpr char INTRO_SHOWN[] = "intro_shown";
    static constexpr char ENTER_ZENDELL[] = "enter_zendell"; // He comes. It is never stored.
    static constexpr char PLAYER_OPEN[] = "player_open";     // All seven friends are safe.
    static constexpr char PLAYING_OUTRO[] = "playing_outro"; // Until the end popup has been closed.

    // --- Morris's crew: how the search for it begins, and what the scouts can do.
    static constexpr char SAILORS[] = "sailors";
    static constexpr char NAVIGATOR[] = "navigator";
    static constexpr char ROWER[] = "rower";
    static constexpr char BOAT_SAFETY[] = "boat_safety";
    static constexpr char COOK[] = "cook";
    static constexpr char FOUND_ALL_SAILORS[] = "found_all_sailors";

    // --- What the other friends want, in the order in which it is done.
    static constexpr char EDITED_VIDEO[] = "edited_video";
    static constexpr char ANSWERED_ANIMALS[] = "answered_animals"; // Lisa's film is finished.
    static constexpr char DROPPED_PLANS[] = "dropped_plans";
    static constexpr char FOUND_ALL_PLANS[] = "found_all_plans";
    static constexpr char ORGANIZED_PLANS[] = "organized_plans";
    static constexpr char LAYOUT_PLANS[] = "layout_plans";
    static constexpr char GAVE_FOODS[] = "gave_foods";
    static constexpr char COMPLETED_TICKETS[] = "completed_tickets";
    static constexpr char FIND_LOST_PROPERTIES[] = "find_lost_properties";
    static constexpr char FOUND_ALL_PROPERTIES[] = "found_all_properties";
    static constexpr char RETURN_LOST_PROPERTIES[] = "return_lost_properties";
    static constexpr char RETURNED_ALL_PROPERTIES[] = "returned_all_properties";
    static constexpr char START_MUSIC_TEST[] = "start_music_test";
    static constexpr char PASSED_MUSIC_TEST[] = "passed_music_test";
    static constexpr char OPEN_ZARAVAS_BIO[] = "open_zaravas_bio";
    static constexpr char CORRECTED_ZARAVAS_BIO[] = "corrected_zaravas_bio";
    static constexpr char FIX_PANEL[] = "fix_panel";
    static constexpr char FIXED_PANEL[] = "fixed_panel";
    static constexpr char MET_HAP[] = "met_hap";
    static constexpr char EARNED_HAPS_TRUST[] = "earned_haps_trust";
    static constexpr char FIND_RECYCLING[] = "find_recycling";
    static constexpr char FINISHED_RECYCLING[] = "finished_recycling";
    static constexpr char FOLLOW_INSTRUCTIONS[] = "follow_instructions";
    static constexpr char FOLLOWED_INSTRUCTIONS[] = "followed_instructions";

    // --- Items. The first seven each lock one of the eight in time.
    static constexpr char TEACHER_BADGE[] = "teacher_badge";
    static constexpr char BINOCULARS[] = "binoculars";
    static constexpr char SAFETY_HELMET[] = "safety_helmet";
    static constexpr char CHEF_APRON[] = "chefs_apron";
    static constexpr char ASSISTANT_MANAGER[] = "assistant_manager";
    static constexpr char ELECTRIC_GUITAR[] = "electric_guitar";
    static constexpr char SPECIAL_SPACE_TOOL[] = "special_space_tool";
    static constexpr char TIME_LOCK[] = "time_lock"; // The player's own.
    static constexpr char TIMEHOLE_DETECTOR[] = "timehole_detector";
    static constexpr char PICTURE_DICTIONARY[] = "picture_dictionary";
    static constexpr char CAMPING[] = "camping_badge";
    static constexpr char COMPASS[] = "compass_badge";
    static constexpr char FIRE_MAKING_BADGE[] = "fire_making_badge";
    static constexpr char GORILLA_MASK[] = "gorilla_mask";
    static constexpr char COOK_BOOK[] = "cook_book";
    static constexpr char CANDY_FLOSS[] = "candy_floss";
    static constexpr char PAPER[] = "paper";
    static constexpr char GLASS_BOTTLES[] = "glass_bottles";
    static constexpr char PLASTIC_BAGS[] = "plastic_bags";
    static constexpr char PLASTIC_CONTAINERS[] = "plastic_containers";
    static constexpr char CARDBOARD[] = "cardboard";
};

// The island where the player saves eight people from Zendell's exhibition.
class FutureEvents : public IslandEvents, public FutureNames {
public:
    FutureEvents();
};

} // namespace game::future
