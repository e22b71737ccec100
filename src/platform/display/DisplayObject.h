#pragma once
// The display tree (scene graph), which is both rendered and hit-tested for pointer input.
//
//     Container* door = layer->add(make<Container>());
//     door->setPosition({100, 50});
//     door->input(InputKind::Click).add(this, &Street::enter);

#include "platform/base/Signal.h"
#include "platform/base/geometry.h"
#include "platform/display/Transform.h"
#include "platform/paint/Filter.h"
#include "platform/paint/color.h"

#include <memory>
#include <string>
#include <string_view>

namespace platform {

class Container;
class DisplayObject;
class DrawList;
class Stage;
struct Placement;

enum class InputKind : uint8_t { Down, Up, Click, Over, Out, Move, ReleaseOutside, KeyDown, KeyUp };

// A pointer or key event. It is a value and can be stored.
struct InputEvent {
    InputKind kind;
    Point position;            // The pointer's position in stage coordinates.
    uint32_t key = 0;          // The code of a key event; see `Key`.
    Ref<DisplayObject> target; // The innermost object that was hit.
};

// The base class of all nodes of the display tree.
class DisplayObject : public Object {
public:
    ~DisplayObject() override;

    // --- Hierarchy
    Ref<Container> parent() const { return parent_; }
    Ref<Stage> stage() const;        // Returns null while it is not on the stage.
    const std::string& name() const; // An unnamed object gets "instance" and a serial number.
    void setName(std::string_view);
    void removeFromParent();

    // --- Transform. Values read back as they were set. Scales may be 0 or negative; non-finite values are ignored.
    double x() const { return transform_.x(); }
    double y() const { return transform_.y(); }
    Point position() const { return {x(), y()}; }
    double rotation() const { return transform_.rotation(); } // In degrees, clockwise.
    double scaleX() const { return transform_.scaleX(); }
    double scaleY() const { return transform_.scaleY(); }
    void setX(double x) { setPosition({x, y()}); }
    void setY(double y) { setPosition({x(), y}); }
    void setPosition(Point);
    void setRotation(double);
    void setScaleX(double x) { setScale(x, scaleY()); }
    void setScaleY(double y) { setScale(scaleX(), y); }
    void setScale(double both) { setScale(both, both); }
    void setScale(double x, double y);
    const Matrix& matrix() const { return transform_.matrix(); } // Maps local space to the parent's.
    void setMatrix(const Matrix&);
    void copyTransform(const DisplayObject& from); // Copies the matrix, colour transform and alpha.

    // The size of its bounds in the parent's space. Setting it changes the scale, except on a text field, where it
    // resizes the box.
    virtual Point size() const;
    double width() const { return size().x; }
    double height() const { return size().y; }
    virtual void setWidth(double);
    virtual void setHeight(double);

    // --- Appearance
    double alpha() const { return alpha_; }
    void setAlpha(double);
    bool visible() const { return visible_; }
    void setVisible(bool);
    ColorTransform colorTransform() const; // Its alpha factor is `alpha()`.
    void setColorTransform(const ColorTransform&);
    const Filters& filters() const;
    void setFilters(Filters);
    Blend blend() const;
    void setBlend(Blend);
    Ref<DisplayObject> mask() const;
    // Returns whether it masks another object.
    bool isMask() const;
    // Clips this object to the shape of `mask`, which is then not drawn itself. Null removes the mask.
    void setMask(DisplayObject* mask);

    // --- Bounds. They include hidden descendants, and stroke widths unless `strokes` is false.
    Bounds localBounds(bool strokes = true) const; // Returns the bounds in local space.
    Bounds boundsThrough(const Matrix&, bool strokes = true) const;
    Rectangle bounds(const DisplayObject* space,
                     // Returns the bounds in the local space of another object, or in stage space if `space` is null.
                     bool strokes = true) const;
    Rectangle stageBounds() const { return stageBox().box(); }

    // --- Conversion between local and stage coordinates
    const Matrix& toStage() const { return world().toStage; }
    Point toStage(Point local) const { return toStage().apply(local); }
    Point fromStage(Point stage) const;
    Point pointer() const; // Returns the pointer's position in local space.

    // --- Hit tests against the exact shape or the bounding box, in stage coordinates. Hidden objects are hit too.
    bool hitsShape(Point stage) const;
    bool hitsBox(Point stage) const;
    bool hitsBox(const DisplayObject& other) const;
    bool paintedAt(Point local) const; // Like `hitsShape`, for a point in local space.

    // --- Input. Shapes and bitmaps are never pointer targets: a hit on one counts for its container.

    // Whether it can be a pointer target. If not, events pass through its own content.
    bool pointerEnabled() const { return pointerEnabled_; }
    void setPointerEnabled(bool takes) { pointerEnabled_ = takes; }
    // Returns the signal for one kind of event. Key events arrive while the object is on the stage.
    Signal<const InputEvent&>& input(InputKind);
    bool hasListeners(InputKind) const;
    bool hasPointerListeners() const;
    Ref<DisplayObject> hitArea() const;
    // Makes the pointer test the shape of `area`, in this object's local space, instead of this object's content.
    void setHitArea(DisplayObject* area);

    // --- Rendering

    // Appends the object to a draw list with its own transform, colour, visibility and filters.
    void render(DrawList&, const Matrix& parentToTarget, const ColorTransform& parent) const;
    // Appends the object with its filters and blend mode, but with the caller's transform and colour.
    void renderAt(DrawList&, const Matrix& toTarget, const ColorTransform&) const;
    // Appends only the object's content.
    virtual void draw(DrawList&, const Matrix& toTarget, const ColorTransform&) const = 0;
    // Returns a number that changes whenever the content of the object or of a descendant does.
    uint64_t revision() const;

protected:
    DisplayObject();
    // Computes the bounds in local space.
    virtual Bounds measure(bool strokes) const = 0;
    // Computes the bounds under a transform. Containers transform each child, which is tighter under rotation.
    virtual Bounds measureThrough(const Matrix&, bool strokes) const;
    // Tests a point in local space against the exact shape.
    virtual bool containsLocal(Point local) const = 0;
    // Invalidates the cached bounds and images of this object and its ancestors.
    void changed();

private:
    friend class Clip;
    friend class Container;
    struct Extras; // Rarely used state, allocated on demand.
    struct World { // The world transform and bounds, computed lazily.
        Matrix toStage;
        uint64_t version = 0, parentVersion = 0; // A version of 0 is dirty.
        Bounds box;
        uint64_t boxVersion = 0, boxRevision = 0;
    };
    Extras& extras();
    const World& world() const;
    const Bounds& stageBox() const;
    // Applies a timeline's placement.
    void applyPlacement(const Placement& now, const Placement* before);
    void moved();    // Invalidates after a change of position.
    void reshaped(); // Invalidates after a change of rotation or scale.

    // The fields that every frame reads come first, for cache locality.
    bool visible_ = true, pointerEnabled_ = true, setByCode_ = false;
    Container* parent_ = nullptr;
    mutable std::unique_ptr<World> world_;
    uint64_t revision_;
    mutable uint64_t sizeRevision_ = 0, boundsRevision_ = 0; // The revisions of `size_` and `bounds_`.
    double alpha_ = 1;
    Transform transform_;
    mutable Point size_;
    std::unique_ptr<Extras> extras_;
    mutable Bounds bounds_;
    mutable std::string name_;
};

} // namespace platform
