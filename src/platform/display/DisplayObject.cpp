#include "platform/display/DisplayObject.h"

#include "platform/clip/ClipDefinition.h"
#include "platform/data/classes.h"
#include "platform/display/Container.h"
#include "platform/paint/DrawList.h"

#include <array>
#include <bit>

namespace platform {

struct DisplayObject::Extras {
    ColorTransform color; // without the alpha factor
    Blend blend = Blend::Normal;
    bool cached = false; // painted as a picture of its own, as a frame asked for
    int cuts = 0;        // the objects that this one is the mask of
    Filters filters;
    Ref<DisplayObject> mask, hitArea;
    std::array<Signal<const InputEvent&>, 9> input;
};

namespace {
// Goes on with each change that follows a look at somebody's number. An object that bears it has parents that bear
// it, too, so telling them stops there.
uint64_t now = 1;
uint64_t lastVersion = 0; // of places on the stage

bool straight(const Matrix& m) { return (m.b == 0 && m.c == 0) || (m.a == 0 && m.d == 0); }
} // namespace

void describe(ClassOf<DisplayObject>&);

DisplayObject::DisplayObject() : look_(now) {
    static const bool entered = (enter<DisplayObject>(), true); // its fields are for tweens
    (void)entered;
}
DisplayObject::~DisplayObject() = default;

DisplayObject::Extras& DisplayObject::extras() {
    if (!extras_) extras_ = std::make_unique<Extras>();
    return *extras_;
}

// --- its place in the tree

const std::string& DisplayObject::name() const {
    static uint32_t unnamed = 0;
    if (name_.empty()) name_ = "instance" + std::to_string(++unnamed);
    return name_;
}

void DisplayObject::setName(std::string_view name) { name_ = name; }

void DisplayObject::removeFromParent() {
    if (parent_) parent_->remove(this);
}

// --- its transform

void DisplayObject::setPosition(Point place) {
    written_ = true;
    if (transform_.setPlace(place)) moved();
}

void DisplayObject::setRotation(double degrees) {
    written_ = true;
    if (transform_.setRotation(degrees)) reshaped();
}

void DisplayObject::setScale(double x, double y) {
    written_ = true;
    if (transform_.setScale(x, y)) reshaped();
}

void DisplayObject::setMatrix(const Matrix& matrix) {
    written_ = true;
    if (transform_.setMatrix(matrix)) reshaped();
}

void DisplayObject::copyTransform(const DisplayObject& from) {
    written_ = true;
    transform_ = from.transform_;
    setColorTransform(from.colorTransform());
    reshaped();
}

Point DisplayObject::size() const {
    if (sized_ != look()) {
        const Rectangle box = boundsThrough(matrix()).box();
        size_ = {box.width, box.height};
        sized_ = look_;
    }
    return size_;
}

namespace {
double scaleFor(double size, double own, double scale) { // mirrored stays mirrored
    return std::isfinite(size) && size >= 0 && own > 0 ? std::copysign(size / own, scale) : scale;
}
} // namespace

void DisplayObject::setWidth(double width) { setScaleX(scaleFor(width, ownBounds().box().width, scaleX())); }
void DisplayObject::setHeight(double height) { setScaleY(scaleFor(height, ownBounds().box().height, scaleY())); }

// --- its look

void DisplayObject::setAlpha(double alpha) {
    written_ = true;
    if (!std::isfinite(alpha) || alpha == alpha_) return;
    alpha_ = alpha;
    if (parent_) parent_->changed();
}

void DisplayObject::setVisible(bool visible) {
    written_ = true;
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
    setAlpha(color.alphaFactor);
    ColorTransform rest = color;
    rest.alphaFactor = 1;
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
bool DisplayObject::isMask() const { return extras_ && extras_->cuts > 0; }

void DisplayObject::setMask(DisplayObject* mask) {
    DisplayObject* before = this->mask();
    if (mask == before) return;
    for (const DisplayObject* m = mask; m; m = m->mask())
        if (m == this) return; // nothing masks itself, by whatever way
    const auto count = [](DisplayObject* mask, int more) {
        if (!mask) return;
        mask->extras().cuts += more;
        if (mask->parent_) mask->parent_->changed();
    };
    count(before, -1);
    count(mask, 1);
    extras().mask = mask;
    if (parent_) parent_->changed();
}

// --- bounds

void DisplayObject::changed() {
    for (DisplayObject* o = this; o && o->look_ != now; o = o->parent_) o->look_ = now;
}

void DisplayObject::moved() {
    if (screen_) screen_->version = 0;
    if (parent_) parent_->changed();
}

void DisplayObject::reshaped() {
    sized_ = 0;
    moved();
}

uint64_t DisplayObject::look() const {
    if (look_ == now) ++now;
    return look_;
}

Bounds DisplayObject::ownBounds(bool lines) const {
    if (!lines) return measure(false);
    if (measured_ != look()) {
        bounds_ = measure(true);
        measured_ = look_;
    }
    return bounds_;
}

Bounds DisplayObject::boundsThrough(const Matrix& matrix, bool lines) const {
    return straight(matrix) ? matrix.apply(ownBounds(lines)) : measureThrough(matrix, lines);
}

Bounds DisplayObject::measureThrough(const Matrix& matrix, bool lines) const { return matrix.apply(ownBounds(lines)); }

Rectangle DisplayObject::bounds(const DisplayObject* space, bool lines) const {
    if (space == this) return ownBounds(lines).box();
    if (space == parent_) return boundsThrough(matrix(), lines).box(); // also for an object that lies nowhere
    const Matrix from = space ? space->toStage() : Matrix{};
    if (!from.invertible()) return {};
    return boundsThrough(from.inverted() * toStage(), lines).box();
}

// --- where it stands on the stage

const DisplayObject::Screen& DisplayObject::screen() const {
    if (!screen_) screen_ = std::make_unique<Screen>();
    Screen& screen = *screen_;
    const Screen* above = parent_ ? &parent_->screen() : nullptr;
    const uint64_t aboveVersion = above ? above->version : 0;
    if (screen.version == 0 || screen.above != aboveVersion) {
        screen.toStage = above ? above->toStage * matrix() : matrix();
        screen.above = aboveVersion;
        screen.version = ++lastVersion;
    }
    return screen;
}

const Bounds& DisplayObject::stageBox() const {
    screen();
    Screen& screen = *screen_;
    if (screen.boxVersion != screen.version || screen.boxLook != look()) {
        screen.box = boundsThrough(screen.toStage);
        screen.boxVersion = screen.version;
        screen.boxLook = look_;
    }
    return screen.box;
}

Point DisplayObject::fromStage(Point stage) const {
    const Matrix& matrix = toStage();
    return matrix.invertible() ? matrix.inverted().apply(stage) : Point{};
}

// --- hit tests

namespace {
bool inside(const Bounds& box, Point p) {
    return p.x >= box.left && p.x < box.right && p.y >= box.top && p.y < box.bottom;
}
} // namespace

bool DisplayObject::hitsBox(Point stage) const { return inside(stageBox(), stage); }

bool DisplayObject::hitsBox(const DisplayObject& other) const {
    const Bounds &a = stageBox(), &b = other.stageBox();
    return a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
}

bool DisplayObject::hitsShape(Point stage) const {
    if (!inside(stageBox(), stage)) return false;
    const Matrix& matrix = toStage();
    return matrix.invertible() && paintedAt(matrix.inverted().apply(stage));
}

bool DisplayObject::paintedAt(Point own) const { return inside(ownBounds(), own) && containsOwn(own); }

// --- pointer and keys

Signal<const InputEvent&>& DisplayObject::input(InputKind kind) { return extras().input[static_cast<size_t>(kind)]; }

bool DisplayObject::hears(InputKind kind) const {
    return extras_ && extras_->input[static_cast<size_t>(kind)].numListeners() > 0;
}

bool DisplayObject::hearsPointer() const {
    if (!extras_) return false;
    for (InputKind kind = InputKind::Down; kind < InputKind::KeyDown; kind = static_cast<InputKind>(int(kind) + 1))
        if (hears(kind)) return true;
    return false;
}

Ref<DisplayObject> DisplayObject::hitArea() const { return extras_ ? extras_->hitArea : nullptr; }
void DisplayObject::setHitArea(DisplayObject* area) { extras().hitArea = area; }

// --- painting

void DisplayObject::show(DrawList& list, const Matrix& parentToTarget, const ColorTransform& parent) const {
    if (!visible_ || isMask()) return;
    const ColorTransform color = extras_ || alpha_ != 1 ? parent * colorTransform() : parent;
    if (color.alphaFactor <= 0 && color.alphaOffset <= 0) return;
    const Matrix matrix = parentToTarget * this->matrix();
    if (matrix.invertible()) showAt(list, matrix, color);
}

// Filters and blend modes work on the whole object: its colours are changed before them, and it fades after them.
void DisplayObject::showAt(DrawList& list, const Matrix& matrix, const ColorTransform& color) const {
    if (!extras_ || (extras_->filters.empty() && extras_->blend == Blend::Normal && !extras_->cached))
        return draw(list, matrix, color);
    ColorTransform inner = color, outer;
    if (color.alphaOffset == 0) std::swap(inner.alphaFactor, outer.alphaFactor);
    const size_t at = list.commands.size();
    list.commands.push_back({.kind = DrawList::Kind::Layer, .matrix = matrix, .color = outer});
    draw(list, matrix, inner);
    DrawList::Layer& layer = list.commands[at].layer;
    layer.blend = extras_->blend;
    layer.filters = &extras_->filters;
    layer.bounds = ownBounds();
    layer.object = reinterpret_cast<uint64_t>(this);
    layer.look = look(); // read last: pictures tell of their changes while they are drawn
    for (float part : {inner.redFactor, inner.greenFactor, inner.blueFactor, inner.alphaFactor, inner.redOffset,
                       inner.greenOffset, inner.blueOffset, inner.alphaOffset})
        layer.look = layer.look * 1'000'003 + std::bit_cast<uint32_t>(part);
    list.commands.push_back({.kind = DrawList::Kind::End});
}

// --- what a frame of a clip does

void DisplayObject::place(const Placement& now, const Placement* before) {
    if (!written_) {
        setMatrix(now.matrix);
        setColorTransform(now.color);
        setVisible(now.visible);
        written_ = false;
    }
    // The rest follows where the frames differ, so what code gave it stays otherwise.
    static const Placement plain;
    if (!before) before = &plain;
    if (now.filters != before->filters) setFilters(now.filters);
    if (now.blend != before->blend) setBlend(now.blend);
    if (now.cached != before->cached) extras().cached = now.cached;
    if ((now.maskUpTo > 0) != (before->maskUpTo > 0)) extras().cuts += now.maskUpTo > 0 ? 1 : -1;
}

// --- fields by name

void describe(ClassOf<DisplayObject>& c) {
    c.kind(Kind::Display);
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
