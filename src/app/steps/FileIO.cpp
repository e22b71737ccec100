/*
 * Registers the file manager and reports each file it cannot read, both to tracking and to the
 * log. The mobile step adds native file access on top.
 */
#include "app/AppConfig.h"
#include "app/steps/steps.h"
#include "engine/device/NativeFileMethods.h"
#include "engine/device/Platform.h"
#include "engine/managers/FileManager.h"
#include "platform/base/trace.h"

namespace app {

Story FileIO::build() {
    createFileManager();
    co_return built();
}

void FileIO::createFileManager() {
    shellApi->addManager(make<FileManager>())->ioError.add(this, &FileIO::handleIOError);
}

void MobileStepFileIO::createFileManager() {
    // The base method registers the manager that the next lines extend. Without DLC no native
    // methods are attached.
    FileIO::createFileManager();
    if (!AppConfig::ignoreDLC)
        shellApi->fileManager()->setNativeMethods(shellApi->platform->getInstance<INativeFileMethods>());
}

void FileIO::handleIOError(const std::string& place, const std::string& problem) {
    shellApi->track("MissingAsset", {.choice = place, .subChoice = problem});
    trace("FileManager :: IO Error : {} : {}", place, problem);
}

} // namespace app
