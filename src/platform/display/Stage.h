#pragma once
#include "platform/display/Container.h"
#include "platform/display/SystemPointer.h"
#include "platform/display/Press.h"
#include "platform/paint/Painter.h"

#include <optional>

namespace platform {

class TextField;

// The root of the display tree. It works without a window; a window follows its settings and feeds it events.
class Stage final : public Container {
public:
    explicit Stage(double width = 960, double height = 640);

    // Returns the size of the viewport, regardless of the content.
    Point size() const override { return {width_, height_}; }
    // Resizes the viewport; the window rescales it to fit.
    void setSize(double width, double height);

    double frameRate = 60; // In frames per second, from 1 to 60.
    Quality quality = Quality::High;
    bool fullScreen = false;
    SystemPointer systemPointer; // The mouse cursor.

    Point screenSize; // The size of the monitor, in pixels.
    double dotsPerInch = 160;
    Point windowSize; // The stage is scaled uniformly into the window and letterboxed.
    Signal<> resized; // Fires when the window's size has changed.
    // These fire when the window is restored, and when it is minimised or hidden. Losing focus fires neither.
    Signal<> activated, deactivated;

    // Returns the matrix from design units, in which the game is laid out, to stage coordinates.
    Matrix design() const;
    // Renders the whole stage, scaled to the size of `onto`.
    void paint(Pixels& onto);
    // Repaints only what differs from the frame's last picture, and returns the number of those pixels.
    int64_t paint(RetainedFrame& frame);
    void clearRasterCache() { painter_.clearCache(); } // Frees the painter's raster cache.

    // Returns the pointer's position, or nothing if it is outside the window or has not touched it yet.
    const std::optional<Point>& pointerPosition() const { return pointer_; }
    Press& press() { return press_; } // The latest one.
    bool pressed() const { return press_.isDown(); }

    Ref<TextField> focus() const; // Returns the text field that has the keyboard focus.
    void setFocus(TextField*);

private:
    void buildDrawList(const Pixels& target);

    friend class Pointer;
    double width_, height_;
    DrawList list_;
    Painter painter_;
    std::optional<Point> pointer_;
    Press press_;
    Weak<TextField> focus_;
};

} // namespace platform
