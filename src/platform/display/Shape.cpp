/*
 * Answers bounds, hit tests and drawing from one shared piece of art. Without art, nothing is hit
 * or drawn.
 */
#include "platform/display/Shape.h"

#include "platform/data/classes.h"
#include "platform/paint/DrawList.h"

namespace platform {

Shape::Shape(SharedArt art) : art_(std::move(art)) {}

void Shape::setArt(SharedArt art) {
    // Setting the same art again returns early, so the cached bounds and images stay valid.
    if (art == art_) return;
    art_ = std::move(art);
    changed();
}

Bounds Shape::measure(bool strokes) const {
    if (!art_) return {};
    return strokes ? art_->bounds : art_->fillBounds;
}

bool Shape::containsLocal(Point p) const { return art_ && art_->contains(p); }

void Shape::draw(DrawList& list, const Matrix& matrix, const ColorTransform& color) const {
    if (art_) list.commands.push_back({.kind = DrawList::Kind::Art, .matrix = matrix, .color = color, .art = art_});
}

} // namespace platform
