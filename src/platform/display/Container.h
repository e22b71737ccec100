#pragma once
#include "platform/display/DisplayObject.h"
#include "platform/display/Drawing.h"

#include <vector>

namespace platform {

// Holds children; index 0 is at the back. Has a drawing surface of its own behind them.
class Container : public DisplayObject {
public:
    Container();
    ~Container() override;

    int numChildren() const { return static_cast<int>(children_.size()); }
    Ref<DisplayObject> childAt(int index) const; // none outside
    template <class T> Ref<T> childAt(int index) const { return dynamic_cast<T*>(childAt(index).get()); }
    Ref<DisplayObject> getChildByName(std::string_view) const; // a direct child, first match from the back
    // One of that kind by its name, or by the way to it: screen->child<TextField>("content.score")
    template <class T> Ref<T> child(std::string_view path) const { return dynamic_cast<T*>(find(path).get()); }
    int indexOf(const DisplayObject*) const;                               // −1: no child
    bool holds(const DisplayObject*) const;                                // itself or anything inside
    std::vector<Ref<DisplayObject>> children() const { return children_; } // a copy: they may come and go meanwhile

    // On top, or at an index. Whatever has a parent leaves it first.
    void add(DisplayObject* child) { addAt(child, numChildren()); }
    void addAt(DisplayObject*, int index);
    template <class T> T* add(const Ref<T>& child) { // layer->add(make<Container>())->setX(5)
        add(static_cast<DisplayObject*>(child.get()));
        return child;
    }
    void remove(DisplayObject*);
    void removeAll();
    void setIndex(DisplayObject*, int index); // taken out, then put in
    void swap(DisplayObject*, DisplayObject*);

    Drawing& drawing(); // behind the children
    const Drawing* drawn() const { return drawing_.get(); }

    // Whether its children take the pointer; else all inside counts as its own paint.
    bool childrenTakePointer() const { return childrenTakePointer_; }
    void setChildrenTakePointer(bool takes) { childrenTakePointer_ = takes; }
    // Stops the pointer wherever anything is painted inside, listening or not.
    bool solid() const { return solid_; }
    void setSolid(bool solid) { solid_ = solid; }

    void draw(DrawList&, const Matrix&, const ColorTransform&) const override;

protected:
    Bounds measure(bool lines) const override;
    Bounds measureThrough(const Matrix&, bool lines) const override;
    bool containsOwn(Point) const override;

private:
    friend class Clip;
    friend class Drawing;
    friend class Finder;
    Ref<DisplayObject> find(std::string_view path) const;
    bool drawnAt(Point own) const;
    void showMask(DrawList&, const DisplayObject& mask, const Matrix&) const;

    std::vector<Ref<DisplayObject>> children_;
    std::unique_ptr<Drawing> drawing_;
    bool childrenTakePointer_ = true, solid_ = false;
};

} // namespace platform
