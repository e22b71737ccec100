#pragma once
#include "platform/paint/Pixels.h"

#include <memory>

struct SDL_Window;

namespace platform {

// Brings painted pixels into a window: by the graphics card, or without one straight into the window's memory.
class Canvas {
public:
    static std::unique_ptr<Canvas> of(SDL_Window*); // none when there is no way; SDL_GetError says why
    virtual ~Canvas() = default;

    virtual PixelBox box() const = 0;                            // the window's pixels
    virtual void show(const Pixels&, const PixelBox& place) = 0; // stretched into the place, with black around it
    virtual int waitsFor() const { return 0; }                   // the display's frames a second, if showing waits
};

} // namespace platform
