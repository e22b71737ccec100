/*
 * Registers the file manager for mobile play, with native file access unless DLC is ignored. Files
 * that cannot be read are tracked and logged, and in some setups also shown as errors.
 */
#include "app/AppConfig.h"
#include "app/steps/steps.h"
#include "engine/device/NativeFileMethods.h"
#include "engine/device/Platform.h"
#include "engine/managers/FileManager.h"
#include "game/util/ProxyUtils.h"
#include "platform/base/trace.h"

namespace app {

Story MobileStepFileIO::build() {
    shellApi->addManager(make<FileManager>());
    shellApi->fileManager()->ioError.add(this, &MobileStepFileIO::handleIOError);
    if (!AppConfig::ignoreDLC)
        shellApi->fileManager()->setNativeMethods(shellApi->platform->getInstance<INativeFileMethods>());
    co_return built();
}

void MobileStepFileIO::handleIOError(const std::string& place, const std::string& problem) {
    shellApi->track("MissingAsset", {.choice = place, .subChoice = problem});
    trace("FileManager :: IO Error : {} : {}", place, problem);
    // All three must hold: debugging is on, the messages are not suppressed and the application's
    // URL is that of a test server. Tracking and the log above do not depend on them.
    if (AppConfig::debug && !AppConfig::suppressLoadErrorMessages &&
        ProxyUtils::isTestServer(AppConfig::applicationUrl))
        shellApi->logError(place + " : " + problem);
}

} // namespace app
