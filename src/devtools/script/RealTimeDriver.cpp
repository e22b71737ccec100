#include "devtools/script/RealTimeDriver.h"

#include "devtools/script/Arguments.h"
#include "game/scene/Scene.h"
#include "platform/base/Loop.h"
#include "platform/data/classes.h"
#include "platform/display/Clip.h"

#include <fmt/core.h>

namespace devtools {

void RealTimeDriver::runFrame() {
    window_.takeInput();
    if (!window_.open()) throw ScriptFailure("the program was closed");
    Loop::pass();
    Clip::playAll();
    window_.render();
    const Time rendered = Time::now();
    window_.present();
    window_.wait();
    record(rendered, Time::now());
}

// Taking a picture is the script's work, not the game's.
void RealTimeDriver::beginLine(const std::string& line) {
    if (std::exchange(line_, line).find(": picture ") != std::string::npos) frameStart_ = Time::now();
}

void RealTimeDriver::record(Time rendered, Time end) {
    const Time start = std::exchange(frameStart_, end);
    const Ref<Scene> scene = shellApi_->currentScene();
    if (!scene || !scene->isReady()) {
        if (!loadingSince_) loadingSince_ = start;
        return;
    }
    const std::string name(shortName(scene->exactClass()));
    if (const auto since = std::exchange(loadingSince_, std::nullopt))
        return meter_.addSceneChange(rendered - *since, name);
    const double whileWaiting = (end - rendered).processor; // The wall clock would count the sleep.
    meter_.addFrame(rendered - start + Time{whileWaiting, whileWaiting}, fmt::format("{}, {}", name, line_));
}

} // namespace devtools
