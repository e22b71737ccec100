/*
 * Turns the command line into one of four actions: printing the help, listing the scenes, playing
 * a script or opening the game in a window. Anything wrong with the options, the script file or
 * the deployment comes back as a text, where an empty one means success, and ends the program
 * through one usage error. The deployment is loaded last, once the options are final, since they
 * decide whether servers are needed at all.
 */
#include "app/Options.h"
#include "app/appNamespace.h"
#include "app/play.h"
#include "devtools/script/ScriptFile.h"
#include "game/proxy/Deployment.h"
#include "game/scenes/sceneRegistry.h"
#include "platform/input/device.h"

#include <filesystem>
#include <fmt/core.h>

using namespace app;

namespace {

// The exit code 2 sets a wrong call apart from a session that fails, which gives EXIT_FAILURE.
int usageError(const std::string& reason) {
    fmt::print(stderr, "islands: {}\nTry \"islands --help\".\n", reason);
    return 2;
}

int listScenes() {
    // The list below is drawn from the registered classes, so registration has to come first.
    registerScenes();
    for (const Class* scene : classesOfKind(Kind::Scene)) fmt::print("{}\n", scene->data->name);
    return EXIT_SUCCESS;
}

// Returns what is wrong, or an empty string. A script reaches only servers that its own command line names.
std::string loadDeployment(const Options& options) {
    // A deployment that is named is loaded even if no option asks for servers, and its errors
    // count.
    if (!options.deployment.empty()) return Deployment::load(options.deployment);
    if (!options.usesServers()) return "";
    if (!options.script.empty()) return "a script needs --deployment to use servers";
    std::error_code ignored;
    const std::string path = Deployment::defaultPath();
    // The default file is optional: if it is absent the game starts without it, but one that
    // exists must load.
    return std::filesystem::exists(path, ignored) ? Deployment::load(path) : "";
}

int runScript(const std::string& path, const std::vector<std::string>& commandLine) {
    const std::optional<ScriptFile> script = ScriptFile::read(path);
    if (!script) return usageError("cannot read the script \"" + path + '"');
    // Starts from fresh options, because those parsed in main lack the script's header and would
    // otherwise have been applied before it.
    Options options;
    std::string error = options.parse(script->options);
    if (error.empty()) error = options.parse(commandLine); // The command line overrides the script's header.
    if (error.empty()) error = loadDeployment(options);
    return error.empty() ? playScript(*script, options) : usageError(path + ": " + error);
}

} // namespace

int main(int count, char** words) {
    tuneAllocator();
    // Skips the program's own name, so count must be at least 1.
    const std::vector<std::string> commandLine(words + 1, words + count);
    Options options;
    if (const std::string error = options.parse(commandLine); !error.empty()) return usageError(error);
    if (options.help) {
        fmt::print("{}", Options::usage());
        return EXIT_SUCCESS;
    }
    if (options.listScenes) return listScenes();
    if (!options.script.empty()) return runScript(options.script, commandLine);
    const std::string error = loadDeployment(options);
    return error.empty() ? playInWindow(options) : usageError(error);
}
