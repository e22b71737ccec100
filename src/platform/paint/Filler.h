#pragma once
// Fills outlines, exactly: every pixel is looked at in a few places, and each place gets the colours of all
// fills in turn. Fills that share an edge therefore leave no seam.

#include "platform/paint/Brush.h"
#include "platform/paint/Outline.h"
#include "platform/paint/Quality.h"

namespace platform {

// How the looked-at places of a pixel lie: each in a row of its own, from top to bottom, and in a column of its own.
struct SampleGrid {
    int count, shift;              // count is 1 << shift
    std::array<double, 16> across; // 0 to 1
    static const SampleGrid& of(Quality);
};

// Fills the rows from `top` to `bottom`.
class Filler {
public:
    Filler(Pixels& onto, int top, int bottom, Quality);
    void fill(const Outlines&, const Outline&, const Brush&);
    void finish(); // must be called once everything is filled

private:
    using Places = uint16_t; // a bit for each looked-at place of a pixel
    struct Crossing {
        int column, turn;
    };

    int rowBelow(double y) const;
    bool meets(const Edge&) const;
    template <class Meet> void eachCrossing(const Edge&, Meet) const;
    void cross(int row, int column);
    void crossOuterOnly(const Edge* first, const Edge* last, const Bounds&);
    static void sortByColumn(Crossing* first, Crossing* last);
    void paint(const Brush&, int y, int from, int to, Places);
    void blend(uint32_t& pixel, uint32_t color, Places);
    uint32_t* samplesOf(uint32_t& pixel);

    // Room for the work, used again by the thread's next one.
    struct Room {
        // The places that are inside from this pixel on, if they were outside before. All 0 between two fills.
        std::vector<Places> toggles;
        // A pixel with different colours in its places has no alpha but a colour, which no premultiplied pixel has:
        // it is the number of its samples here.
        std::vector<uint32_t> samples, unused;
        std::vector<uint32_t> colors; // of one run
        std::vector<int> starts;
        std::vector<Crossing> crossings;
    };
    static Room& ownRoom();

    Pixels& onto_;
    const int top_, bottom_;
    const SampleGrid& grid_;
    const Places everywhere_;
    const size_t stride_;      // of the toggles
    int left_ = 0, right_ = 0; // columns of the outline
    Room& room_;
};

} // namespace platform
