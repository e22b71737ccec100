#include "devtools/script/RealTimeDriver.h"

#include "devtools/script/Arguments.h"
#include "game/scene/Scene.h"
#include "platform/base/Loop.h"
#include "platform/data/classes.h"
#include "platform/display/Clip.h"

#include <fmt/core.h>

namespace devtools {

namespace {

// Returns for how many milliseconds of a call the thread was not running.
template <class Call> double sleepIn(Call call) {
    const FrameMeter::Time start = FrameMeter::Time::now();
    call();
    const FrameMeter::Time taken = FrameMeter::Time::now() - start;
    return taken.wall - taken.processor;
}

} // namespace

// The wait comes first, because files arrive during it: a script must see the game as it was last drawn.
void RealTimeDriver::runFrame() {
    double slept = sleepIn([this] { window_.wait(); });
    const Time awake = Time::now();
    window_.takeInput();
    if (!window_.open()) throw ScriptFailure("the program was closed");
    Loop::pass();
    Clip::playAll();
    window_.render();
    slept += sleepIn([this] { window_.present(); });
    const Time end = Time::now();
    record(awake, end, end - std::exchange(frameStart_, end) - Time{.wall = slept});
}

// Taking a picture is the script's work, not the game's.
void RealTimeDriver::beginLine(const std::string& line) {
    if (std::exchange(line_, line).find(": picture ") != std::string::npos) frameStart_ = Time::now();
}

void RealTimeDriver::record(Time awake, Time end, Time work) {
    const Ref<Scene> scene = shellApi_->currentScene();
    if (!scene || !scene->isReady()) {
        if (!loadingSince_) loadingSince_ = awake;
        return;
    }
    const std::string name(shortName(scene->exactClass()));
    if (const auto since = std::exchange(loadingSince_, std::nullopt)) meter_.addSceneChange(end - *since, name);
    else meter_.addFrame(work, fmt::format("{}, {}", name, line_));
}

} // namespace devtools
