#pragma once
#include "platform/clip/BitReader.h"
#include "platform/clip/FigureBuilder.h"

namespace platform {

// Iterates over the records of a shape: its edges and the style changes between them.
class ShapeRecords {
public:
    enum Kind : uint8_t { End, Line, Curve, Change };

    explicit ShapeRecords(BitReader& in) : in_(in) { readSizes(); }
    Kind next();
    void readSizes(); // Reads the bit widths of style indexes. Call it again after each new style list.

    TwipPoint control, to;      // The absolute points of the current edge or move.
    FigureBuilder::Sides sides; // The styles of the following edges.
    bool moves = false;         // Whether the current change moves the pen.
    bool newStyles = false;     // Whether new style lists follow the current change.

private:
    TwipPoint readSpot(int size) {
        const int32_t x = in_.signedBits(size);
        return {x, in_.signedBits(size)};
    }

    BitReader& in_;
    int fillBits_ = 0, lineBits_ = 0;
};

inline void ShapeRecords::readSizes() {
    in_.align();
    fillBits_ = static_cast<int>(in_.bits(4));
    lineBits_ = static_cast<int>(in_.bits(4));
}

inline ShapeRecords::Kind ShapeRecords::next() {
    const uint32_t head = in_.bits(6);
    if (head & 32) {
        const int size = static_cast<int>(head & 15) + 2;
        if (!(head & 16)) {
            control = to + readSpot(size);
            to = control + readSpot(size);
            return Curve;
        }
        if (in_.flag()) to = to + readSpot(size);
        else if (in_.flag()) to = to + TwipPoint{0, in_.signedBits(size)};
        else to = to + TwipPoint{in_.signedBits(size), 0};
        return Line;
    }
    if (!head) return End;
    moves = head & 1, newStyles = head & 16;
    if (moves) to = readSpot(static_cast<int>(in_.bits(5)));
    if (newStyles) sides = {};
    if (head & 2) sides.left = in_.bits(fillBits_);
    if (head & 4) sides.right = in_.bits(fillBits_);
    if (head & 8) sides.line = in_.bits(lineBits_);
    return Change;
}

} // namespace platform
