#pragma once
#include "game/gameNamespace.h"
#include "platform/data/classes.h"

#include <string>

namespace game {

// Where a campaign is placed, how often it is shown, and what it shows.
class AdData : public Object {
public:
    AdData();

    std::string campaign_type, campaign_name, island;
    bool offMain = false;
    std::string campaign_file1, campaign_file2, clickURL, impressionURL, videoFile, leftWrapper, rightWrapper;
    int campaign_cap_count = 0, campaign_cap_period = 0, campaign_cap_group = 0, campaign_cap_num_visits = 0;
    double campaign_cap_first_visit = 0;
    ValueMap others; // Elements of the file that have no field.

    void parseLocalXML(const Xml&);
    bool isMobileType() const { return campaign_type.find("Mobile") != std::string::npos; }
    std::string toString() const { return "[AdData type:" + campaign_type + " name:" + campaign_name + "]"; }
};
void describe(ClassOf<AdData>&);

} // namespace game
