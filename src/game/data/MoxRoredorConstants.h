#pragma once
#include <string_view>

// Names that this edition shares with its servers and its islands' data.
namespace game::MoxRoredorConstants {

constexpr std::string_view ISLAND_DATA_STATE_ID = "islandData", PLAYER_LOOK_STATE_ID = "playerLook",
                           SETTINGS_PANEL_STATE_ID = "settingsPanel", PLAYER_INFO_STATE_ID = "playerInfo";

// Event prefixes, followed by a number or a lesson's name. "get" requests a star, "got" records it.
constexpr std::string_view GET_SILVER_STAR = "get_silver_star_", GET_GOLD_STAR = "get_gold_star_",
                           GOT_SILVER_STAR = "got_silver_star_", GOT_GOLD_STAR = "got_gold_star_", PASSED = "passed_";

} // namespace game::MoxRoredorConstants
