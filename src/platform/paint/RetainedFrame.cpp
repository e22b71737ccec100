#include "platform/paint/RetainedFrame.h"

namespace platform {

namespace {

// Adds a box to a list of disjoint boxes, and merges those that it overlaps.
void addDamage(std::vector<PixelBox>& boxes, PixelBox box) {
    constexpr size_t maxBoxes = 24; // Beyond this, one large box is cheaper than many small ones.
    const auto merges = [&](const PixelBox& other) { return boxes.size() >= maxBoxes || !(other & box).empty(); };
    for (auto other = std::ranges::find_if(boxes, merges); other != boxes.end();
         other = std::ranges::find_if(boxes, merges)) {
        box = box | *other;
        boxes.erase(other);
    }
    boxes.push_back(box);
}

} // namespace

// Groups always count as changed.
bool RetainedFrame::Footprint::matches(const Piece& piece, const std::vector<const Pixels*>& redrawn) const {
    const Piece& old = placement;
    const bool sameContent = piece.custom ? custom && piece.revision != 0
                                          : piece.picture && piece.picture == picture.lock() &&
                                                !std::ranges::count(redrawn, piece.picture.get());
    return sameContent && piece.revision == old.revision && piece.box == old.box && piece.toTarget == old.toTarget &&
           piece.alpha == old.alpha && piece.color == old.color && piece.blend == old.blend &&
           piece.smooth == old.smooth;
}

// Pieces are compared in order. If some were added or removed, those after the first difference are paired from the
// end of the lists.
std::vector<PixelBox> RetainedFrame::damage(const std::vector<Piece>& pieces,
                                            const std::vector<const Pixels*>& redrawn) const {
    std::vector<PixelBox> boxes;
    const size_t common = std::min(shown_.size(), pieces.size());
    size_t same = 0;
    while (same < common && shown_[same].matches(pieces[same], redrawn)) ++same;

    size_t old = same, now = same;
    for (; shown_.size() - old > common - same; ++old) addDamage(boxes, shown_[old].placement.box);
    for (; pieces.size() - now > common - same; ++now) addDamage(boxes, pieces[now].box);
    for (; now < pieces.size(); ++old, ++now)
        if (!shown_[old].matches(pieces[now], redrawn)) {
            addDamage(boxes, shown_[old].placement.box);
            addDamage(boxes, pieces[now].box);
        }
    return boxes;
}

int64_t RetainedFrame::update(const std::vector<Piece>& pieces, const std::vector<const Pixels*>& redrawn) {
    int64_t area = 0;
    for (const PixelBox& box : damage(pieces, redrawn)) {
        repaintPieces(pieces, box, background, pixels_);
        area += int64_t(box.width()) * box.height();
    }
    shown_.clear();
    for (const Piece& piece : pieces)
        shown_.push_back({{.box = piece.box,
                           .blend = piece.blend,
                           .alpha = piece.alpha,
                           .color = piece.color,
                           .revision = piece.revision,
                           .toTarget = piece.toTarget,
                           .smooth = piece.smooth},
                          piece.picture,
                          piece.custom != nullptr});
    return area;
}

} // namespace platform
