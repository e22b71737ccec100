#pragma once
#include "platform/input/Keys.h"
#include "platform/input/Pointer.h"

#include <memory>
#include <string>

namespace platform {

// Shows the stage and feeds it what the player does.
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

    bool open() const { return open_; } // until the player closes it, or when there is no screen
    void close() { open_ = false; }

    void takeInput();
    void paint(); // nothing while it can't be seen
    void wait();  // until the next frame is due

    const Pixels& picture() const { return picture_; } // as last painted

private:
    struct System; // its library's side
    bool start(const std::string& title);
    void follow(); // the stage's settings
    void followPointer();
    void layOut();
    void hidden(bool);
    void flushMove();
    Point onStage(int x, int y) const;

    Ref<Stage> stage_;
    Pointer pointer_;
    Keys keys_;
    std::unique_ptr<System> system_;
    Pixels picture_;
    bool open_ = false, hidden_ = false;
};

} // namespace platform
