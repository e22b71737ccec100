#pragma once
// The display tree: what the player sees, and what the pointer finds.

#include "platform/base/geometry.h"
#include "platform/base/signal.h"
#include "platform/paint/color.h"
#include "platform/paint/filter.h"

#include <memory>
#include <string>
#include <string_view>

namespace platform {

class Container;
class DrawList;
struct Placement;

enum class Input : uint8_t { Down, Up, Click, Over, Out, Move, ReleaseOutside, KeyDown, KeyUp };

// What happened. Can be kept and read later.
struct InputEvent {
    Input kind;
    Point place;     // on the stage
    uint32_t key = 0;
    Ref<class DisplayObject> target; // the object that was found
};

class DisplayObject : public Object {
public:
    ~DisplayObject() override;

    // --- its place in the tree
    Container* parent() const { return parent_; }
    const std::string& name() const; // "instance" and a running number, until it gets one
    void setName(std::string_view);
    bool hasGivenName() const { return !name_.empty(); }
    void removeFromParent();
    DisplayObject* root(); // the topmost parent, or itself
    bool onStage();

    // --- its transform, read back as written. A scale may be 0 or negative.
    double x() const { return x_; }
    double y() const { return y_; }
    double rotation() const { return rotation_; } // degrees, clockwise, −180 to 180
    double scaleX() const { return scaleX_; }
    double scaleY() const { return scaleY_; }
    void setX(double);
    void setY(double);
    void setPosition(Point);
    void setRotation(double);
    void setScaleX(double);
    void setScaleY(double);
    void setScale(double both) { setScaleX(both), setScaleY(both); }
    const Matrix& matrix() const;
    void setMatrix(const Matrix&);
    void copyTransform(const DisplayObject& from); // matrix, colour transform and alpha

    // Size of its bounds in the parent's space. Writing changes the scale; on a text field it sets the box.
    virtual double width() const;
    virtual double height() const;
    virtual void setWidth(double);
    virtual void setHeight(double);

    // --- its look
    double alpha() const { return alpha_; }
    void setAlpha(double);
    bool visible() const { return visible_; }
    void setVisible(bool);
    const ColorTransform& colorTransform() const;
    void setColorTransform(const ColorTransform&); // its alpha factor is alpha()
    const Filters& filters() const;
    void setFilters(Filters);
    Blend blend() const;
    void setBlend(Blend);
    DisplayObject* mask() const;
    void setMask(DisplayObject*); // whose painted shape cuts this object; it is not drawn itself

    // --- bounds: everything inside counts, also what is hidden. Without lines: line widths left out.
    const Bounds& ownBounds(bool lines = true) const; // in its own space
    Rectangle bounds(const DisplayObject* space, bool lines = true) const;
    Rectangle stageBounds() const;

    // --- points, through all parents
    Matrix toStage() const;
    Point toStage(Point own) const { return toStage().apply(own); }
    Point fromStage(Point) const;
    Point pointer() const; // where the pointer is, in its own space

    // --- hit tests, in stage coordinates; hidden objects answer too
    bool hitsShape(Point stage) const;
    bool hitsBox(Point stage) const;
    bool hitsBox(const DisplayObject& other) const;

    // --- pointer and keys
    bool takesPointer() const { return takesPointer_; }
    void setTakesPointer(bool);
    Signal<const InputEvent&>& input(Input);
    bool listens() const; // to the pointer
    void moveListenersTo(DisplayObject&);
    DisplayObject* hitArea() const;
    void setHitArea(DisplayObject*); // its shape is tested in place of this object's own

    // --- for the painter and the tree
    virtual void draw(DrawList&, const Matrix& toTarget, const ColorTransform&) const = 0; // its own look
    uint64_t look() const { return look_; } // changes with each change inside
    bool writtenByCode() const { return writtenByCode_; } // frames leave its transform and look alone

protected:
    DisplayObject();
    virtual Bounds measure(bool lines) const = 0; // in its own space
    virtual bool containsOwn(Point own) const = 0; // in its painted shape
    void changed();      // its look or size did: tells the parents
    void moved();        // its transform did

private:
    friend class Container;
    friend class Clip;
    friend class Pointer;
    struct Extras; // what few objects have
    Extras& extras();
    void applyPlacement(const Placement&);

    Container* parent_ = nullptr;
    double x_ = 0, y_ = 0, rotation_ = 0, scaleX_ = 1, scaleY_ = 1, alpha_ = 1;
    mutable Matrix matrix_;
    mutable Bounds bounds_, boundsWithoutLines_;
    mutable std::string name_;
    std::unique_ptr<Extras> extras_;
    uint64_t look_ = 0;
    uint32_t number_;
    mutable bool matrixFresh_ = true, boundsFresh_ = false;
    bool visible_ = true, takesPointer_ = false, writtenByCode_ = false;
};

} // namespace platform
