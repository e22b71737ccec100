/*
 * Paints a draw list by building a Composition for the target's box and quality and letting it
 * draw at once.
 */
#include "platform/paint/painter.h"

#include "platform/paint/composition.h"

namespace platform {

struct Painter::Kept {};

Painter::Painter() : kept_(std::make_unique<Kept>()) {}
// Defaulted here, where Kept is complete, because unique_ptr can't delete an incomplete type.
Painter::~Painter() = default;

void Painter::paint(const DrawList& list, Pixels& onto, Quality quality) { paintOnce(list, onto, quality); }
void Painter::forget() {}
size_t Painter::keptBytes() const { return 0; }

void paintOnce(const DrawList& list, Pixels& onto, Quality quality) {
    Composition(list, onto.box(), quality).paint(onto);
}

} // namespace platform
