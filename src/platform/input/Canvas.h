#pragma once
#include "platform/paint/Pixels.h"

#include <memory>

struct SDL_Window;

namespace platform {

// Presents rendered pixels in a window, through the GPU if there is one and otherwise through the window's surface.
class Canvas {
public:
    static std::unique_ptr<Canvas> of(SDL_Window*); // Null on failure; SDL_GetError has the reason.
    virtual ~Canvas() = default;

    virtual PixelBox box() const = 0; // Returns the window's area in pixels.
    // Scales the pixels into `place`, with black bars around it.
    virtual void show(const Pixels&, const PixelBox& place) = 0;
    virtual int waitsFor() const { return 0; } // Returns the refresh rate if show() waits for vsync, else 0.
};

} // namespace platform
