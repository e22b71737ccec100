/*
 * Applies a list of filters to a premultiplied image and works out beforehand how much room they
 * need. filteredBox and applyFilters take blur sizes and offsets from the same helpers, so the
 * padding follows what the filters reach. Glows, shadows and bevels start from a blurred copy of
 * the object's alpha, turn it into light through a lookup table, and combine that with the still
 * sharp object. Each filter works on the result of the one before it.
 */
#include "platform/paint/filtering.h"

#include "platform/base/geometry.h"
#include "platform/paint/bands.h"
#include "platform/paint/blur.h"
#include "platform/paint/gradient.h"
#include "platform/paint/pixelMath.h"

namespace platform {

namespace {

// Data may ask for any value, so blur sizes and passes are clamped.
double blurOf(double length, double unit) {
    constexpr double maxBlur = 255;
    // The test also fails for NaN, which gives no blur. A length of 300 at 2 pixels per unit gives
    // 510.
    return length > 0 ? std::min(length, maxBlur) * unit : 0;
}
int passesOf(const Filter& filter) { return std::clamp(filter.quality, 0, 31); }

Point offsetOf(const Filter& filter, double unit) {
    // One sum tests both values, since a NaN or infinity in either carries through.
    if (filter.kind == Filter::Glow || !std::isfinite(filter.distance + filter.angle)) return {};
    return Matrix::turned(filter.angle).applyLinear({filter.distance * unit, 0});
}

void applyBlur(Pixels& pixels, const Filter& filter, double unit) {
    blur(pixels, blurOf(filter.blurX, unit), blurOf(filter.blurY, unit), passesOf(filter));
}

// The callbacks write only their own row and read no other row of the image being changed, so the
// order of the rows doesn't matter.
template <class Row> void eachRow(const Pixels& pixels, Row row) {
    inBands(pixels.width, pixels.height, [&](int top, int bottom) {
        for (int y = top; y < bottom; ++y) row(y);
    });
}

// An object's blurred alpha channel, sampled bilinearly at an offset.
class BlurredAlpha {
public:
    BlurredAlpha(const Pixels& object, const Filter& filter, double unit) : blurred_(object) {
        applyBlur(blurred_, filter, unit);
    }

    void row(int y, Point offset, int* out) const { // Writes alphas from 0 to 255.
        // Floor, unlike a cast, keeps the fraction positive: −1.25 gives column −2 and dx = 192.
        const double left = std::floor(offset.x), top = std::floor(offset.y);
        const int x = int(left), firstRow = y + int(top);
        const int dx = int((offset.x - left) * 256 + 0.5), dy = int((offset.y - top) * 256 + 0.5);
        std::fill(out, out + blurred_.width, 0);
        addRow(firstRow, x, (256 - dx) * (256 - dy), out);
        addRow(firstRow, x + 1, dx * (256 - dy), out);
        addRow(firstRow + 1, x, (256 - dx) * dy, out);
        addRow(firstRow + 1, x + 1, dx * dy, out);
        // The four weights add up to 65536, so a sum is at most 255 × 65536, which fits an int.
        // Adding half before the shift rounds.
        for (int i = 0; i < blurred_.width; ++i) out[i] = (out[i] + 0x8000) >> 16;
    }

private:
    void addRow(int y, int offset, int weight, int* out) const {
        if (weight == 0 || y < 0 || y >= blurred_.height) return;
        const uint32_t* const from = blurred_.row(y);
        // Keeps i + offset within the row: with width 10, offset 3 covers i from 0 to 6 and offset
        // −3 covers 3 to 9.
        const int last = std::min(blurred_.width, blurred_.width - offset);
        for (int i = std::max(0, -offset); i < last; ++i) out[i] += int(alphaOf(from[i + offset])) * weight;
    }

    Pixels blurred_;
};

// Returns a glow's colour ramp, from transparent to full strength.
ColorTable colorsOf(const Filter& filter, Color color) {
    if (filter.stops.empty()) {
        ColorTable table;
        for (uint32_t i = 0; i < table.size(); ++i) table[i] = faded(premultiplied(color), i);
        return table;
    }
    Gradient gradient;
    for (const Filter::Stop& stop : filter.stops) gradient.stops.push_back({stop.color, stop.ratio});
    return colorTable(gradient, {});
}

void applyGlow(Pixels& pixels, const Filter& filter, double unit) {
    const BlurredAlpha blurred(pixels, filter, unit);
    // Negated because row() takes the place to read from: light that moves right must be fetched
    // from the left.
    const Point offset = offsetOf(filter, unit) * -1;
    ColorTable colors = colorsOf(filter, filter.color);
    ColorTable byAlpha;
    // Strength is worked into the table once, not per pixel: a strength of 2 sends alpha 100 to
    // entry 200. Inner light uses the inverse alpha, so it follows what surrounds the object.
    for (int i = 0; i < 256; ++i)
        byAlpha[size_t(i)] = colors[toChannel((filter.inner ? 255 - i : i) * filter.strength)];
    eachRow(pixels, [&](int y) {
        std::vector<int> alphas(size_t(pixels.width));
        blurred.row(y, offset, alphas.data());
        uint32_t* const row = pixels.row(y);
        for (int x = 0; x < pixels.width; ++x) {
            const uint32_t object = row[x], light = byAlpha[size_t(alphas[size_t(x)])];
            if (filter.inner) {
                // Light is limited to the object's alpha and replaces as much of the object as it
                // covers, so the object's alpha stays the same apart from rounding.
                const uint32_t inside = faded(light, alphaOf(object));
                row[x] = filter.knockout ? inside : inside + faded(object, 255 - alphaOf(light));
            } else if (filter.knockout) {
                row[x] = faded(light, 255 - alphaOf(object));
            } else {
                row[x] = filter.hideObject ? light : over(object, light);
            }
        }
    });
}

void applyBevel(Pixels& pixels, const Filter& filter, double unit) {
    const BlurredAlpha blurred(pixels, filter, unit);
    const Point offset = offsetOf(filter, unit);
    // The ramp runs from full highlight (0) through transparent to full shadow (510).
    std::array<uint32_t, 511> lights;
    const ColorTable highlights = colorsOf(filter, filter.highlight), shadows = colorsOf(filter, filter.color);
    for (int i = 0; i < 511; ++i) {
        const int shadow = int(toChannel(std::abs(i - 255) * filter.strength)) * (i < 255 ? -1 : 1);
        // A gradient is read from entry 0 at −255 through 128 at 0 to 255 at 255. With stops, both
        // tables hold that same gradient.
        lights[size_t(i)] = !filter.stops.empty() ? shadows[size_t((256 + shadow) / 2)]
                            : shadow < 0          ? highlights[size_t(-shadow)]
                                                  : shadows[size_t(shadow)];
    }
    eachRow(pixels, [&](int y) {
        std::vector<int> ahead(size_t(pixels.width)), behind(size_t(pixels.width));
        blurred.row(y, offset, ahead.data());
        blurred.row(y, offset * -1, behind.data());
        uint32_t* const row = pixels.row(y);
        for (int x = 0; x < pixels.width; ++x) {
            const uint32_t object = row[x], alpha = alphaOf(object);
            // More alpha ahead than behind gives a highlight: 200 and 50 give index 105, which is
            // 150 steps from the transparent middle. Alphas from 0 to 255 keep the index within 0
            // to 510.
            const uint32_t light = lights[size_t(255 - (ahead[size_t(x)] - behind[size_t(x)]))];
            const uint32_t seen = filter.side == Filter::Inner   ? faded(light, alpha)
                                  : filter.side == Filter::Outer ? faded(light, 255 - alpha)
                                                                 : light;
            // Outer light lies beneath the object, so the object is added whole. Otherwise the
            // light lies on top, and the object fades by the light's alpha.
            if (filter.knockout) row[x] = seen;
            else row[x] = seen + (filter.side == Filter::Outer ? object : faded(object, 255 - alphaOf(light)));
        }
    });
}

void applyColorMatrix(Pixels& pixels, const std::array<float, 20>& matrix) {
    eachRow(pixels, [&](int y) {
        uint32_t* const row = pixels.row(y);
        for (int x = 0; x < pixels.width; ++x) {
            // The matrix works on straight colours, so alpha is divided out first and multiplied
            // in again afterwards. Its rows come in the order red, green, blue, alpha, while
            // packed takes alpha first.
            const Color c = straight(row[x]);
            const float from[] = {float(redOf(c)), float(greenOf(c)), float(blueOf(c)), float(alphaOf(c))};
            uint32_t to[4];
            for (int i = 0; i < 4; ++i) {
                const float* const m = matrix.data() + i * 5;
                to[i] = toChannel(m[0] * from[0] + m[1] * from[1] + m[2] * from[2] + m[3] * from[3] + m[4]);
            }
            row[x] = premultiplied(packed(to[3], to[0], to[1], to[2]));
        }
    });
}

void convolve(Pixels& pixels, const Filter::Kernel& kernel) {
    // A kernel with too few weights would be read past its end, so the image is left as it is. The
    // cast comes first so that the product isn't computed as int.
    if (kernel.columns < 1 || kernel.rows < 1 || kernel.weights.size() < size_t(kernel.columns) * kernel.rows) return;
    // Neighbours must be read as they were before the filter, hence the copy.
    const Pixels from = pixels;
    const double divisor = kernel.divisor == 0 ? 1 : kernel.divisor;
    const auto at = [&](int x, int y) {
        if (!kernel.clamps && (x < 0 || y < 0 || x >= from.width || y >= from.height)) return kernel.outside;
        return straight(from.row(std::clamp(y, 0, from.height - 1))[std::clamp(x, 0, from.width - 1)]);
    };
    eachRow(pixels, [&](int y) {
        for (int x = 0; x < pixels.width; ++x) {
            double red = 0, green = 0, blue = 0, alpha = 0;
            const float* weight = kernel.weights.data();
            for (int row = 0; row < kernel.rows; ++row)
                for (int column = 0; column < kernel.columns; ++column, ++weight) {
                    // Centres the kernel: 3 columns reach from −1 to 1, and 4 columns from −2 to
                    // 1.
                    const Color c = at(x + column - kernel.columns / 2, y + row - kernel.rows / 2);
                    red += *weight * redOf(c), green += *weight * greenOf(c), blue += *weight * blueOf(c);
                    alpha += *weight * alphaOf(c);
                }
            const auto channel = [&](double sum) { return toChannel(sum / divisor + kernel.bias); };
            const uint32_t visible = kernel.keepsAlpha ? alphaOf(from.row(y)[x]) : channel(alpha);
            pixels.row(y)[x] = premultiplied(packed(visible, channel(red), channel(green), channel(blue)));
        }
    });
}

} // namespace

PixelBox filteredBox(const Filters& filters, PixelBox box, double unit) {
    for (const Filter& filter : filters) {
        double dx = 0, dy = 0;
        if (filter.kind == Filter::Convolution) {
            // Whole division, as in convolve: 5 columns reach 2 pixels to each side.
            dx = filter.kernel.columns / 2, dy = filter.kernel.rows / 2;
        } else if (filter.kind != Filter::ColorMatrix) { // Inner filters too: the object's edge may be off screen.
            const Point offset = filter.kind == Filter::Blur ? Point{} : offsetOf(filter, unit);
            // The offset widens both sides, since a bevel reads in both directions.
            dx = blurReach(blurOf(filter.blurX, unit), passesOf(filter)) + std::abs(offset.x);
            dy = blurReach(blurOf(filter.blurY, unit), passesOf(filter)) + std::abs(offset.y);
        }
        box = pixelsAround(Bounds{box.left - dx, box.top - dy, box.right + dx, box.bottom + dy});
    }
    return box;
}

bool isWithinFilterBudget(const Filters& filters, const PixelBox& box, const PixelBox& visible) {
    // The budget counts pixel visits. It grows with the visible area, up to about a second's work.
    constexpr double minBudget = 2e7, maxBudget = 1.5e8, visitsPerVisiblePixel = 200;
    const auto areaOf = [](const PixelBox& of) { return double(of.width()) * of.height(); };
    double visits = 0;
    // A filter with 3 passes and no weights costs 4 visits per pixel, so the smallest budget
    // covers 5 million pixels, if maxArea permits. With 1920 × 1080 visible pixels the budget
    // would be about 4.1e8 and is capped.
    for (const Filter& filter : filters) visits += 1 + passesOf(filter) + filter.kernel.weights.size();
    return areaOf(box) <= Pixels::maxArea &&
           areaOf(box) * visits <= std::clamp(areaOf(visible) * visitsPerVisiblePixel, minBudget, maxBudget);
}

void applyFilters(Pixels& pixels, const Filters& filters, double unit) {
    for (const Filter& filter : filters) {
        switch (filter.kind) {
        case Filter::Blur: applyBlur(pixels, filter, unit); break;
        case Filter::DropShadow:
        case Filter::Glow:
        case Filter::GradientGlow: applyGlow(pixels, filter, unit); break;
        case Filter::Bevel:
        case Filter::GradientBevel: applyBevel(pixels, filter, unit); break;
        case Filter::ColorMatrix: applyColorMatrix(pixels, filter.matrix); break;
        case Filter::Convolution: convolve(pixels, filter.kernel); break;
        }
    }
}

} // namespace platform
