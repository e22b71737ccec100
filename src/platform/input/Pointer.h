#pragma once
#include "platform/display/Stage.h"

#include <vector>

namespace platform {

// Brings the one pointer to the stage: finds the object under it and tells the listeners. A window feeds it, and so
// do tests.
//
//     Pointer finger(*stage, Pointer::Touch);
//     finger.tap({100, 50});
class Pointer {
public:
    enum Device : uint8_t { Mouse, Touch }; // touch has no hover: "over" comes with the press, "out" with the release
    explicit Pointer(Stage& stage, Device device = Mouse) : stage_(&stage), device_(device) {}

    void move(Point stage);
    void press(Point stage);
    void release();
    void tap(Point stage) { press(stage), release(); }
    void leave();  // the mouse is outside the window
    void cancel(); // the press is lost: listeners still hear its end, but no click

private:
    using Path = std::vector<Weak<DisplayObject>>; // the object found and its parents, innermost first
    Path found() const;
    void hover(const Path&);
    void end(bool clicks);
    void tell(InputKind, const Path&);

    Ref<Stage> stage_;
    Device device_;
    Path over_, pressed_;
};

} // namespace platform
