#include "app/MobileApp.h"

#include "app/AppConfig.h"
#include "app/DebugConfig.h"
#include "app/MobileShell.h"
#include "devtools/DevTools.h"
#include "platform/base/trace.h"
#include "platform/files/LocalStore.h"

namespace app {

MobileApp::MobileApp(Stage* stage, std::string_view mode, bool baseSteps) {
    const bool desktop = mode == DebugConfig::MODE_DESKTOP, browser = mode == DebugConfig::MODE_BROWSER;
    DebugConfig::setFlags(mode);
    AppConfig::ignoreDLC = desktop || browser;
    preBuild();
    if (baseSteps) shell_ = make<BaseShell>(stage);
    else if (browser) shell_ = make<BrowserShell>(stage);
    else if (desktop) shell_ = make<DesktopShell>(stage);
    else shell_ = make<AndroidShell>(stage);
    shell_->complete.addOnce(this, &MobileApp::postBuild);
    stage->deactivated.add(this, [] { LocalStore::writeAll(); });
}

MobileApp::~MobileApp() { LocalStore::writeAll(); }

void MobileApp::preBuild() const {
    AppConfig::debug = isDebugBuild;
    if (!AppConfig::debug) AppConfig::forceMobile = AppConfig::verifyPathInManifest = AppConfig::resetData = false;
    AppConfig::production = isProductionBuild;
    AppConfig::assetHost = isProductionBuild ? assetHostPrd : assetHostTest;
    AppConfig::appVersionString = appVersionNumber;
}

void MobileApp::postBuild() const {
    AppConfig::zipfilesVersion = appVersionNumber;
    std::string& version = shell_->shellApi->devTools->console->versionString;
    version = fmt::format("{} <{}>", appVersionNumber, version);
}

} // namespace app
