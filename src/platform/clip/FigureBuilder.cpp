/*
 * Turns a list of edges, each with a fill on either side and a line style, into figures to fill or
 * stroke. Edges gather into runs as they are added; finish() closes the last run, appends the
 * fills and then the strokes, and clears the state for the next style list. For fills, pieces()
 * turns a run into at most two oriented pieces, and addFills() chains these end to start into
 * contours. Strokes use the runs in the direction in which they were drawn.
 */
#include "platform/clip/FigureBuilder.h"

#include <algorithm>
#include <tuple>

namespace platform {

namespace {
Point inUnits(TwipPoint spot) { return {spot.x * unitsPerTwip, spot.y * unitsPerTwip}; }
} // namespace

// setSides() and moveTo() call this before they change anything, so a run is stored with the sides
// that its edges were added under. It stores nothing if no edge came since the last call. So a run
// has at least one edge, which pieces() and addLines() need to read its last edge.
void FigureBuilder::end() {
    if (begun_ < edges_.size())
        runs_.push_back({static_cast<uint32_t>(begun_), static_cast<uint32_t>(edges_.size() - begun_), sides_});
    begun_ = edges_.size();
}

void FigureBuilder::finish(const std::vector<Fill>& fills, const std::vector<Stroke>& lines, bool nonZero,
                           std::vector<Figure>& figures) {
    end();
    addFills(fills, nonZero, figures);
    addLines(lines, figures);
    // The pen is not reset: edges under the next style list go on from where the last one ended.
    edges_.clear(), runs_.clear();
    sides_ = {}, begun_ = 0;
}

// Returns the pieces sorted by fill and start point. An edge with the same fill on both sides is dropped.
std::vector<FigureBuilder::Piece> FigureBuilder::pieces(size_t fills) const {
    std::vector<Piece> result;
    for (uint32_t i = 0; i < runs_.size(); ++i) {
        const auto [left, right, line] = runs_[i].sides;
        if (left == right) continue;
        const TwipPoint from = edges_[runs_[i].first].from, to = edges_[runs_[i].first + runs_[i].count - 1].to;
        // Pieces are turned so that their fill lies on the right. With left 1 and right 2, a run
        // from A to B gives fill 2 a piece from A to B and fill 1 a piece from B to A. Indexes
        // beyond the fill list give no piece.
        if (right && right <= fills) result.push_back({right, from, to, i, false, false});
        if (left && left <= fills) result.push_back({left, to, from, i, true, false});
    }
    // std::sort is not stable, so the run index breaks ties: pieces that share a fill and a start
    // point stay in drawing order.
    std::sort(result.begin(), result.end(), [](const Piece& a, const Piece& b) {
        return std::tie(a.fill, a.from, a.run) < std::tie(b.fill, b.from, b.run);
    });
    return result;
}

void FigureBuilder::addFills(const std::vector<Fill>& fills, bool nonZero, std::vector<Figure>& figures) const {
    std::vector<Piece> all = pieces(fills.size());
    // For the first piece at each start point, the number of pieces from that point that are already used. It avoids
    // quadratic time when many pieces share a point.
    std::vector<uint32_t> drawn(all.size());

    for (auto begin = all.begin(), end = begin; begin != all.end(); begin = end) {
        size_t edges = 0;
        for (; end != all.end() && end->fill == begin->fill; ++end) edges += runs_[end->run].count;

        // Finds the first unused piece of this fill that starts at the spot, or returns `end`. The
        // binary search needs the order made by pieces(). `skipped` refers into `drawn`, so
        // progress is kept between calls; this works because a drawn piece never becomes free
        // again.
        const auto nextFrom = [&](TwipPoint spot) {
            const auto first =
                std::lower_bound(begin, end, spot, [](const Piece& p, TwipPoint s) { return p.from < s; });
            if (first == end) return end;
            uint32_t& skipped = drawn[first - all.begin()];
            auto piece = first + skipped;
            for (; piece != end && piece->from == spot; ++piece, ++skipped)
                if (!piece->drawn) return piece;
            return end;
        };

        Figure figure;
        figure.nonZero = nonZero;
        figure.fill = fills[begin->fill - 1];
        figure.path.steps.reserve(edges + 1);
        figure.path.points.reserve(edges + 1);
        for (auto first = begin; first != end; ++first) {
            if (first->drawn) continue;
            figure.path.moveTo(inUnits(first->from));
            for (auto piece = first; piece != end; piece = nextFrom(piece->to)) {
                piece->drawn = true;
                draw(runs_[piece->run], piece->reversed, figure.path);
                // The test comes after drawing, so a run that is closed in itself makes a contour
                // of one piece. Without it, separate contours that touch at this point would run
                // on as one. A chain also ends when no unused piece starts at its last point.
                if (piece->to == first->from) break;
            }
        }
        figures.push_back(std::move(figure));
    }
}

void FigureBuilder::addLines(const std::vector<Stroke>& lines, std::vector<Figure>& figures) const {
    std::vector<const Run*> drawn;
    for (const Run& run : runs_)
        if (run.sides.line && run.sides.line <= lines.size()) drawn.push_back(&run);
    // Groups the runs by line style, for one figure per style in use. The sort must be stable to
    // keep the drawing order within a style, or runs that follow each other would no longer join
    // below.
    std::stable_sort(drawn.begin(), drawn.end(),
                     [](const Run* a, const Run* b) { return a->sides.line < b->sides.line; });

    uint32_t line = 0;
    TwipPoint pen;
    for (const Run* run : drawn) {
        const TwipPoint from = edges_[run->first].from;
        const bool begins = run->sides.line != line;
        if (begins) {
            line = run->sides.line;
            figures.emplace_back();
            figures.back().isStroke = true;
            figures.back().stroke = lines[line - 1];
        }
        Path& path = figures.back().path;
        // A run that starts where the previous one of its style ended continues the same subpath,
        // so a change of fill alone does not break the line. The first run of a style has to move,
        // because `pen` then belongs to another figure or to none.
        if (begins || from != pen) path.moveTo(inUnits(from));
        draw(*run, false, path);
        pen = edges_[run->first + run->count - 1].to;
    }
}

void FigureBuilder::draw(const Run& run, bool reversed, Path& path) const {
    const Edge* first = edges_.data() + run.first;
    const auto step = [&](const Edge& edge, TwipPoint to) {
        if (edge.curved) path.curveTo(inUnits(edge.control), inUnits(to));
        else path.lineTo(inUnits(to));
    };
    // Backwards, the edges go from last to first and each ends at its own `from`. A curve has a
    // single control point, which serves both directions.
    if (reversed)
        for (const Edge* edge = first + run.count; edge-- != first;) step(*edge, edge->from);
    else
        for (const Edge* edge = first; edge != first + run.count; ++edge) step(*edge, edge->to);
}

} // namespace platform
