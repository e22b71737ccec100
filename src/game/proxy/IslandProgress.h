#pragma once
#include "game/data/profile/ProfileData.h"

namespace game {

// What a player has achieved on one island, as it travels between the device and the server.
struct IslandProgress {
    ProfileData::Names events, items;
    ValueMap userFields;

    [[nodiscard]] static IslandProgress of(const ProfileData& player, const std::string& island);
    [[nodiscard]] static IslandProgress from(const ValueMap& document); // Leaves out what is malformed.
    void copyTo(ProfileData& player, const std::string& island) const;

    [[nodiscard]] ValueMap document() const;
    [[nodiscard]] std::string digest() const;

    // How often the island was restarted. What was achieved before the last restart no longer counts.
    static constexpr std::string_view RESTARTS = "restarts"; // Its user field.
    [[nodiscard]] double restarts() const;

    friend bool operator==(const IslandProgress&, const IslandProgress&) = default;
};

// Whether the server has yet to confirm the island's latest progress.
[[nodiscard]] bool hasUnsentProgress(const ProfileData& player, const std::string& island);

// Joins the progress of this device with that of the server, so that nothing achieved on either side is lost. The side
// that includes all events of the other is the later one and holds as it is, with what the player has given away.
[[nodiscard]] IslandProgress joined(const IslandProgress& device, const IslandProgress& server, bool deviceHasUnsent);

// Takes away there only what this device has lost since `before`, so that what another device has saved stays.
[[nodiscard]] IslandProgress updated(IslandProgress server, const IslandProgress& before, const IslandProgress& device);

} // namespace game
