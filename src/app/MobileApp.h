#pragma once
#include "app/Shell.h"

namespace app {

// The program: the settings of this build, then its start, then the game.
class MobileApp : public Object {
public:
    static constexpr char appVersionNumber[] = "1.5.23";
    static constexpr bool isProductionBuild = false, isDebugBuild = false;
    // Where files are asked for that this device lacks.
    static constexpr char assetHostPrd[] = "https://localhost/islands/", assetHostTest[] = "http://localhost/islands/";

    MobileApp(Stage*, std::string_view mode); // one of DebugConfig's
    ~MobileApp() override;

    const Ref<Shell>& shell() const { return shell_; }
    void command(const std::string& line, Done& over, bool& known) const; // as if typed into the console

private:
    void preBuild() const;
    void postBuild() const;

    Ref<Shell> shell_;
};

} // namespace app
