// The part of the facade that serves the developer tools.

#include "app/AppConfig.h"
#include "devtools/DevTools.h"
#include "engine/ShellApi.h"
#include "engine/managers/FileManager.h"
#include "engine/managers/ManifestCheckManager.h"
#include "platform/base/trace.h"
#include "platform/net/PageBridge.h"

#include <fmt/format.h>

namespace engine {

void ShellApi::log(const std::string& text, const Object* source, bool replace) const {
    if (devTools) devTools->console->log(text, source, replace);
}
void ShellApi::logError(const std::string& text, const Object* source) const {
    if (devTools) devTools->console->logError(text, source);
}

void ShellApi::toggleConsole() const {
    if (devTools) devTools->toggleConsole();
}
void ShellApi::showConsole() const {
    if (devTools) devTools->showConsole();
}
void ShellApi::hideConsole() const {
    if (devTools) devTools->hideConsole();
}

// Unlike the console methods, this does not depend on devTools: the text goes to the page's "dbug"
// function and to the trace.
void ShellApi::logWWW(const std::string& text) const {
    PageBridge::current().call("dbug", {text});
    trace("logWWW : {}", text);
}

std::string ShellApi::generateInternalLink(const std::vector<std::string>& parts) const {
    const std::string link = fmt::format("mox://{}", fmt::join(parts, "/"));
    logWWW("generateInternalLink(): moxURL = |" + link + "|");
    return link;
}

const std::string& ShellApi::serverPrefix() const { return AppConfig::assetHost; }

// Writes nothing when there is no manifest manager.
void ShellApi::outputLog() const {
    const Ref<ManifestCheckManager> manifests = fileManager()->manifestCheckManager();
    if (!manifests) return;
    // One file per line, with no header and no newline after the last one.
    const std::string list = fmt::format("{}", fmt::join(manifests->loadedFiles(), "\n"));
    // The span only points into `list`, which therefore has to live until createFile() returns.
    fileManager()->createFile({reinterpret_cast<const uint8_t*>(list.data()), list.size()}, "assetsInUse.csv");
}

} // namespace engine
