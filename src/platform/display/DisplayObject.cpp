/*
 * Keeps the transform, appearance, cached boxes and input signals of a display object, and passes
 * it on to the draw list. changed() stamps an object and its ancestors with the current revision,
 * which expires boxes cached under an older one. moved() stamps from the parent upwards and resets
 * the world transform, which descendants notice by comparing versions. Less common properties live
 * in Extras, allocated on the first write, so getters return defaults without it. Rendering runs
 * from render() through renderAt() to the virtual draw().
 */
#include "platform/display/DisplayObject.h"

#include "platform/clip/ClipDefinition.h"
#include "platform/data/classes.h"
#include "platform/display/Container.h"
#include "platform/paint/DrawList.h"

#include <array>
#include <bit>

namespace platform {

struct DisplayObject::Extras {
    ColorTransform color; // Excludes the alpha factor.
    Blend blend = Blend::Normal;
    bool cached = false; // The timeline asked to cache it as a bitmap.
    // A timeline placement that masks a range of depths adds one as well, so the object stays out
    // of normal painting even while no object uses it.
    int maskUsers = 0;   // The number of objects that this one masks.
    Filters filters;
    Ref<DisplayObject> mask, hitArea;
    // Indexed by the numeric value of InputKind.
    std::array<Signal<const InputEvent&>, 9> input;
};

namespace {
// The current revision, which advances when it has been read. If an object has it, so do its ancestors, so invalidation
// can stop there.
uint64_t currentRevision = 1;
uint64_t lastVersion = 0; // Numbers the world transforms.

// True for scaling, mirroring and quarter turns. An upright box then stays upright, so
// transforming the finished local box is exact and boundsThrough() can skip the slower
// measurement.
bool keepsAxes(const Matrix& m) { return (m.b == 0 && m.c == 0) || (m.a == 0 && m.d == 0); }
} // namespace

void describe(ClassOf<DisplayObject>&);

DisplayObject::DisplayObject() : revision_(currentRevision) {
    // A static initialiser runs once, so the registration happens with the first object
    // constructed.
    static const bool entered = (registerClasses<DisplayObject>(), true); // Tweens need its fields.
    (void)entered;
}
DisplayObject::~DisplayObject() = default;

DisplayObject::Extras& DisplayObject::extras() {
    if (!extras_) extras_ = std::make_unique<Extras>();
    return *extras_;
}

// --- Hierarchy

const std::string& DisplayObject::name() const {
    static uint32_t unnamed = 0;
    // The name is made up on the first read and then kept. A search by name reads it too, so
    // searching a container can number its unnamed children. Setting an empty name leads to a new
    // number at the next read.
    if (name_.empty()) name_ = "instance" + std::to_string(++unnamed);
    return name_;
}

void DisplayObject::setName(std::string_view name) { name_ = name; }

void DisplayObject::removeFromParent() {
    if (parent_) parent_->remove(this);
}

// --- Transform

void DisplayObject::setPosition(Point position) {
    // Set even when the value stays the same, because any call from code takes the position away
    // from the timeline.
    setByCode_ = true;
    // A move leaves the width and height alone, so the cached size survives. The other transform
    // setters call reshaped(), which drops it.
    if (transform_.setPosition(position)) moved();
}

void DisplayObject::setRotation(double degrees) {
    setByCode_ = true;
    if (transform_.setRotation(degrees)) reshaped();
}

void DisplayObject::setScale(double x, double y) {
    setByCode_ = true;
    if (transform_.setScale(x, y)) reshaped();
}

void DisplayObject::setMatrix(const Matrix& matrix) {
    setByCode_ = true;
    if (transform_.setMatrix(matrix)) reshaped();
}

void DisplayObject::copyTransform(const DisplayObject& from) {
    setByCode_ = true;
    transform_ = from.transform_;
    // Carries the alpha over as well, since colorTransform() includes it.
    setColorTransform(from.colorTransform());
    reshaped();
}

Point DisplayObject::size() const {
    // Revisions cover changes to the content, while a new scale or rotation shows up as the 0 that
    // reshaped() stores. Revisions start at 1, so 0 matches none.
    if (sizeRevision_ != revision()) {
        const Rectangle box = boundsThrough(matrix()).box();
        size_ = {box.width, box.height};
        sizeRevision_ = revision_;
    }
    return size_;
}

namespace {
double scaleFor(double size, double local, double scale) { // Keeps the sign of a mirrored object.
    // Setting width 50 on content 100 wide with scale -2 gives -0.5. A size that is negative or
    // not finite, or content without extent, leaves the scale as it was and avoids a division by
    // zero.
    return std::isfinite(size) && size >= 0 && local > 0 ? std::copysign(size / local, scale) : scale;
}
} // namespace

void DisplayObject::setWidth(double width) { setScaleX(scaleFor(width, localBounds().box().width, scaleX())); }
void DisplayObject::setHeight(double height) { setScaleY(scaleFor(height, localBounds().box().height, scaleY())); }

// --- Appearance

void DisplayObject::setAlpha(double alpha) {
    setByCode_ = true;
    if (!std::isfinite(alpha) || alpha == alpha_) return;
    alpha_ = alpha;
    // Alpha is applied from outside, so this object's own revision stays and only those of its
    // ancestors advance. The other appearance setters do the same.
    if (parent_) parent_->changed();
}

void DisplayObject::setVisible(bool visible) {
    setByCode_ = true;
    if (visible == visible_) return;
    visible_ = visible;
    if (parent_) parent_->changed();
}

ColorTransform DisplayObject::colorTransform() const {
    ColorTransform color;
    if (extras_) color = extras_->color;
    color.alphaFactor = static_cast<float>(alpha_);
    return color;
}

void DisplayObject::setColorTransform(const ColorTransform& color) {
    // The alpha factor is stored in alpha_ alone. It is set to 1 in the rest, so that the
    // comparison below ignores it.
    setAlpha(color.alphaFactor);
    ColorTransform rest = color;
    rest.alphaFactor = 1;
    // Without extras, a plain transform is already the current state, so nothing is allocated for
    // it.
    if (extras_ ? rest == extras_->color : rest.plain()) return;
    extras().color = rest;
    if (parent_) parent_->changed();
}

const Filters& DisplayObject::filters() const {
    static const Filters none;
    return extras_ ? extras_->filters : none;
}

void DisplayObject::setFilters(Filters filters) {
    if (filters == this->filters()) return;
    extras().filters = std::move(filters);
    if (parent_) parent_->changed();
}

Blend DisplayObject::blend() const { return extras_ ? extras_->blend : Blend::Normal; }

void DisplayObject::setBlend(Blend blend) {
    if (blend == this->blend()) return;
    extras().blend = blend;
    if (parent_) parent_->changed();
}

Ref<DisplayObject> DisplayObject::mask() const { return extras_ ? extras_->mask : nullptr; }
bool DisplayObject::isMask() const { return extras_ && extras_->maskUsers > 0; }

void DisplayObject::setMask(DisplayObject* mask) {
    DisplayObject* before = this->mask();
    if (mask == before) return;
    // Follows the chain from the new mask, which also catches an object masking itself. A loop
    // would keep this walk from ending.
    for (const DisplayObject* m = mask; m; m = m->mask())
        if (m == this) return; // Refuses cycles.
    // Several objects can share a mask, so users are counted and it is painted normally again only
    // at zero. Its parent is marked because the mask appears or disappears there.
    const auto count = [](DisplayObject* mask, int more) {
        if (!mask) return;
        mask->extras().maskUsers += more;
        if (mask->parent_) mask->parent_->changed();
    };
    // The old mask is still held by the extras until the assignment below, so the raw pointer
    // remains valid here.
    count(before, -1);
    count(mask, 1);
    extras().mask = mask;
    if (parent_) parent_->changed();
}

// --- Bounds

void DisplayObject::changed() {
    // Suppose the current revision is 7. The first change stamps 7 up to the root, and further
    // ones stop at once. After somebody has read the 7, the counter is 8 and the next change
    // climbs again.
    for (DisplayObject* o = this; o && o->revision_ != currentRevision; o = o->parent_) o->revision_ = currentRevision;
}

void DisplayObject::moved() {
    // Version 0 makes world() recompute and take a new number, which in turn makes the children
    // recompute when they are next asked.
    if (world_) world_->version = 0;
    if (parent_) parent_->changed();
}

void DisplayObject::reshaped() {
    sizeRevision_ = 0;
    moved();
}

uint64_t DisplayObject::revision() const {
    // Once a reader knows this number, later changes need a different one to be noticed. Callers
    // that store it afterwards read revision_ directly.
    if (revision_ == currentRevision) ++currentRevision;
    return revision_;
}

Bounds DisplayObject::localBounds(bool strokes) const {
    // Only the box with strokes is cached; the one without is measured at each call.
    if (!strokes) return measure(false);
    if (boundsRevision_ != revision()) {
        bounds_ = measure(true);
        boundsRevision_ = revision_;
    }
    return bounds_;
}

Bounds DisplayObject::boundsThrough(const Matrix& matrix, bool strokes) const {
    return keepsAxes(matrix) ? matrix.apply(localBounds(strokes)) : measureThrough(matrix, strokes);
}

Bounds DisplayObject::measureThrough(const Matrix& matrix, bool strokes) const {
    // The fallback boxes a transformed box, which may be too large under rotation. Containers
    // override it to measure their children one by one.
    return matrix.apply(localBounds(strokes));
}

Rectangle DisplayObject::bounds(const DisplayObject* space, bool strokes) const {
    if (space == this) return localBounds(strokes).box();
    if (space == parent_) return boundsThrough(matrix(), strokes).box(); // Also works without a parent.
    const Matrix from = space ? space->toStage() : Matrix{};
    // A space flattened to a line has no inverse, so the result is an empty rectangle. Otherwise
    // the matrix leads from this object to the stage and from there into `space`.
    if (!from.invertible()) return {};
    return boundsThrough(from.inverted() * toStage(), strokes).box();
}

// --- World transform

const DisplayObject::World& DisplayObject::world() const {
    if (!world_) world_ = std::make_unique<World>();
    World& world = *world_;
    // The recursion brings every ancestor up to date first, so one version comparison with the
    // parent is enough.
    const World* above = parent_ ? &parent_->world() : nullptr;
    const uint64_t aboveVersion = above ? above->version : 0;
    // Version numbers are unique among all objects, so a move to another parent is noticed as
    // surely as a changed matrix. Without a parent the expected version is 0, which also catches
    // an object that has just been taken out.
    if (world.version == 0 || world.parentVersion != aboveVersion) {
        world.toStage = above ? above->toStage * matrix() : matrix();
        world.parentVersion = aboveVersion;
        world.version = ++lastVersion;
    }
    return world;
}

const Bounds& DisplayObject::stageBox() const {
    // Creates world_ if needed and refreshes its version, both of which the following lines rely
    // on.
    world();
    World& world = *world_;
    // The version covers movement of this object or an ancestor, and the revision covers changes
    // to its content. Either one makes the box stale.
    if (world.boxVersion != world.version || world.boxRevision != revision()) {
        world.box = boundsThrough(world.toStage);
        world.boxVersion = world.version;
        world.boxRevision = revision_;
    }
    return world.box;
}

Point DisplayObject::fromStage(Point stage) const {
    const Matrix& matrix = toStage();
    // A flattened object has no inverse, so the origin is returned instead.
    return matrix.invertible() ? matrix.inverted().apply(stage) : Point{};
}

// --- Hit tests

namespace {
bool inside(const Bounds& box, Point p) {
    // Left and top edges count as inside, right and bottom edges do not, so a point on the border
    // of two adjoining boxes hits just one.
    return p.x >= box.left && p.x < box.right && p.y >= box.top && p.y < box.bottom;
}
} // namespace

bool DisplayObject::hitsBox(Point stage) const { return inside(stageBox(), stage); }

bool DisplayObject::hitsBox(const DisplayObject& other) const {
    const Bounds &a = stageBox(), &b = other.stageBox();
    return a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
}

bool DisplayObject::hitsShape(Point stage) const {
    // The cached box rules out most points before the matrix is inverted and the content searched.
    if (!inside(stageBox(), stage)) return false;
    const Matrix& matrix = toStage();
    return matrix.invertible() && paintedAt(matrix.inverted().apply(stage));
}

bool DisplayObject::paintedAt(Point local) const { return inside(localBounds(), local) && containsLocal(local); }

// --- Input

Signal<const InputEvent&>& DisplayObject::input(InputKind kind) { return extras().input[static_cast<size_t>(kind)]; }

bool DisplayObject::hasListeners(InputKind kind) const {
    return extras_ && extras_->input[static_cast<size_t>(kind)].numListeners() > 0;
}

bool DisplayObject::hasPointerListeners() const {
    if (!extras_) return false;
    // Relies on the order of the enumeration: the kinds from Down up to, but not including,
    // KeyDown are the pointer kinds.
    for (InputKind kind = InputKind::Down; kind < InputKind::KeyDown; kind = static_cast<InputKind>(int(kind) + 1))
        if (hasListeners(kind)) return true;
    return false;
}

Ref<DisplayObject> DisplayObject::hitArea() const { return extras_ ? extras_->hitArea : nullptr; }
void DisplayObject::setHitArea(DisplayObject* area) { extras().hitArea = area; }

// --- Rendering

void DisplayObject::render(DrawList& list, const Matrix& parentToTarget, const ColorTransform& parent) const {
    if (!visible_ || isMask()) return;
    const ColorTransform color = extras_ || alpha_ != 1 ? parent * colorTransform() : parent;
    // The offset is tested too, because it can make content visible even at a factor of 0.
    // Otherwise the whole subtree is skipped.
    if (color.alphaFactor <= 0 && color.alphaOffset <= 0) return;
    const Matrix matrix = parentToTarget * this->matrix();
    if (matrix.invertible()) renderAt(list, matrix, color);
}

// Filters and blend modes apply to the object as one layer. Its tint is applied before them and its opacity after.
void DisplayObject::renderAt(DrawList& list, const Matrix& matrix, const ColorTransform& color) const {
    if (!extras_ || (extras_->filters.empty() && extras_->blend == Blend::Normal && !extras_->cached))
        return draw(list, matrix, color);
    ColorTransform inner = color, outer;
    // Moves the opacity to the finished layer: a factor of 0.5 leaves 1 inside and 0.5 outside, so
    // overlapping children do not show through each other. With an alpha offset, the factor has to
    // be applied together with it and stays inside.
    if (color.alphaOffset == 0) std::swap(inner.alphaFactor, outer.alphaFactor);
    // An index is kept because draw() appends commands, which may reallocate the list and
    // invalidate a reference.
    const size_t at = list.commands.size();
    list.commands.push_back({.kind = DrawList::Kind::Layer, .matrix = matrix, .color = outer});
    draw(list, matrix, inner);
    DrawList::Layer& layer = list.commands[at].layer;
    layer.blend = extras_->blend;
    // The command points to the filters instead of copying them, so they must outlive its use.
    layer.filters = &extras_->filters;
    layer.bounds = localBounds();
    layer.object = reinterpret_cast<uint64_t>(this);
    layer.revision = revision(); // Read after `draw`, where bitmaps detect changed pixels.
    // Mixes the inner tint into the number, so a recoloured layer differs from the earlier one.
    // The outer opacity is left out, so fading alone keeps the number the same.
    for (float part : {inner.redFactor, inner.greenFactor, inner.blueFactor, inner.alphaFactor, inner.redOffset,
                       inner.greenOffset, inner.blueOffset, inner.alphaOffset})
        layer.revision = layer.revision * 1'000'003 + std::bit_cast<uint32_t>(part);
    list.commands.push_back({.kind = DrawList::Kind::End});
}

// --- Timeline placement

void DisplayObject::applyPlacement(const Placement& now, const Placement* before) {
    if (!setByCode_) {
        setMatrix(now.matrix);
        setColorTransform(now.color);
        setVisible(now.visible);
        // The setters above have just set this flag. Without the reset, the timeline would lock
        // itself out after its first placement.
        setByCode_ = false;
    }
    // The other properties are set only where the frames differ, so that values set by code survive.
    static const Placement plain;
    // A new object has no earlier placement, so it is compared with the defaults and receives only
    // what departs from them.
    if (!before) before = &plain;
    if (now.filters != before->filters) setFilters(now.filters);
    if (now.blend != before->blend) setBlend(now.blend);
    if (now.cached != before->cached) extras().cached = now.cached;
    // Counts only the start and end of masking: going from maskUpTo 5 to 7 changes nothing, and 5
    // to 0 takes one away. These two lines do not mark anything as changed, which showFrame() does
    // after all placements.
    if ((now.maskUpTo > 0) != (before->maskUpTo > 0)) extras().maskUsers += now.maskUpTo > 0 ? 1 : -1;
}

// --- Reflection

void describe(ClassOf<DisplayObject>& c) {
    c.kind(Kind::Display);
    // Writes by field name go through the setters, so they mark ancestors as changed and take
    // control from the timeline just as direct calls do.
    c.field("x", &DisplayObject::x, &DisplayObject::setX).field("y", &DisplayObject::y, &DisplayObject::setY);
    c.field("rotation", &DisplayObject::rotation, &DisplayObject::setRotation);
    c.field("scaleX", &DisplayObject::scaleX, &DisplayObject::setScaleX);
    c.field("scaleY", &DisplayObject::scaleY, &DisplayObject::setScaleY);
    c.field("width", &DisplayObject::width, &DisplayObject::setWidth);
    c.field("height", &DisplayObject::height, &DisplayObject::setHeight);
    c.field("alpha", &DisplayObject::alpha, &DisplayObject::setAlpha);
    c.field("visible", &DisplayObject::visible, &DisplayObject::setVisible);
    c.field("name", &DisplayObject::name, &DisplayObject::setName);
}

} // namespace platform
