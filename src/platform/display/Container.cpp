/*
 * Keeps a list of children in step with their parent pointers, and answers for the whole subtree
 * when it is measured, hit or drawn. List order is paint order: the container's own drawing comes
 * first and later children cover earlier ones. The methods that edit the list call changed(), so
 * that cached boxes further up expire. Drawing also opens and closes mask groups, whose commands
 * must stay balanced in the list.
 */
#include "platform/display/Container.h"

#include "platform/base/trace.h"
#include "platform/data/classes.h"
#include "platform/paint/DrawList.h"

namespace platform {

namespace {
constexpr int maxMaskDepth = 8;                           // The limit for chains of masked masks.
constexpr ColorTransform forceOpaque{.alphaOffset = 255}; // A mask clips by its shape, even if transparent.
} // namespace

Container::Container() = default;

Container::~Container() {
    // Other references may keep a child alive after this container, and its parent pointer does
    // not own anything, so it has to be cleared.
    for (auto& child : children_) child->parent_ = nullptr;
}

// --- children

Ref<DisplayObject> Container::childAt(int index) const {
    return index >= 0 && index < numChildren() ? children_[static_cast<size_t>(index)] : nullptr;
}

Ref<DisplayObject> Container::getChildByName(std::string_view name) const {
    for (auto& child : children_)
        if (child->name() == name) return child;
    return nullptr;
}

Ref<DisplayObject> Container::find(std::string_view path) const {
    // The whole path is tried as a plain name first, so a child named "a.b" wins over a child "b"
    // inside "a". After that only the first dot splits, and the rest is resolved by the inner
    // container.
    if (auto found = getChildByName(path)) return found;
    const size_t dot = path.find('.');
    if (dot == path.npos) return nullptr;
    auto* inside = dynamic_cast<Container*>(getChildByName(path.substr(0, dot)).get());
    return inside ? inside->find(path.substr(dot + 1)) : nullptr;
}

int Container::indexOf(const DisplayObject* child) const {
    // The parent test spares strangers the search and guarantees that the search below finds the
    // child.
    if (!child || child->parent_ != this) return -1;
    return static_cast<int>(std::find(children_.begin(), children_.end(), child) - children_.begin());
}

bool Container::holds(const DisplayObject* object) const {
    while (object && object != this) object = object->parent_;
    return object;
}

void Container::addAt(DisplayObject* child, int index) {
    if (!child) return;
    // A child that is already here is only moved. add() passes numChildren(), which setIndex()
    // clamps to the last index, so adding it again brings it to the front.
    if (child->parent_ == this) return setIndex(child, index);
    if (auto* inner = dynamic_cast<Container*>(child); inner && inner->holds(this)) {
        trace("{} cannot be added to itself or a descendant", child->name());
        return;
    }
    // The old parent may hold the last reference, so this one keeps the child alive between
    // removal and insertion.
    const Ref<DisplayObject> kept = child;
    child->removeFromParent();
    children_.insert(children_.begin() + std::clamp(index, 0, numChildren()), kept);
    child->parent_ = this;
    changed();
}

void Container::remove(DisplayObject* child) {
    const int index = indexOf(child);
    if (index < 0) return;
    // Must come before the erase, which may free the child.
    child->parent_ = nullptr;
    children_.erase(children_.begin() + index);
    changed();
}

void Container::removeAll() {
    while (!children_.empty()) remove(children_.back());
}

void Container::setIndex(DisplayObject* child, int index) {
    const int from = indexOf(child);
    if (from < 0) return;
    const int to = std::clamp(index, 0, numChildren() - 1);
    if (from == to) return;
    const auto at = children_.begin();
    // Rotating shifts the children in between by one and keeps their order. In A B C D E, moving
    // index 1 to 3 gives A C D B E, and moving 3 to 1 gives A D B C E.
    if (from < to) std::rotate(at + from, at + from + 1, at + to + 1);
    else std::rotate(at + to, at + from, at + from + 1);
    changed();
}

void Container::swap(DisplayObject* one, DisplayObject* other) {
    const int a = indexOf(one), b = indexOf(other);
    if (a < 0 || b < 0 || a == b) return;
    std::swap(children_[static_cast<size_t>(a)], children_[static_cast<size_t>(b)]);
    changed();
}

Drawing& Container::drawing() {
    if (!drawing_) drawing_.reset(new Drawing(*this));
    return *drawing_;
}

// --- bounds and hits

Bounds Container::measure(bool strokes) const { return measureThrough(Matrix{}, strokes); }

Bounds Container::measureThrough(const Matrix& matrix, bool strokes) const {
    Bounds all;
    if (drawing_ && !drawing_->empty()) {
        const SharedArt& art = drawing_->art();
        all.add(matrix.apply(strokes ? art->bounds : art->fillBounds));
    }
    // Each child is measured through the combined matrix. Turning one finished box instead would
    // give a looser result under rotation.
    for (auto& child : children_) all.add(child->boundsThrough(matrix * child->matrix(), strokes));
    return all;
}

bool Container::containsLocal(Point p) const {
    for (auto& child : children_) {
        const Matrix& matrix = child->matrix();
        // A child flattened to a line or point has no inverse matrix and no area to hit, so it is
        // skipped.
        if (matrix.invertible() && child->paintedAt(matrix.inverted().apply(p))) return true;
    }
    return drawnAt(p);
}

bool Container::drawnAt(Point p) const {
    if (!drawing_ || drawing_->empty()) return false;
    const SharedArt art = drawing_->art();
    return art->contains(p);
}

// --- painting

void Container::draw(DrawList& list, const Matrix& matrix, const ColorTransform& color) const {
    if (drawing_ && !drawing_->empty())
        list.commands.push_back(
            {.kind = DrawList::Kind::Art, .matrix = matrix, .color = color, .art = drawing_->art()});
    const DisplayObject* mask = nullptr; // Consecutive children with the same mask share one group.
    int openMasks = 0;
    const auto end = [&] {
        for (; openMasks > 0; --openMasks) list.commands.push_back({.kind = DrawList::Kind::End});
    };
    for (auto& child : children_) {
        // Masks are left out here because they are painted only through renderMask(), or they
        // would show up as ordinary content.
        if (!child->visible() || child->isMask()) continue;
        if (child->mask() != mask) {
            end();
            mask = child->mask();
            // Opens one group for each link in the chain of masks. openMasks counts them, so that
            // end() writes exactly as many End commands.
            for (const DisplayObject* m = mask; m && openMasks < maxMaskDepth; m = m->mask(), ++openMasks)
                renderMask(list, *m, matrix);
        }
        child->render(list, matrix, color);
    }
    end();
}

// A mask keeps its own transform wherever it is in the tree. One without a parent is treated as a sibling.
void Container::renderMask(DrawList& list, const DisplayObject& mask, const Matrix& matrix) const {
    list.commands.push_back({.kind = DrawList::Kind::Mask});
    // Calls renderAt() because render() skips masks. For a mask elsewhere, the inverse of this
    // container's stage matrix leads from the stage into its own space, and `matrix` from there to
    // the target. If there is no inverse, the mask stays empty but its commands remain paired.
    if (!mask.parent() || mask.parent() == this) mask.renderAt(list, matrix * mask.matrix(), forceOpaque);
    else if (toStage().invertible()) mask.renderAt(list, matrix * toStage().inverted() * mask.toStage(), forceOpaque);
    list.commands.push_back({.kind = DrawList::Kind::Masked});
}

} // namespace platform
