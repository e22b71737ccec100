#pragma once
#include "platform/display/Container.h"
#include "platform/display/SystemPointer.h"
#include "platform/paint/Painter.h"

#include <optional>

namespace platform {

class TextField;

// The root of the tree. It works without a window; one that shows it follows its settings and tells it what happens.
class Stage final : public Container {
public:
    explicit Stage(double width = 960, double height = 640);

    Point size() const override { return {width_, height_}; } // what the player sees of it, whatever lies on it
    void setSize(double width, double height);                // the window fits the new picture into itself

    double frameRate = 60; // 1 to 60 a second
    Quality quality = Quality::High;
    bool fullScreen = false;
    SystemPointer systemPointer; // of the mouse

    Point screenSize; // of the whole display, in pixels
    double dotsPerInch = 160;
    Point windowSize;                // the picture is scaled evenly into it, with bars
    Signal<> resized;                // the window has another size
    Signal<> activated, deactivated; // shown again; minimised or hidden. Losing the keyboard is neither

    Matrix design() const;    // from design units: the game lays out its picture in them and scales it as one
    void paint(Pixels& onto); // all of it, scaled to the size of the pixels
    void forgetPictures() { painter_.forget(); } // painted for what was shown so far

    const std::optional<Point>& pointerPlace() const { return pointer_; } // none: outside, or not touched yet
    bool pressed() const { return pressed_; }

    Ref<TextField> focus() const; // gets what is typed
    void setFocus(TextField*);

private:
    friend class Pointer;
    double width_, height_;
    DrawList list_;
    Painter painter_;
    std::optional<Point> pointer_;
    bool pressed_ = false;
    Weak<TextField> focus_;
};

} // namespace platform
