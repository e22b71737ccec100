#pragma once
// Reads a picture through a matrix, row by row.

#include "platform/base/geometry.h"
#include "platform/paint/Pixels.h"

namespace platform {

class Sampler {
public:
    // How the picture goes on beyond its edges. With nothing there its own edge fades out over one of its pixels.
    enum Outside : uint8_t { Edge, Nothing, Repeat };

    // The matrix takes the picture's pixels to the target's and must be invertible.
    Sampler(const Pixels&, const Matrix& toTarget, Outside, bool smooth);

    // Leaves of the columns in the target's row y only those whose centres lie in the picture, or in its fading edge.
    void narrow(int y, int& from, int& to) const;
    // Pixels x to x + count of the target's row y, seen through their centres.
    void row(int x, int y, int count, uint32_t* out) const;

private:
    using Fixed = int64_t; // in parts of a pixel
    struct Spot {
        Fixed u, v;
        Spot operator+(Spot b) const { return {u + b.u, v + b.v}; }
        Spot operator*(int n) const { return {u * n, v * n}; }
    };
    static Spot fixed(Point);
    bool covers(int x, int y) const;
    bool isInner(Spot) const; // all four pixels around it are there
    uint32_t at(Fixed x, Fixed y) const;
    uint32_t mixed(Spot) const;
    void reduce(Spot, int count, uint32_t* out) const;
    void mixInner(Spot, int count, uint32_t* out) const;
    void mixShifted(Spot, int count, uint32_t* out) const;

    const Pixels& picture_;
    Matrix back_;        // from the target to the picture
    Spot step_, down_;   // for one target pixel across and one down
    int columns_, rows_; // of places that make one pixel of a much reduced picture
    Outside outside_;
    double margin_;
    bool smooth_;
};

} // namespace platform
