/*
 * Applies the build's settings before it creates a shell, so the start-up steps find them in
 * place. The shell's completion then triggers postBuild, which sets the package version and labels
 * the console. Local storage is written out on deactivation as well as on destruction, because a
 * phone may end a program in the background without running its destructors.
 */
#include "app/MobileApp.h"

#include "app/AppConfig.h"
#include "app/MobileShell.h"
#include "devtools/DevTools.h"
#include "platform/base/trace.h"
#include "platform/files/LocalStore.h"

namespace app {

namespace {
Ref<Shell> shellFor(Edition edition, Stage* stage) {
    switch (edition) {
    case Edition::Browser: return make<BrowserShell>(stage);
    case Edition::Desktop: return make<DesktopShell>(stage);
    default: return make<AndroidShell>(stage);
    }
}
} // namespace

MobileApp::MobileApp(Stage* stage, Edition edition, bool baseSteps) {
    applySettings(edition);
    shell_ = baseSteps ? make<BaseShell>(stage) : shellFor(edition, stage);
    shell_->complete.addOnce(this, &MobileApp::postBuild);
    stage->deactivated.add(this, [] { LocalStore::writeAll(); });
}

MobileApp::~MobileApp() { LocalStore::writeAll(); }

void MobileApp::applySettings(Edition edition) {
    AppConfig::ignoreDLC = edition != Edition::Touch;
    AppConfig::storeToExternal = edition == Edition::Browser;
    AppConfig::production = isProductionBuild;
    AppConfig::assetHost = isProductionBuild ? assetHostPrd : assetHostTest;
    AppConfig::appVersionString = appVersionNumber;
}

void MobileApp::postBuild() const {
    AppConfig::zipfilesVersion = appVersionNumber;
    std::string& version = shell_->shellApi->devTools->console->versionString;
    // Puts the app's version before the console's own: "2.0" becomes "1.5.23 <2.0>".
    version = fmt::format("{} <{}>", appVersionNumber, version);
}

} // namespace app
