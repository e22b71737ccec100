/*
 * Keeps an image whose pixels are allocated on first use and freed with the last claim. The
 * drawing and reading methods reach the pixels through `pixels()`, which creates them and then
 * runs the paint functions still waiting, so that later work sees the earlier paints. Drawing ends
 * in `markChanged()`, which takes a new number from a counter common to all surfaces. Colours come
 * in and go out with straight alpha but are stored premultiplied. On a disposed surface the
 * drawing methods return at once.
 */
#include "platform/paint/Surface.h"

#include "platform/base/trace.h"
#include "platform/paint/pixelMath.h"

#include <numeric>
#include <random>

namespace platform {

namespace {

// Shared by all surfaces, so that a revision number also tells two surfaces apart, not just two
// states of one.
uint64_t lastSurfaceRevision = 0;
bool paintsWhenRead = false;

int floorToPixel(double v) { return toPixel(std::floor(v)); }

} // namespace

Surface::Surface(int width, int height, bool transparent, Color fill)
    : width_(std::max(1, width)),
      height_(std::max(1, height)),
      revision_(++lastSurfaceRevision),
      fill_(premultiplied(transparent ? fill : fill | 0xFF000000)),
      transparent_(transparent) {
    // The area is computed in 64 bits because the product of two ints can overflow. A surface that
    // is too large shrinks to a single pixel, which callers can see in `width()` and `height()`.
    if (int64_t(width_) * height_ <= Pixels::maxArea) return;
    trace("Surface :: {} x {} pixels exceed the size limit", width_, height_);
    width_ = height_ = 1;
}

// `pixels_` is declared before the sizes and so is initialised first. The sizes must read the
// member, as the parameter has been moved from by then. The pointer must not be null.
Surface::Surface(std::shared_ptr<Pixels> pixels)
    : pixels_(std::move(pixels)), width_(pixels_->width), height_(pixels_->height), revision_(++lastSurfaceRevision) {}

const std::shared_ptr<Pixels>& Surface::pixels() const {
    if (!pixels_ && !disposed()) pixels_ = std::make_shared<Pixels>(width_, height_, fill_);
    // The queue is emptied before the first function runs, so a function that asks this surface
    // for its pixels does not start the queue again.
    if (!unpainted_.empty())
        for (const Paint& paint : std::exchange(unpainted_, {})) paint(*pixels_);
    return pixels_;
}

void Surface::paint(Paint paint) {
    if (disposed()) return;
    // A paint goes through the queue even if it runs at once, which keeps it behind those that
    // still wait.
    unpainted_.push_back(std::move(paint));
    if (!paintsWhenRead) pixels();
    markChanged();
}

// Switching this off runs nothing by itself: paints that wait stay queued until the pixels are
// next needed.
void paintOnlyWhatIsRead(bool on) { paintsWhenRead = on; }

Color Surface::pixel32(int x, int y) const {
    if (disposed() || x < 0 || y < 0 || x >= width_ || y >= height_) return 0;
    return straight(pixels()->row(y)[x]);
}

void Surface::setPixel32(int x, int y, Color color) {
    if (disposed() || x < 0 || y < 0 || x >= width_ || y >= height_) return;
    pixels()->row(y)[x] = premultiplied(transparent_ ? color : color | 0xFF000000);
    markChanged();
}

void Surface::fill(const Rectangle& area, Color color) {
    if (disposed()) return;
    // Both edges round down, so an area from 0.5 to 2.5 covers columns 0 and 1, and areas that
    // share an edge neither overlap nor leave a gap.
    const int left = std::max(0, floorToPixel(area.left())), right = std::min(width_, floorToPixel(area.right()));
    const int top = std::max(0, floorToPixel(area.top())), bottom = std::min(height_, floorToPixel(area.bottom()));
    for (int y = top; y < bottom && left < right; ++y)
        std::fill(pixels()->row(y) + left, pixels()->row(y) + right,
                  premultiplied(transparent_ ? color : color | 0xFF000000));
    markChanged();
}

void Surface::copy(const Surface& from, const Rectangle& source, Point to, bool blend) {
    if (disposed() || from.disposed()) return;
    const int64_t offsetX = int64_t(floorToPixel(to.x)) - floorToPixel(source.x),
                  offsetY = int64_t(floorToPixel(to.y)) - floorToPixel(source.y);
    // Clips a range in source coordinates, where `by` leads from source to target. With `by` = -3
    // the range starts at 3 or later; with `by` = 95 and a target 100 wide it ends at 5 or
    // earlier.
    const auto clip = [](double start, double end, int64_t by, int sourceSize, int ownSize) {
        return std::pair{std::max<int64_t>({0, floorToPixel(start), -by}),
                         std::min<int64_t>({sourceSize, floorToPixel(end), ownSize - by})};
    };
    const auto [left, right] = clip(source.left(), source.right(), offsetX, from.width_, width_);
    const auto [top, bottom] = clip(source.top(), source.bottom(), offsetY, from.height_, height_);
    if (left >= right || top >= bottom) return;

    // A copy within one surface reads from a snapshot, or overlapping rectangles would read pixels
    // already written.
    const std::shared_ptr<Pixels> own = pixels(), read = &from == this ? std::make_shared<Pixels>(*own) : from.pixels();
    for (int64_t y = top; y < bottom; ++y) {
        const uint32_t* const taken = read->row(int(y));
        uint32_t* const write = own->row(int(y + offsetY)) + offsetX;
        for (int64_t x = left; x < right; ++x) {
            // Without blending, the old pixel is ignored. An opaque surface puts black beneath
            // instead, so its alpha stays 255.
            const uint32_t below = blend ? write[x] : transparent_ ? 0 : 0xFF000000;
            write[x] = over(taken[x], below);
        }
    }
    markChanged();
}

void Surface::multiplyAlpha(double factor) {
    if (disposed() || !transparent_) return;
    const ColorTransform fade{.alphaFactor = float(factor)};
    for (uint32_t& pixel : pixels()->data) pixel = premultiplied(transformed(straight(pixel), fade));
    markChanged();
}

void Surface::dissolve(double fraction, int columns, int rows) {
    if (disposed() || columns < 1 || rows < 1) return;
    std::vector<int> cells(size_t(columns) * size_t(rows));
    std::iota(cells.begin(), cells.end(), 0);
    // The generator has its default seed, so the order is the same on each call, and a larger
    // fraction clears the same cells and more.
    std::shuffle(cells.begin(), cells.end(), std::minstd_rand());
    cells.resize(size_t(std::min(std::max(0.0, fraction), 1.0) * double(cells.size())));
    for (const int cell : cells) {
        const int column = cell % columns, row = cell / columns;
        // Neighbouring cells compute their common edge alike, so none overlap. At width 250,
        // column 1 of 100 runs from 2 to 5. On a surface smaller than the grid some cells are
        // empty.
        for (int y = height_ * row / rows; y < height_ * (row + 1) / rows; ++y)
            std::fill(pixels()->row(y) + width_ * column / columns, pixels()->row(y) + width_ * (column + 1) / columns,
                      0);
    }
    markChanged();
}

bool Surface::anythingVisible() const {
    if (disposed()) return false;
    return !unpainted_.empty() || std::ranges::any_of(pixels()->data, [](uint32_t p) { return alphaOf(p) > 0; });
}

bool Surface::equals(const Surface& other, bool withAlpha) const {
    if (width_ != other.width_ || height_ != other.height_ || disposed() != other.disposed()) return false;
    if (disposed()) return true;
    const std::vector<uint32_t>&own = pixels()->data, &others = other.pixels()->data;
    if (withAlpha) return own == others;
    return std::equal(own.begin(), own.end(), others.begin(),
                      [](uint32_t a, uint32_t b) { return ((straight(a) ^ straight(b)) & 0xFFFFFF) == 0; });
}

Ref<Surface> Surface::clone() const {
    auto copy = make<Surface>(std::make_shared<Pixels>(disposed() ? Pixels(1, 1) : *pixels()));
    // The constructor from pixels leaves the copy transparent, so the flag has to be carried over.
    copy->transparent_ = transparent_;
    return copy;
}

void Surface::dispose() {
    // Surplus calls are ignored. The last claim drops waiting paints without running them.
    if (claims_ == 0 || --claims_ > 0) return;
    pixels_ = nullptr;
    unpainted_.clear();
}

void Surface::markChanged() { revision_ = ++lastSurfaceRevision; }

} // namespace platform
