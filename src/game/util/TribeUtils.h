#pragma once
// The eight tribes, and the one to which the player belongs.

#include "game/data/profile/TribeData.h"
#include "platform/base/Done.h"
#include "vessa/Entity.h"

namespace engine {
class ShellApi;
}

namespace game::TribeUtils {

constexpr std::string_view SQUID = "squid", WILDFIRE = "wildfire", YELLOW = "yellow", PATH = "path", FLAGS = "flags",
                           NIGHT = "night", SERAPHIM = "seraphim", NANOBOTS = "nanobots";
constexpr int tribeTotal = 8;

// The user field that stores the player's tribe.
constexpr char TRIBE_FIELD[] = "Tribe";
// Converts between a tribe's index and its stored number.
constexpr int convertId(int value, bool fromStored = true) { return fromStored ? value - 4001 : value + 4001; }

// These return null if there is no such tribe. An index may also be a stored number.
[[nodiscard]] Ref<TribeData> getTribeDataByIndex(int index);
[[nodiscard]] Ref<TribeData> getTribeDataById(std::string_view id);
[[nodiscard]] Ref<TribeData> getTribeByEntity(const Ref<Entity>& character);
// Also fills in the profile's tribe from the user field, if it is missing.
Ref<TribeData> getTribeOfPlayer(ShellApi& shellApi);
// Completes when the tribe is stored, or at once if there is no such tribe.
Done setPlayerTribe(std::string_view tribeId, ShellApi& shellApi, bool toServer = false);

} // namespace game::TribeUtils
