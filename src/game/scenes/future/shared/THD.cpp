/*
 * Slides a device and its clock in and out of the screen, and turns a tap on the device into one
 * of two signals. The choice hangs on shown_: while it holds a friend's id, the tap passes that id
 * on, otherwise touched is dispatched. showChar() and showtimer() both switch the taps on and off,
 * so the later call decides. The art may lack the device or the clock, and loaded() puts plain
 * objects in their place.
 */
#include "game/scenes/future/shared/THD.h"

#include "engine/ShellApi.h"
#include "engine/components/Spatial.h"
#include "game/scene/afterwards.h"
#include "game/scene/tapping.h"
#include "game/scenes/future/FutureEvents.h"
#include "platform/display/Drawing.h"
#include "platform/display/TextField.h"

#include <cmath>

namespace game::future {

namespace {
constexpr double slide = 1, clockY = 100, clockShownX = 10, clockHiddenX = -100;
constexpr Point mouth{110, -130}; // Above the device's lower left corner.

// An orange box stands in for missing art, since the player travels with the detector.
Ref<Container> plainDevice() {
    const auto box = make<Container>();
    box->drawing().lineStyle(3, 0x4B2E39).beginFill(0xF58B3C).rectangle(8, -98, 140, 90).endFill();
    return box;
}
} // namespace

THD::THD(Container* overlay) : UIView(overlay) {
    groupPrefix = "scenes/future/shared/";
    screenAsset = "thd.swf";
    defaultCursor = "";
}

void THD::loaded() {
    UIView::loaded();
    bringForward(false);
    device_ = clip("content");
    if (!device_) device_ = addArt(plainDevice(), groupContainer);
    device_.stayAwake();
    // Two widths to the left keep the device out of view until showTHD(). Its origin lies on the
    // lower edge of the screen, so its art has to reach upward, as the orange box does with y from
    // -98 to -8.
    device_.put({-2 * device_.width(), shellApi->viewportHeight});
    device_.onClick(this, &THD::pressed);
    takeTaps(false);
    for (const char* light : {"hologram", "chars"}) clip(light).setAlpha(0);
    clip("hologram").play();
    addClock();
}

Done THD::showTHD(bool show) {
    return device_.move(slide, {.x = show ? 0 : -2 * device_.width(), .ease = Ease::QuadInOut});
}

void THD::bringForward(bool forward) {
    if (!groupContainer) return; // The scene has ended.
    if (forward) container->add(groupContainer);
    else container->addAt(groupContainer, 0);
}

Character THD::voice() {
    const Point place{mouth.x, shellApi->viewportHeight + mouth.y};
    return voiceOn(*this, groupContainer, place, "thd");
}

// --- The countdown

void THD::addClock() {
    Ref<Clip> face = screen ? screen->child<Clip>("clock") : nullptr;
    if (!face) face = make<Clip>();
    face->setPointerEnabled(false);
    face->setPointerChildren(false);
    clock_ = addArt(face, container);
    clock_.stayAwake();
    clock_.toBack();
    clock_.put({clockHiddenX, clockY});

    timer = clock_->add<timerSystem::Timer>(face->child<TextField>("time"), timerSystem::Timer::TIMER, -60, false);
    timer->setTime(0, 60);
    timer->setEndTime();
    addSystem<timerSystem::TimerSystem>();
}

Done THD::showtimer(bool show) {
    takeTaps(show);
    return clock_.move(slide, {.x = show ? clockShownX : clockHiddenX, .ease = Ease::QuadInOut});
}

void THD::setCounting(bool counting) {
    constexpr int ticking = 10;
    timer->active = counting;
    const TimeData& left = timer->time;
    // The exchange comes last, so a minute is remembered only when it ticks. At 9 minutes the
    // first frame stores 9 and sounds, and the following frames find 9 and stay quiet.
    if (counting && !left.hours && left.minutes < ticking && std::exchange(tickedMinute_, left.minutes) != left.minutes)
        sound("effects/activity_tick.mp3");
}

Done THD::tellTime() {
    sound("effects/activity_beep.mp3");
    // With a full hour left the minutes alone would read 0. Otherwise 37 gives 7.4, so 35 is said,
    // and 38 gives 7.6, so 40.
    const double minutes = timer->time.hours ? 60 : timer->time.minutes;
    return voice().say("kidnap_alert_" + std::to_string(static_cast<int>(std::round(minutes / 5)) * 5));
}

void THD::bringClockForward(bool forward) {
    if (forward) clock_.toFront();
    else clock_.toBack();
}

// --- Time travel

void THD::showChar(const std::string& id, bool show) {
    if (!show && id != shown_) return; // The player stands at the next case already.
    // The player may reach the next case before the last one was put out.
    if (show && !shown_.empty() && id != shown_) clip(shown_ + "Btn").stop(0);
    shown_ = show ? id : "";
    if (show) clip("chars").stop(id);
    clip(id + "Btn").stop(show ? 1 : 0);
    for (const char* light : {"hologram", "chars"}) clip(light).move(slide, {.alpha = show ? 1. : 0.});
    takeTaps(show);
    // A loop that still runs picks up the new friend by itself, since blink() reads shown_ in each
    // round. A second one would swell the same button twice.
    if (show && blinking_.isOver()) blinking_ = blink();
}

// The lit button swells from time to time, so that nobody overlooks it.
Story THD::blink() {
    while (!shown_.empty() && device_) {
        const Thing light = clip(shown_ + "Btn");
        if (!light) co_return;
        const double size = light->get<Spatial>()->scaleX;
        await(light.move(0.25, {.scale = 1.2 * size, .ease = Ease::QuadOut}));
        await(light.move(0.25, {.scale = size, .ease = Ease::QuadIn}));
        await(wait(0.8));
    }
}

void THD::takeTaps(bool takes) { setTappable(device_, takes); }

void THD::pressed() {
    if (shown_.empty()) touched.dispatch();
    else lightPressed.dispatch(shown_);
}

} // namespace game::future
