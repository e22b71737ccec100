/*
 * Installs the two packages that the game needs before its first scene, one after the other,
 * behind a splash that tells the progress. With DLC ignored there is nothing to do. The splash
 * outlives the step and leaves when the shell reports that the start is complete.
 */
#include "app/AppConfig.h"
#include "app/Shell.h"
#include "app/Splash.h"
#include "app/steps/steps.h"
#include "engine/managers/ScreenManager.h"
#include "game/managers/DLCManager.h"
#include "platform/base/trace.h"

namespace app {

Story MobileStepInstallHomeFiles::build() {
    if (AppConfig::ignoreDLC) co_return built();
    // After a failed install the splash is still there, so another run of the step uses it again.
    if (!splash_) showSplash();
    for (const char* package : {"map", "start"}) {
        if (shellApi->dlcManager()->isInstalled(package)) continue;
        splash_->setText(fmt::format("Installing {} files...", package));
        await(install(package));
        // Ends without a result of its own, because the error handler in install has already
        // reported the failure.
        if (!installed_) co_return;
        trace("MobileStepInstallHomeFiles :: {} is installed", package);
    }
    splash_->setText("Game Files Installed.");
    co_return built();
}

void MobileStepInstallHomeFiles::showSplash() {
    splash_ = make<Splash>(shellApi->viewport());
    shellApi->screenManager()->overlayContainer->add(splash_);
    shellApi->loadFile(shellApi->assetPrefix() + "splash.swf", {splash_.get(), &Splash::setPicture});
    // Clears the member as well as the screen, so no reference to a removed splash remains.
    const auto leave = [this] { std::exchange(splash_, nullptr)->removeFromParent(); };
    shell->complete.addOnce(this, leave);
}

Done MobileStepInstallHomeFiles::install(const std::string& package) {
    Done over;
    const auto complete = [this](const Done& over) {
        installed_ = true;
        over.finish();
    };
    const auto error = [this](DLCContentData* content, const std::string& package, const Done& over) {
        // Names the very file that failed if it is known: "start.misc" is reported as
        // "start.misc.zip". Otherwise the package's name has to do.
        failed(content && !content->currentFile.empty() ? content->currentFile + ".zip" : package);
        over.finish();
    };
    // Reset before loading starts, since a success left over from the previous package would hide
    // a failure of this one.
    installed_ = false;
    shellApi->dlcManager()->loadContentById(
        package, {.complete = {this, complete, over}, .error = {this, error, package, over}});
    return over;
}

} // namespace app
