/*
 * Flattens an event and its fields into one map and hands it to the tracker that construct()
 * looked up; before that call both tracking methods return at once.
 */
#include "game/proxy/QVTrackingManager.h"

#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/device/Platform.h"
#include "engine/util/DataUtils.h"

namespace game {

void QVTrackingManager::construct() {
    if (shellApi->platform->checkClass<IThirdPartyTracker>())
        tracker_ = shellApi->platform->getInstance<IThirdPartyTracker>();
}

void QVTrackingManager::track(const std::string& event, const Fields& fields) {
    if (!tracker_) return;
    ValueMap packed{{"event", event}};
    const auto pack = [&packed](std::string_view key, const std::string& text) {
        // A text that counts as null is left out of the map, not sent as an empty entry.
        if (!DataUtils::isNull(text)) packed[key] = text;
    };
    pack("platform", fields.platform + (AppConfig::mobileOS == AppConfig::ANDROID ? "-android" : ""));
    pack("choice", fields.choice);
    pack("subchoice", fields.subchoice);
    pack("campaign", fields.campaign);
    pack("cluster", fields.cluster);
    pack("scene", fields.scene);
    pack("grade", fields.grade);
    pack("gender", fields.gender);
    // Label and number travel as one text with a colon between them; NaN stands for no number.
    if (fields.numValLabel && !std::isnan(fields.numVal))
        pack("numvals", *fields.numValLabel + ':' + toText(fields.numVal));
    pack("count", fields.count);
    tracker_->track(packed);
}

void QVTrackingManager::trackPageView(const std::string& island, const std::string& scene) {
    if (tracker_) tracker_->trackPageView(island, scene);
}

} // namespace game
