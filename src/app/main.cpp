#include "app/beach.h"
#include "platform/base/clock.h"
#include "platform/base/loop.h"
#include "platform/display/clip.h"
#include "platform/input/window.h"

#include <fmt/format.h>

using namespace platform;

int main() {
    auto stage = make<Stage>();
    Window window(*stage, "Six Islands");
    stage->add(make<app::Beach>(Window::programFolder() + "content"));
    int64_t frames = 0, counted = 0, since = Clock::milliseconds();
    while (window.open()) {
        window.takeInput();
        Loop::pass();
        Clip::playAll();
        window.paint();
        window.wait();
        ++frames;
        if (const int64_t passed = Clock::milliseconds() - since; passed >= 1000) {
            window.setTitle(
                fmt::format("Six Islands - frame {}, {:.0f} a second", frames, (frames - counted) * 1000.0 / passed));
            counted = frames;
            since += passed;
        }
    }
}
