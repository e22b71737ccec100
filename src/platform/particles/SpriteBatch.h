#pragma once
#include "platform/paint/CustomPaint.h"
#include "platform/paint/color.h"

namespace platform {

// Many small images, each with its own transform and tint, painted as one draw command with bilinear filtering.
class SpriteBatch : public CustomPaint {
public:
    // Empties the batch but keeps its memory.
    void clear();
    // Adds a sprite in front. The image needs a transparent border and must outlive the painting. `tint` is a
    // premultiplied colour that multiplies the image.
    void add(const Pixels& image, const Matrix& toTarget, uint32_t tint);

    void paint(const PixelView& onto) const override;

private:
    struct Sprite {
        const Pixels* image;
        Matrix toImage; // Maps a target pixel's index to the position of its top left bilinear tap.
        uint32_t tint;
    };
    static void paintSprite(const Sprite& sprite, const PixelView& onto);

    std::vector<Sprite> sprites_;
    std::vector<PixelBox> boxes_; // Kept apart from the sprites, since every band scans them all.
};

} // namespace platform
