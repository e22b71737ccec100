#pragma once
#include "platform/clip/BitReader.h"
#include "platform/paint/Art.h"

#include <compare>
#include <cstdint>
#include <vector>

namespace platform {

// A point in twips (twentieths of a design unit). Addition wraps around instead of overflowing.
struct TwipPoint {
    int32_t x = 0, y = 0;

    friend auto operator<=>(const TwipPoint&, const TwipPoint&) = default;
    friend TwipPoint operator+(TwipPoint a, TwipPoint b) {
        return {static_cast<int32_t>(uint32_t(a.x) + uint32_t(b.x)),
                static_cast<int32_t>(uint32_t(a.y) + uint32_t(b.y))};
    }
};

// Converts a shape's edge list into fillable paths. The file stores each edge once, with the fill on either side of it;
// this class groups the edges by fill and chains them into closed contours.
class FigureBuilder {
public:
    static constexpr size_t maxEdges = 1'000'000; // The limit applies per style list.

    // The styles of the following edges. Style indexes count from 1; 0 means none.
    struct Sides {
        uint32_t left = 0, right = 0, line = 0;
    };
    void setSides(const Sides& sides) { end(), sides_ = sides; }

    void moveTo(TwipPoint to) { end(), pen_ = to; }
    void lineTo(TwipPoint to) { add({pen_, to, to, false}); }
    void curveTo(TwipPoint control, TwipPoint to) { add({pen_, control, to, true}); }

    // Appends all fills and then all strokes to `figures`, and resets the builder for the next style list.
    void finish(const std::vector<Fill>& fills, const std::vector<Stroke>& lines, bool nonZero,
                std::vector<Figure>& figures);

private:
    struct Edge {
        TwipPoint from, control, to;
        bool curved;
    };
    struct Run { // A run is a chain of connected edges with the same styles.
        uint32_t first, count;
        Sides sides;
    };
    struct Piece { // A piece is a run, oriented as part of one fill's contour.
        uint32_t fill;
        TwipPoint from, to;
        uint32_t run;
        bool reversed, drawn;
    };
    void add(const Edge& edge) {
        if (edges_.size() == maxEdges) throw MalformedClip{"a shape has too many edges"};
        edges_.push_back(edge);
        pen_ = edge.to;
    }
    void end(); // Ends the current run.
    std::vector<Piece> pieces(size_t fills) const;
    void addFills(const std::vector<Fill>&, bool nonZero, std::vector<Figure>&) const;
    void addLines(const std::vector<Stroke>&, std::vector<Figure>&) const;
    void draw(const Run&, bool reversed, Path&) const;

    std::vector<Edge> edges_;
    std::vector<Run> runs_;
    Sides sides_;
    TwipPoint pen_;
    size_t begun_ = 0; // The index of the current run's first edge.
};

} // namespace platform
