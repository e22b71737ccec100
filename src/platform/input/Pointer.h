#pragma once
#include "platform/display/Stage.h"

#include <vector>

namespace platform {

// Dispatches mouse or touch input to the stage: hit-tests, then bubbles the event from the object hit up to the root. A
// Click means that the press was a tap, and goes to what was under it when it began. The window, tests and scripts feed
// it.
//
//     Pointer finger(*stage, Pointer::Touch);
//     finger.tap({100, 50});
class Pointer {
public:
    // Touch has no hover: Over comes with the press and Out with the release.
    enum Device : uint8_t { Mouse, Touch };
    explicit Pointer(Stage& stage, Device device = Mouse) : stage_(&stage), device_(device) {}

    void move(Point place);
    void press(Point place);
    void release();
    void tap(Point place) { press(place), release(); }
    void leave();  // The mouse has left the window.
    void cancel(); // Ends the press without a click.

private:
    using Path = std::vector<Weak<DisplayObject>>; // The object hit and its ancestors, innermost first.
    Path hitPath() const;
    double fingertip() const; // In the stage's units.
    void begin(Press&, Point place, const Path&);
    void hover(const Path&);
    void end(bool taps);
    void dispatch(InputKind, const Path&);

    Ref<Stage> stage_;
    Device device_;
    Path over_;
};

} // namespace platform
