#pragma once
// The display tree: what the player sees, and what the pointer finds.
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

// What happened. Can be kept and read later.
struct InputEvent {
    InputKind kind;
    Point place;               // of the pointer, on the stage
    uint32_t key = 0;          // its code
    Ref<DisplayObject> target; // the innermost object that was found
};

class DisplayObject : public Object {
public:
    ~DisplayObject() override;

    // --- its place in the tree
    Ref<Container> parent() const { return parent_; }
    Ref<Stage> stage() const;        // none while it is off the stage
    const std::string& name() const; // "instance" and a running number, until it gets one
    void setName(std::string_view);
    void removeFromParent();

    // --- its transform, read back as written. A scale may be 0 or negative; what is not finite changes nothing.
    double x() const { return transform_.x(); }
    double y() const { return transform_.y(); }
    Point position() const { return {x(), y()}; }
    double rotation() const { return transform_.rotation(); } // degrees, clockwise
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
    const Matrix& matrix() const { return transform_.matrix(); } // into the parent's space
    void setMatrix(const Matrix&);
    void copyTransform(const DisplayObject& from); // matrix, colour transform and alpha

    // Size of its bounds in the parent's space. Writing changes the scale; on a text field it sets the box.
    virtual Point size() const;
    double width() const { return size().x; }
    double height() const { return size().y; }
    virtual void setWidth(double);
    virtual void setHeight(double);

    // --- its look
    double alpha() const { return alpha_; }
    void setAlpha(double);
    bool visible() const { return visible_; }
    void setVisible(bool);
    ColorTransform colorTransform() const; // its alpha factor is alpha()
    void setColorTransform(const ColorTransform&);
    const Filters& filters() const;
    void setFilters(Filters);
    Blend blend() const;
    void setBlend(Blend);
    Ref<DisplayObject> mask() const;
    bool isMask() const;
    void setMask(DisplayObject*); // whose painted shape cuts this object. The mask itself is not drawn

    // --- bounds: everything inside counts, also what is hidden. Without lines: line widths left out.
    Bounds ownBounds(bool lines = true) const; // in its own space
    Bounds boundsThrough(const Matrix&, bool lines = true) const;
    Rectangle bounds(const DisplayObject* space,
                     bool lines = true) const; // in the space of another object; none: the stage
    Rectangle stageBounds() const { return stageBox().box(); }

    // --- points, through all parents
    const Matrix& toStage() const { return screen().toStage; }
    Point toStage(Point own) const { return toStage().apply(own); }
    Point fromStage(Point) const;
    Point pointer() const; // where the pointer is, in its own space

    // --- hit tests, in stage coordinates; hidden objects answer too
    bool hitsShape(Point stage) const;
    bool hitsBox(Point stage) const;
    bool hitsBox(const DisplayObject& other) const;
    bool paintedAt(Point own) const; // the same as hitsShape, in its own space

    // --- pointer and keys. Shapes and bitmaps belong to their container and take no pointer of their own.
    bool takesPointer() const { return takesPointer_; }
    void setTakesPointer(bool takes) { takesPointer_ = takes; } // off: its own paint lets the pointer through
    Signal<const InputEvent&>& input(InputKind);                // keys come while it is on the stage
    bool hears(InputKind) const;
    bool hearsPointer() const; // any of its kinds
    Ref<DisplayObject> hitArea() const;
    void setHitArea(DisplayObject*); // its shape, in this object's space, is found in place of this object's paint

    // --- for the painter and the tree
    void show(DrawList&, const Matrix& parentToTarget, const ColorTransform& parent) const; // as it stands
    void showAt(DrawList&, const Matrix& toTarget, const ColorTransform&) const; // with its filters, placed by others
    virtual void draw(DrawList&, const Matrix& toTarget, const ColorTransform&) const = 0; // without them
    uint64_t look() const; // changes with each change inside

protected:
    DisplayObject();
    virtual Bounds measure(bool lines) const = 0;                   // in its own space
    virtual Bounds measureThrough(const Matrix&, bool lines) const; // each part by itself: fits closer when turned
    virtual bool containsOwn(Point own) const = 0;                  // in its painted shape
    void changed();                                                 // its look or size did

private:
    friend class Clip;
    friend class Container;
    struct Extras;  // what few objects have
    struct Screen { // where it stands on the stage, worked out when asked
        Matrix toStage;
        uint64_t version = 0, above = 0; // 0: moved. The version of the parent's place that it was made from
        Bounds box;
        uint64_t boxVersion = 0, boxLook = 0;
    };
    Extras& extras();
    const Screen& screen() const;
    const Bounds& stageBox() const;
    void place(const Placement& now, const Placement* before); // as a frame has it
    void moved();                                              // its parent looks different now
    void reshaped();                                           // and its size is another one

    // What every frame touches stands together.
    bool visible_ = true, takesPointer_ = true, written_ = false;
    Container* parent_ = nullptr;
    mutable std::unique_ptr<Screen> screen_;
    uint64_t look_;
    mutable uint64_t sized_ = 0, measured_ = 0; // the looks that size_ and bounds_ belong to
    double alpha_ = 1;
    Transform transform_;
    mutable Point size_;
    std::unique_ptr<Extras> extras_;
    mutable Bounds bounds_;
    mutable std::string name_;
};

} // namespace platform
