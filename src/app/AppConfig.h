#pragma once
// The flags and settings that the whole system reads. This header needs no other, so that every layer may.

#include <string>
#include <string_view>

namespace app {

struct AppConfig {
    static constexpr std::string_view ANDROID = "anrdoid", IOS = "iOS"; // values of mobileOS

    static inline bool production = false;
    static inline bool mobile = false;
    static inline bool networkAllowed = true;
    static inline bool storeToExternal = false; // everything goes to the server too
    static inline std::string assetHost;        // its web address
    static inline std::string appVersionString;
    static inline bool appUpdated = false;
    static inline std::string zipfilesVersion = "0.0.0"; // of the island packages
    static inline std::string multiplayerZone = "Quorventia_0213";
    static inline int minimumQuality = 0;
    static inline std::string applicationUrl; // where the app was loaded from
    static inline std::string mobileOS;
    static inline bool debug = false;
    static inline bool verifyPathInManifest = false;
    static inline bool forceMobile = false;
    static inline bool ignoreDLC = false;
    static inline bool resetData = false;
    static inline bool loadMissingPartsFromServer = true;
    static inline bool suppressLoadErrorMessages = false;
    static inline bool adsActive = false;
    static inline std::string unlockWord = "frondale"; // opens the developer's console where it is locked

    static std::string_view platformType() { return forceMobile ? "mobile" : std::string_view(platformType_); }
    static void setPlatformType(std::string_view type) { platformType_ = type; } // "desktop", "tablet" or "mobile"

private:
    static inline std::string platformType_;
};

} // namespace app
