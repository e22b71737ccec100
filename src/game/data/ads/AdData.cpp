/*
 * Loads an ad from XML by matching element names against the fields that describe lists. A
 * matching element's text goes to its field, and the other elements end up in `others`.
 */
#include "game/data/ads/AdData.h"

namespace game {

AdData::AdData() { registerClasses<AdData>(); }

void describe(ClassOf<AdData>& c) {
    using A = AdData;
    c.named("game.data.ads.AdData").kind(Kind::Record);
    // These strings must equal the element names in the file. A member left out here would keep
    // its default, and its element would land in `others`.
    c.field("campaign_type", &A::campaign_type).field("campaign_name", &A::campaign_name).field("island", &A::island);
    c.field("offMain", &A::offMain).field("videoFile", &A::videoFile);
    c.field("campaign_file1", &A::campaign_file1).field("campaign_file2", &A::campaign_file2);
    c.field("clickURL", &A::clickURL).field("impressionURL", &A::impressionURL);
    c.field("leftWrapper", &A::leftWrapper).field("rightWrapper", &A::rightWrapper);
    c.field("campaign_cap_count", &A::campaign_cap_count).field("campaign_cap_period", &A::campaign_cap_period);
    c.field("campaign_cap_group", &A::campaign_cap_group);
    c.field("campaign_cap_num_visits", &A::campaign_cap_num_visits);
    c.field("campaign_cap_first_visit", &A::campaign_cap_first_visit);
}

void AdData::parseLocalXML(const Xml& ad) {
    ValueMap seen; // Of two elements with the same name the first wins.
    for (const Xml& child : ad.children()) {
        const std::string name(child.name());
        // Skips repeats of unknown names too, so a second element cannot overwrite an entry in
        // `others`.
        if (seen.has(name)) continue;
        seen[name] = true;
        const Field* field = fieldNamed(classOf<AdData>, name);
        if (field) field->setValue(this, child.text());
        else others[name] = child.text();
    }
}

} // namespace game
