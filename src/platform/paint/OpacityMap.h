#pragma once
// Knows where an image is empty and where it is opaque, so that the compositor can skip the one and whatever lies
// behind the other.

#include "platform/paint/Pixels.h"

#include <atomic>

namespace platform {

enum class Opacity : uint8_t { Unknown, Transparent, Mixed, Opaque };

class OpacityMap {
public:
    // The image must outlive the last query, and must not change.
    explicit OpacityMap(const Pixels& image);

    // Returns the opacity of a part of the image, which must not be empty. Near a border between two kinds it may say
    // `Mixed`. Several threads may ask at once.
    Opacity of(const PixelBox& part) const;

private:
    static constexpr int cellSize = 16;
    Opacity ofCell(int column, int row) const;

    const Pixels& image_;
    int columns_;
    mutable std::vector<std::atomic<Opacity>> cells_; // Each is examined when it is first asked for.
};

} // namespace platform
