/*
 * Builds a tracking record by copying a fixed list of fields as texts and dropping other names.
 */
#include "game/data/BrainTrackingData.h"

namespace game {

BrainTrackingData BrainTrackingData::instanceFromInitializer(const ValueMap& init) {
    BrainTrackingData record;
    for (const char* name :
         {"eventName", "brain", "game", "scene", "site", "cluster", "campaign", "choice", "subchoice", "numvals",
          "country", "gender", "grade", "lang", "platform", "member", "login", "time", "randomNumber"})
        record.fields_[name] = init[name].none() ? Value() : init[name].text();
    // Comes after the loop, so "event" wins when both names are given.
    if (!init["event"].none()) record.fields_["eventName"] = init["event"].text();
    return record;
}

} // namespace game
