#pragma once
#include "platform/display/drawing.h"
#include "platform/display/object.h"

#include <vector>

namespace platform {

// Holds children; index 0 is at the back. Has a drawing surface of its own behind them.
class Container : public DisplayObject {
public:
    Container();
    ~Container() override;

    int numChildren() const { return static_cast<int>(children_.size()); }
    DisplayObject* childAt(int index) const;              // none outside
    DisplayObject* getChildByName(std::string_view) const; // a direct child, first match from the back
    template <class T> T* child(std::string_view name) const { return dynamic_cast<T*>(getChildByName(name)); }
    int indexOf(const DisplayObject*) const;              // −1: no child
    bool holds(const DisplayObject*) const;               // itself or anything inside
    const std::vector<Ref<DisplayObject>>& children() const { return children_; }

    void add(Ref<DisplayObject>);            // on top; leaves its parent first
    void addAt(Ref<DisplayObject>, int index);
    void remove(DisplayObject*);
    void removeAll();
    void setIndex(DisplayObject*, int index); // taken out, then put in
    void swap(DisplayObject*, DisplayObject*);

    Drawing& drawing(); // for writing: tells the parents
    const Drawing* drawn() const { return drawing_.get(); }

    // Whether its children take the pointer; else all inside counts as its own paint.
    bool childrenTakePointer() const { return childrenTakePointer_; }
    void setChildrenTakePointer(bool);
    // Stops the pointer wherever anything is painted inside, listening or not.
    bool solid() const { return solid_; }
    void setSolid(bool);

    void draw(DrawList&, const Matrix&, const ColorTransform&) const override;

protected:
    Bounds measure(bool lines) const override;
    bool containsOwn(Point) const override;
    virtual void childLeft(DisplayObject*) {} // code took it out

private:
    friend class DisplayObject;
    std::vector<Ref<DisplayObject>> children_;
    std::unique_ptr<Drawing> drawing_;
    bool childrenTakePointer_ = true, solid_ = false;
};

} // namespace platform
