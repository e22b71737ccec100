#pragma once
#include <bit>
#include <cstddef>
#include <cstdint>
#include <vector>

namespace platform {

// One bit for each pixel of an image, for finding a few marked pixels without looking at all the others.
class BitRows {
public:
    // Sets the size and removes all marks.
    void reset(int width, int height) {
        stride_ = size_t(width) / wordSize + 1;
        words_.assign(stride_ * size_t(height), 0);
    }
    void mark(int x, int y) {
        words_[size_t(y) * stride_ + size_t(x) / wordSize] |= uint64_t(1) << unsigned(x) % wordSize;
    }

    // Calls `visit(x)` for the marked pixels of row y in [from, to), from left to right.
    template <class Visitor> void each(int y, int from, int to, Visitor visit) { scan<false>(y, from, to, visit); }
    // Does the same, and removes their marks.
    template <class Visitor> void take(int y, int from, int to, Visitor visit) { scan<true>(y, from, to, visit); }

private:
    static constexpr unsigned wordSize = 64;

    template <bool clears, class Visitor> void scan(int y, int from, int to, Visitor visit) {
        if (from >= to) return;
        uint64_t* const row = words_.data() + size_t(y) * stride_;
        const unsigned first = unsigned(from) / wordSize, last = unsigned(to - 1) / wordSize;
        for (unsigned i = first; i <= last; ++i) {
            uint64_t bits = row[i];
            if (!bits) continue;
            if (i == first) bits &= ~uint64_t(0) << unsigned(from) % wordSize;
            if (i == last) bits &= ~uint64_t(0) >> (wordSize - 1 - unsigned(to - 1) % wordSize);
            if (clears) row[i] ^= bits;
            for (; bits; bits &= bits - 1) visit(int(i * wordSize) + std::countr_zero(bits));
        }
    }

    std::vector<uint64_t> words_;
    size_t stride_ = 0;
};

} // namespace platform
