#pragma once
#include "platform/base/Object.h"
#include "platform/base/geometry.h"
#include "platform/paint/Pixels.h"
#include "platform/paint/color.h"

#include <functional>
#include <vector>

namespace platform {

// An image that the game draws into, reads and displays. Several owners may share one: each calls `claim()`, and the
// pixels are freed when the last one calls `dispose()`.
class Surface : public Object {
public:
    Surface(int width, int height, bool transparent = true, Color fill = 0xFFFFFFFF);
    explicit Surface(std::shared_ptr<Pixels>);

    int width() const { return width_; }
    int height() const { return height_; }
    Rectangle box() const { return {0, 0, double(width_), double(height_)}; }

    // Returns a pixel as 0xRRGGBB, or 0 if it is outside or fully transparent.
    Color pixel(int x, int y) const { return pixel32(x, y) & 0xFFFFFF; }
    Color pixel32(int x, int y) const; // Returns a pixel with straight alpha, or 0 outside.
    void setPixel32(int x, int y, Color);
    void fill(const Rectangle&, Color);
    // Copies or blends a rectangle of another surface to `to`. The rectangle is clipped to both surfaces.
    void copy(const Surface& from, const Rectangle& source, Point to, bool blend = false);
    void multiplyAlpha(double factor);
    // Clears a fraction of the cells of a grid in a fixed pseudo-random order, so that the image dissolves as the
    // fraction goes from 0 to 1.
    void dissolve(double fraction, int columns = 100, int rows = 100);
    bool anythingVisible() const; // What has not been painted yet may show anything, and counts as visible.
    bool equals(const Surface&, bool withAlpha = true) const;
    Ref<Surface> clone() const;

    void claim() { ++claims_; }
    virtual void dispose(); // Releases one claim.
    bool disposed() const { return claims_ == 0; }

    const std::shared_ptr<Pixels>& pixels() const; // Null once it is disposed.
    // Returns a number that changes whenever the pixels do.
    uint64_t revision() const { return revision_; }
    void markChanged(); // Call this after writing through `pixels()`.

    using Paint = std::function<void(Pixels&)>;
    // Changes the pixels by a function that depends on nothing else: at once, or see `paintOnlyWhatIsRead`.
    void paint(Paint);

private:
    mutable std::shared_ptr<Pixels> pixels_; // Null until it is used.
    mutable std::vector<Paint> unpainted_;
    int width_, height_, claims_ = 1;
    uint64_t revision_;
    uint32_t fill_ = 0;
    bool transparent_ = true;
};

// From now on `Surface::paint` waits until somebody reads the pixels, or no longer does. Without a screen few are read.
void paintOnlyWhatIsRead(bool);

} // namespace platform
