#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Xml.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace game {

// Where the room server is, except on phones and tablets, whose host is that of "game/comm.xml".
struct MultiplayerHosts {
    std::string developmentHost, liveHost;
    std::vector<std::string> liveSites; // The live host serves a program whose address contains one of these.
    std::optional<uint16_t> port;       // Replaces the protocol's port, on every device.
};

// The credentials and addresses of one installation (docs/servers.md). They come from a file outside the program. Each
// is empty by default, and an empty one is not used.
struct Deployment {
    std::string recordStoreCredential; // "user:password"
    std::string accountHomePage;       // Names the site that the players' accounts belong to.
    std::string activityBase;          // The IRI, ending in "/", with which those of all activities begin.
    std::string defaultSecureHost;     // Where the gateway is if the game host does not say: "https://example.org".
    std::string errorReportAddress, errorReportKey;
    std::string testAccountUserName, testAccountPassword; // Plays without a server, in development builds.
    Xml dataStore;                                        // Replaces the `config` entries of the platform's "comm.xml".
    Xml site;                                             // Replaces the hosts of "game/comm.xml".
    MultiplayerHosts multiplayer;

    static Deployment fromXml(const Xml& root);
    static Deployment& current();
    static std::string defaultPath();
    // Makes a file's settings the current ones. Returns what is wrong with it, or an empty string.
    [[nodiscard]] static std::string load(const std::string& nativePath);

    [[nodiscard]] bool hasTestAccount() const;
};

} // namespace game
