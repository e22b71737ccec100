#pragma once
#include "game/data/ParamList.h"

#include <optional>
#include <string>
#include <vector>

namespace game {

// The campaign behind a sponsored item card, for an edition that registers an IAdManager.
struct CampaignData {
    using Cards = std::optional<std::vector<std::string>>;

    std::string campaignId, name, video;
    Cards cards, boycards, girlcards;
    std::optional<ParamList> clickUrls, impressionUrls;

    CampaignData() = default;
    explicit CampaignData(const Xml&);
};

} // namespace game
