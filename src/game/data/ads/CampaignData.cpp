/*
 * Reads a campaign from the child elements of its XML. The card and URL lists stay optional, so a
 * list that is absent differs from one that is present but empty.
 */
#include "game/data/ads/CampaignData.h"

#include "engine/util/DataUtils.h"
#include "platform/base/trace.h"

namespace game {

namespace {
CampaignData::Cards cardsOf(const Xml& list) {
    if (!list) return {};
    std::vector<std::string> cards;
    for (const Xml& card : list.children()) cards.push_back(card.text());
    return cards;
}
std::optional<ParamList> urlsOf(const Xml& list, std::string_view childName) {
    // The children carry the singular name, such as "clickUrl" in "clickUrls"; others are not
    // read.
    return list ? std::optional(ParamList(list, childName)) : std::nullopt;
}
} // namespace

CampaignData::CampaignData(const Xml& xml)
    : campaignId(DataUtils::getString(xml.child("campaignId"))),
      name(DataUtils::getString(xml.child("name"))),
      video(DataUtils::getString(xml.child("video"))),
      cards(cardsOf(xml.child("cards"))),
      boycards(cardsOf(xml.child("boycards"))),
      girlcards(cardsOf(xml.child("girlcards"))),
      clickUrls(urlsOf(xml.child("clickUrls"), "clickUrl")),
      impressionUrls(urlsOf(xml.child("impressionUrls"), "impressionUrl")) {
    // An empty id or name is logged, not rejected: the object is still built.
    if (campaignId.empty()) trace("Error :: CampaignData :: campaignId must be specified.{}", xml.markup());
    if (name.empty()) trace("Error :: CampaignData :: campaignName must be specified.");
}

} // namespace game
