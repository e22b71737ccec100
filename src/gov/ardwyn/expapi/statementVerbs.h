/*
 * Names the verbs of learning statements by their IRIs and supplies English display texts for two
 * of them. A caller passes the IRI and the result of languageMapForVerbID together to
 * Verb::instanceWithIDAndDisplay.
 */
#pragma once
// The verbs of learning statements, from the Activity Streams schema.

#include "platform/data/Value.h"

namespace gov::expapi {

// These are the identifiers written to the record, so changing one changes the meaning of what is
// reported.
inline constexpr char START_VERB[] = "http://activitystrea.ms/schema/1.0/start";
inline constexpr char COMPLETE_VERB[] = "http://activitystrea.ms/schema/1.0/complete";
inline constexpr char ADDED_VERB[] = "http://activitystrea.ms/schema/1.0/add";
inline constexpr char FOUND_VERB[] = "http://activitystrea.ms/schema/1.0/find";
inline constexpr char GAVE_VERB[] = "http://activitystrea.ms/schema/1.0/give";
inline constexpr char INTERACTED_VERB[] = "http://activitystrea.ms/schema/1.0/interact";
inline constexpr char SCORED_VERB[] = "http://activitystrea.ms/schema/1.0/scored";
inline constexpr char WON_VERB[] = "http://activitystrea.ms/schema/1.0/win";
inline constexpr char LOST_VERB[] = "http://activitystrea.ms/schema/1.0/lose";
inline constexpr char TIED_VERB[] = "http://activitystrea.ms/schema/1.0/tie";
inline constexpr char RECEIVED_VERB[] = "http://activitystrea.ms/schema/1.0/receive";
inline constexpr char USED_VERB[] = "http://activitystrea.ms/schema/1.0/use";
inline constexpr char RETURNED_VERB[] = "http://activitystrea.ms/schema/1.0/return";

// Returns the verb's display texts by language tag, if it has any.
inline std::optional<platform::ValueMap> languageMapForVerbID(std::string_view verbID) {
    // The comparison is by characters, so an IRI built at run time matches as well. FOUND_VERB,
    // for one, matches neither line and gives an empty optional; its verb is then written without
    // a display.
    if (verbID == START_VERB) return platform::ValueMap{{"en-US", "started"}};
    if (verbID == COMPLETE_VERB) return platform::ValueMap{{"en-US", "completed"}};
    return {};
}

} // namespace gov::expapi
