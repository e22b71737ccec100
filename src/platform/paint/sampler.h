#pragma once
// Reads a picture through a matrix, row by row.

#include "platform/base/geometry.h"
#include "platform/paint/pixels.h"

namespace platform {

class Sampler {
public:
    enum Outside : uint8_t { Edge, Nothing, Repeat }; // what lies beyond the picture: its edge pixels, …

    // The matrix takes the picture's pixels to the target's and must be invertible.
    Sampler(const Pixels&, const Matrix& toTarget, Outside, bool smooth);

    // Leaves of the columns in the target's row y only those whose centres lie in the picture.
    void narrow(int y, int& from, int& to) const;
    // Pixels x to x + count of the target's row y, seen through their centres.
    void row(int x, int y, int count, uint32_t* out) const;

private:
    bool covers(int x, int y) const;
    uint32_t near(double u, double v) const;
    uint32_t mixed(double u, double v) const;
    uint32_t at(int64_t x, int64_t y) const;

    const Pixels& picture_;
    Matrix back_; // from the target to the picture
    Outside outside_;
    bool smooth_;
};

} // namespace platform
