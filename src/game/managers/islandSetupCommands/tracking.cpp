// The analytics steps of a scene change.

#include "engine/ShellApi.h"
#include "engine/managers/GroupManager.h"
#include "engine/systems/PerformanceMonitorSystem.h"
#include "engine/util/PlatformUtils.h"
#include "game/data/TrackingEvents.h"
#include "game/managers/SceneManager.h"
#include "game/managers/islandSetupCommands/islandSteps.h"
#include "platform/base/Clock.h"

namespace game {

void TrackSceneExit::execute() {
    ShellApi& shell = *shellApi;
    // The shell must still describe the old scene at this point. Nothing is tracked when the
    // island is empty, or when the change names the same island and scene again, but the step
    // still completes so that the change goes on.
    const bool leaves =
        !shell.island.empty() && (shell.island != change->island || shell.sceneName != change->sceneName);
    if (!leaves) return complete();
    shell.track("TimeSpentInScene", {.numValLabel = "TimeSpent", .numVal = shell.sceneManager()->secondsInScene()});

    const Ref<PerformanceMonitorSystem> monitor =
        shell.groupManager()->systemManager()->getSystem<PerformanceMonitorSystem>();
    // The choice is the rate rounded to the nearest ten: 57.4 gives 60, with 57 as the exact
    // value. A rate below 5, or no monitor, gives 0, and then neither this event nor the uptime is
    // tracked.
    const double rate = monitor ? monitor->averageFrameRate() : 0, tens = std::round(rate / 10) * 10;
    if (tens != 0) {
        shell.track("AverageSceneFrameRate",
                    {.choice = toText(tens), .numValLabel = "FrameRate", .numVal = std::round(rate)});
        const int uptime = shell.networkUptimePercentage();
        shell.track("NetworkUptimePercentage",
                    {.choice = toText(uptime), .numValLabel = "NetworkUptimePercentage", .numVal = double(uptime)});
    }
    complete();
}

void TrackSceneLoaded::execute() {
    ShellApi& shell = *shellApi;
    // The duration runs from the request for the change to this step, so it includes the steps
    // before this one.
    if (!PlatformUtils::inBrowser())
        shell.track("LoadingDuration", {.choice = shell.sceneName,
                                        .subChoice = shell.island,
                                        .numValLabel = "LoadingDuration",
                                        .numVal = double(Clock::milliseconds() - change->requested)});
    shell.track(TrackingEvents::SCENE_LOADED, {.choice = shell.islandName, .subChoice = shell.sceneName});
    shell.trackPageView();
    complete();
}

} // namespace game
