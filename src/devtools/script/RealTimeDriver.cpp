#include "devtools/script/RealTimeDriver.h"

#include "devtools/script/Arguments.h"
#include "game/scene/Scene.h"
#include "platform/base/Loop.h"
#include "platform/data/classes.h"
#include "platform/display/Clip.h"

#include <algorithm>
#include <fmt/core.h>
#include <sys/resource.h>

namespace devtools {

// The wait comes first, because files arrive during it: a script must see the game as it was last drawn.
void RealTimeDriver::runFrame() {
    window_.wait();
    window_.takeInput();
    if (!window_.open()) throw ScriptFailure("the program was closed");
    const Time::time_point start = Time::now();
    Loop::pass();
    Clip::playAll();
    window_.render();
    record(start);
    window_.present();
}

void RealTimeDriver::record(Time::time_point frameStart) {
    const auto millisecondsSince = [](Time::time_point start) {
        return std::chrono::duration<double, std::milli>(Time::now() - start).count();
    };
    const Ref<Scene> scene = shellApi_->currentScene();
    if (!scene || !scene->isReady()) {
        if (!loadingSince_) loadingSince_ = frameStart;
    } else if (const auto since = std::exchange(loadingSince_, std::nullopt)) {
        sceneChanges_ +=
            fmt::format("scene {}: {:.0f} ms\n", shortName(scene->exactClass()), millisecondsSince(*since));
    } else frameTimes_.push_back(millisecondsSince(frameStart));
}

std::string RealTimeDriver::report() const {
    std::vector<double> times = frameTimes_;
    std::ranges::sort(times);
    const auto percentile = [&](size_t percent) {
        return times.empty() ? 0 : times[(times.size() - 1) * percent / 100];
    };
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return fmt::format(
        "{} frames: median {:.2f} ms, 99th percentile {:.2f} ms, worst {:.2f} ms\n{}peak memory: {} MB\n", times.size(),
        percentile(50), percentile(99), percentile(100), sceneChanges_, usage.ru_maxrss / 1024);
}

} // namespace devtools
