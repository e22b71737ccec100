#pragma once
#include "app/Shell.h"

namespace app {

// Who plays, and on what. Each edition has its own list of start-up steps.
enum class Edition : uint8_t { Touch, Desktop, Browser };

// The application: it applies this build's settings, runs the start-up steps and then the game.
class MobileApp : public Object {
public:
    // Raise it when an island has changed: apps in use go on with the packages of their own version.
    static constexpr char appVersionNumber[] = "1.5.23";
#ifdef ISLANDS_PRODUCTION
    static constexpr bool isProductionBuild = true;
#else
    static constexpr bool isProductionBuild = false;
#endif
    // The hosts from which files that are missing locally are fetched.
    static constexpr char assetHostPrd[] = "https://localhost/islands/", assetHostTest[] = "http://localhost/islands/";

    // `baseSteps` runs the base list of start-up steps instead of the edition's.
    MobileApp(Stage*, Edition, bool baseSteps = false);
    ~MobileApp() override;

    const Ref<Shell>& shell() const { return shell_; }

private:
    static void applySettings(Edition);
    void postBuild() const;

    Ref<Shell> shell_;
};

} // namespace app
