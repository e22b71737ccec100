#pragma once
#include "platform/input/Keys.h"
#include "platform/input/Pointer.h"
#include "platform/paint/RetainedFrame.h"

#include <memory>
#include <string>

namespace platform {

// The application window, which presents the stage and feeds it input.
//
//     while (window.open()) {
//         window.takeInput();
//         Loop::pass();
//         window.paint();
//         window.wait();
//     }
class Window {
public:
    Window(Stage&, const std::string& title, Pointer::Device = Pointer::Mouse);
    ~Window();

    bool open() const { return open_; } // False once closed, or if there is no display.
    void close() { open_ = false; }

    void setIcon(Pixels icon); // The icon must be opaque.

    void takeInput();
    void paint();   // Does nothing while the window is hidden.
    void render();  // The first half of paint(): draws the frame.
    void present(); // The second half: shows it, which may wait for vsync.
    void wait();    // Waits until the next frame is due.

    const Pixels& picture() const { return frame_.pixels(); } // Returns the last rendered frame.

private:
    struct System; // The SDL state.
    bool start(const std::string& title);
    void syncWithStage(); // Applies the stage's settings to the window.
    void syncCursor();
    void layOut();
    void setHidden(bool hidden);
    void flushMove();
    Point onStage(int x, int y) const;

    Ref<Stage> stage_;
    Pointer pointer_;
    Keys keys_;
    std::unique_ptr<System> system_;
    RetainedFrame frame_;
    bool open_ = false, hidden_ = false;
};

} // namespace platform
