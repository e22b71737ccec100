/*
 * Gathers constants for campaigns in two namespaces, one for files and lookup names and one for
 * campaign types. Everything is constexpr, so several sources can include the header without
 * duplicate definitions.
 */
#pragma once
#include <array>
#include <string_view>

// The files and names of campaigns, for an edition that registers an IAdManager.
namespace game::AdvertisingConstants {

constexpr std::string_view AD_PATH_KEYWORD = "limited", AD_ISLAND = "Custom", CAPPED_TYPE = "capped";

// Names with a leading slash need no trailing slash on the folder before them. The two under
// "limited" already hold their folder, which repeats AD_PATH_KEYWORD.
constexpr std::string_view CAMPAIGN_FILE = "/campaign.xml", CLASSES_FILE = "/classes.xml",
                           VERSION_FILE = "/version.xml", MANIFEST_FILE = "/zipmanifest.xml",
                           AD_SETTINGS_FILE = "limited/adSettings.xml", AD_LOCAL_FILE = "limited/localAdData.xml",
                           ZIP_DIRECTORY = "/zipfiles/ads/";

constexpr std::string_view TRACKING_CARD_ENLARGED = "CardEnlarged";
constexpr char CAMPAIGN_SCENE_DELIMITER = '|', CAMPAIGN_ALIAS_DELIMITER = '|';

// Lower case, so AD_ISLAND ("Custom") matches no entry unless its case is changed first.
constexpr std::array<std::string_view, 3> NON_ISLANDS = {"start", "map", "custom"};
// The same strings as MOBILE_AD_ISLAND1 to MOBILE_AD_ISLAND3 below; change them together.
constexpr std::array<std::string_view, 3> MMQ_LIST = {"Mobile Ad Island 1", "Mobile Ad Island 2", "Mobile Ad Island 3"};

} // namespace game::AdvertisingConstants

namespace game::AdCampaignType {

// AdData::isMobileType searches for "Mobile", so the mobile types must keep that word and the
// others must not contain it.
constexpr std::string_view WRAPPER = "Wrapper", MAIN_STREET = "Main Street", BILLBOARD = "Billboard",
                           VENDOR_CART = "Vendor Cart", AUTOCARD = "AutoCard", NPC_FRIEND = "NPC Friend",
                           MOBILE_MAIN_STREET = "Mobile Main Street", MOBILE_BILLBOARD = "Mobile Billboard",
                           MOBILE_VENDOR_CART = "Mobile Vendor Cart", MOBILE_AUTOCARD = "Mobile AutoCard",
                           MOBILE_NPC_FRIEND = "Mobile NPC Friend", MOBILE_AD_ISLAND_BASE = "Mobile Ad Island",
                           MOBILE_AD_ISLAND1 = "Mobile Ad Island 1", MOBILE_AD_ISLAND2 = "Mobile Ad Island 2",
                           MOBILE_AD_ISLAND3 = "Mobile Ad Island 3", PER_USER_CAP_GROUP = "Per-User Cap Group";

} // namespace game::AdCampaignType
