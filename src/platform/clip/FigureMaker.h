#pragma once
#include "platform/clip/Bits.h"
#include "platform/paint/Art.h"

#include <compare>
#include <cstdint>
#include <vector>

namespace platform {

// A place in a clip file, in twentieths of a design unit. It wraps around rather than overflow.
struct Spot {
    int32_t x = 0, y = 0;

    friend auto operator<=>(const Spot&, const Spot&) = default;
    friend Spot operator+(Spot a, Spot b) {
        return {static_cast<int32_t>(uint32_t(a.x) + uint32_t(b.x)),
                static_cast<int32_t>(uint32_t(a.y) + uint32_t(b.y))};
    }
};

// A clip draws each edge once and tells which fill lies on either side of it. This sorts the edges by fill, joins
// them to closed outlines and gives the figures to paint.
class FigureMaker {
public:
    static constexpr size_t mostEdges = 1'000'000; // under one list of styles

    // Of the edges that follow. Styles count from 1; 0 is none.
    struct Sides {
        uint32_t left = 0, right = 0, line = 0;
    };
    void setSides(const Sides& sides) { end(), sides_ = sides; }

    void moveTo(Spot to) { end(), pen_ = to; }
    void lineTo(Spot to) { add({pen_, to, to, false}); }
    void curveTo(Spot control, Spot to) { add({pen_, control, to, true}); }

    // All fills, then all lines. The edges are forgotten, and the next ones have styles of their own.
    void finish(const std::vector<Fill>&, const std::vector<Stroke>&, bool nonZero, std::vector<Figure>& figures);

private:
    struct Edge {
        Spot from, control, to;
        bool curved;
    };
    struct Run { // of edges with the same sides, each beginning where the last one ended
        uint32_t first, count;
        Sides sides;
    };
    struct Piece { // of the outline of a fill
        uint32_t fill;
        Spot from, to;
        uint32_t run;
        bool reversed, drawn;
    };
    void add(const Edge& edge) {
        if (edges_.size() == mostEdges) throw Damage{"a shape has too many edges"};
        edges_.push_back(edge);
        pen_ = edge.to;
    }
    void end(); // of a run
    std::vector<Piece> pieces(size_t fills) const;
    void addFills(const std::vector<Fill>&, bool nonZero, std::vector<Figure>&) const;
    void addLines(const std::vector<Stroke>&, std::vector<Figure>&) const;
    void draw(const Run&, bool reversed, Path&) const;

    std::vector<Edge> edges_;
    std::vector<Run> runs_;
    Sides sides_;
    Spot pen_;
    size_t begun_ = 0; // the first edge of the present run
};

} // namespace platform
