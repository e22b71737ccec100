#include "app/Options.h"
#include "app/appNamespace.h"
#include "app/play.h"
#include "devtools/script/ScriptFile.h"
#include "game/scenes/sceneRegistry.h"
#include "platform/input/device.h"

#include <fmt/core.h>

using namespace app;

namespace {

int usageError(const std::string& reason) {
    fmt::print(stderr, "islands: {}\nTry \"islands --help\".\n", reason);
    return 2;
}

int listScenes() {
    registerScenes();
    for (const Class* scene : classesOfKind(Kind::Scene)) fmt::print("{}\n", scene->data->name);
    return EXIT_SUCCESS;
}

int runScript(const std::string& path, const std::vector<std::string>& commandLine) {
    const std::optional<ScriptFile> script = ScriptFile::read(path);
    if (!script) return usageError("cannot read the script \"" + path + '"');
    Options options;
    std::string error = options.parse(script->options);
    if (error.empty()) error = options.parse(commandLine); // The command line overrides the script's header.
    return error.empty() ? playScript(*script, options) : usageError(path + ": " + error);
}

} // namespace

int main(int count, char** words) {
    tuneAllocator();
    const std::vector<std::string> commandLine(words + 1, words + count);
    Options options;
    if (const std::string error = options.parse(commandLine); !error.empty()) return usageError(error);
    if (options.help) {
        fmt::print("{}", Options::usage());
        return EXIT_SUCCESS;
    }
    if (options.listScenes) return listScenes();
    return options.script.empty() ? playInWindow(options) : runScript(options.script, commandLine);
}
