#pragma once
#include "platform/base/Object.h"
#include "platform/base/geometry.h"
#include "platform/paint/Pixels.h"
#include "platform/paint/color.h"

namespace platform {

// Pixels that the game draws into, reads and shows. Several owners may share one: each claims it, and the
// pixels are given back when the last claim is disposed.
class Surface : public Object {
public:
    Surface(int width, int height, bool transparent = true, Color fill = 0xFFFFFFFF);
    explicit Surface(std::shared_ptr<Pixels>);

    int width() const { return width_; }
    int height() const { return height_; }
    Rectangle box() const { return {0, 0, double(width_), double(height_)}; }

    Color pixel(int x, int y) const { // 0xRRGGBB; 0 outside, and where the alpha is 0
        return pixel32(x, y) & 0xFFFFFF;
    }
    Color pixel32(int x, int y) const; // with alpha
    void setPixel32(int x, int y, Color);
    void fill(const Rectangle&, Color);
    void copy(const Surface& from, const Rectangle& source, Point to,
              bool blend = false); // the source may reach outside
    void multiplyAlpha(double factor);
    // Clears a share of the cells of a grid, always the same ones first: from 0 to 1 the picture dissolves.
    void dissolve(double share, int columns = 100, int rows = 100);
    bool anythingVisible() const;
    bool equals(const Surface&, bool withAlpha = true) const;
    Ref<Surface> clone() const;

    void claim() { ++claims_; }
    virtual void dispose(); // drops one claim
    bool disposed() const { return !pixels_; }

    const std::shared_ptr<Pixels>& pixels() const { return pixels_; }
    uint64_t look() const { return look_; }
    void touched(); // the pixels were written from outside

private:
    std::shared_ptr<Pixels> pixels_;
    int width_, height_, claims_ = 1;
    uint64_t look_;
    bool transparent_ = true;
};

} // namespace platform
