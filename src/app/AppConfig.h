#pragma once
// Global flags and settings. This header has no project dependencies, so every layer may include it.

#include <string>
#include <string_view>

namespace app {

struct AppConfig {
    static constexpr std::string_view ANDROID = "anrdoid", IOS = "iOS"; // The values of mobileOS.

    static inline bool production = false;
    static inline bool mobile = false;
    static inline bool storeToExternal = false; // Progress is also sent to the server.
    static inline std::string assetHost;        // The base URL for assets.
    static inline std::string appVersionString;
    static inline bool appUpdated = false;
    static inline std::string zipfilesVersion = "0.0.0"; // The version of the island packages.
    static inline std::string multiplayerZone = "Quorventia_0213";
    static inline std::string applicationUrl; // The URL that the app was loaded from.
    static inline std::string mobileOS;
    static inline bool ignoreDLC = false;
    static inline bool loadMissingPartsFromServer = true;
    static inline std::string unlockWord = "frondale"; // Unlocks the developer console.

    static std::string_view platformType() { return platformType_; }
    // Takes "desktop", "tablet" or "mobile".
    static void setPlatformType(std::string_view type) { platformType_ = type; }

private:
    static inline std::string platformType_;
};

} // namespace app
