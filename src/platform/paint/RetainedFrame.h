#pragma once
// A frame buffer that remembers what it shows, so that the next frame repaints only the areas that differ (dirty
// rectangles). A screen on which little moves then costs little.

#include "platform/paint/Piece.h"

namespace platform {

class RetainedFrame {
public:
    explicit RetainedFrame(int width = 0, int height = 0) : pixels_(width, height, background) {}

    const Pixels& pixels() const { return pixels_; }

    // Shows the pieces over black. `redrawn` lists the images whose pixels have changed since the last call. Returns
    // the number of pixels that it repainted.
    int64_t update(const std::vector<Piece>& pieces, const std::vector<const Pixels*>& redrawn);

private:
    static constexpr uint32_t background = 0xFF000000;

    // What a piece put on the frame. It must not keep the image alive, which would upset the raster cache's budget.
    struct Footprint {
        Piece placement; // Without its content.
        std::weak_ptr<const Pixels> picture;
        bool custom;
        bool matches(const Piece& piece, const std::vector<const Pixels*>& redrawn) const;
    };
    std::vector<PixelBox> damage(const std::vector<Piece>& pieces, const std::vector<const Pixels*>& redrawn) const;

    Pixels pixels_;
    std::vector<Footprint> shown_;
};

} // namespace platform
