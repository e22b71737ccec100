// The commands that wait, check and take pictures.

#include "devtools/script/Script.h"
#include "devtools/script/vocabulary.h"
#include "game/scene/Scene.h"
#include "platform/base/census.h"

#include <map>

namespace devtools {

namespace {

void untilCommand(Script& script, Arguments& arguments) {
    const double timeout = arguments.takeTrailing("within", Script::defaultTimeout);
    script.until([&] { return holds(script, arguments); }, "the condition did not hold", timeout);
    arguments.rest();
}

void expectCommand(Script& script, Arguments& arguments) {
    if (!holds(script, arguments)) throw ScriptFailure("the condition does not hold");
    arguments.rest();
}

void pictureCommand(Script& script, Arguments& arguments) {
    trace("picture: {}", script.takePicture(arguments.word()));
}

// Removes the scene, counts the objects that remain, and loads the scene again.
std::map<std::string, int> countWithoutScene(Script& script) {
    constexpr double settleTime = 2;
    script.untilSceneReady();
    Class& scene = script.shellApi->currentScene()->exactClass();
    script.wait(settleTime);
    runTurn([&] { script.shellApi->removeScene(); });
    script.wait(settleTime);
    std::map<std::string, int> counts;
    for (const ClassCount& count : census()) counts[readableName(*count.of->type)] = count.live;
    runTurn([&] { script.shellApi->loadScene(&scene); });
    script.untilSceneReady();
    return counts;
}

// The first visit may fill caches that outlive the scene; a second one must leave nothing more behind.
void checkLeaksCommand(Script& script, Arguments&) {
    std::map<std::string, int> before = countWithoutScene(script);
    std::string leaks;
    for (const auto& [name, count] : countWithoutScene(script))
        if (count > before[name]) leaks += fmt::format(" {} {},", count - before[name], name);
    if (!leaks.empty()) throw ScriptFailure("each visit to the scene leaks" + leaks.substr(0, leaks.size() - 1));
}

const ScriptCommands basicCommands{
    {"wait", [](Script& script, Arguments& arguments) { script.wait(arguments.number()); }},
    {"until", untilCommand},
    {"expect", expectCommand},
    {"picture", pictureCommand},
    {"allow", [](Script&, Arguments& arguments) { arguments.word(); }}, // Script reads these before it starts.
    {"checkLeaks", checkLeaksCommand},
};

} // namespace

} // namespace devtools
