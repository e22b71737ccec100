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

    // --- The story.
    static constexpr char SAVED[] = "saved_";
    static constexpr char INTRO_SHOWN[] = "intro_shown";
    static constexpr char ENTER_ZENDELL[] = "enter_zendell";       // He comes. It is never stored.
    static constexpr char ANSWERED_ANIMALS[] = "answered_animals"; // Lisa's film is finished.
    static constexpr char PLAYER_OPEN[] = "player_open";           // All seven friends are safe.

    // --- Items. The first seven each lock one of the eight in time.
    static constexpr char TEACHER_BADGE[] = "teacher_badge";
    static constexpr char BINOCULARS[] = "binoculars";
    static constexpr char SAFETY_HELMET[] = "safety_helmet";
    static constexpr char CHEF_APRON[] = "chefs_apron";
    static constexpr char ASSISTANT_MANAGER[] = "assistant_manager";
    static constexpr char ELECTRIC_GUITAR[] = "electric_guitar";
    static constexpr char SPECIAL_SPACE_TOOL[] = "special_space_tool";
    static constexpr char TIMEHOLE_DETECTOR[] = "timehole_detector";
    static constexpr char PICTURE_DICTIONARY[] = "picture_dictionary";
    static constexpr char TIME_LOCK[] = "time_lock"; // The player's own.
};

// The island where the player saves eight people from Zendell's exhibition.
class FutureEvents : public IslandEvents, public FutureNames {
public:
    FutureEvents();
};

} // namespace game::future
