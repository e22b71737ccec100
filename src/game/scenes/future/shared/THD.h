#pragma once
// The time-hole detector, a device in the lower left corner. In the museum it shows who stands in the nearest case, and
// a lit button that leads to that friend. Where Zendell is expected, it speaks and counts the minute.

#include "game/scene/Character.h"
#include "game/systems/timerSystem/clocks.h"
#include "game/ui/UIView.h"

namespace game::future {

class THD : public UIView {
public:
    static constexpr char URL[] = "scenes/future/shared/thd.swf"; // Must be in the cache when the device is added.

    explicit THD(Container* overlay);
    void loaded() override;

    Done showTHD(bool show = true);         // Slides the device in or out.
    Character voice();                      // Says the lines of "thd".
    Signal<> touched;                       // Dispatched by a tap on the device while it counts.
    void takeTaps(bool takes);              // Otherwise a finger on the device steers the player.
    void bringForward(bool forward = true); // In front of popups, or back below the HUD.

    // --- The countdown, from 60 short minutes
    Done showtimer(bool show = true); // Slides the clock in or out. It starts and stops with setCounting().
    void setCounting(bool counting);  // Call this in each frame. The last ten minutes tick.
    bool isTimeUp() const { return timer->time.reachedTime(TimeData(), false); }
    Done tellTime();                             // Says how many minutes are left, to the next five.
    void bringClockForward(bool forward = true); // In front of a popup, or back below the HUD.
    Ref<timerSystem::Timer> timer;

    // --- Time travel. Shows a friend and lights the button that leads there, or puts both out.
    void showChar(const std::string& id, bool show = true);
    Signal<const std::string&> lightPressed; // Dispatched with the friend's id.

private:
    Story blink();
    void pressed();
    void addClock();

    Thing device_, clock_;
    int tickedMinute_ = -1;
    std::string shown_; // The friend whose button is lit.
    Story blinking_;
};

} // namespace game::future
