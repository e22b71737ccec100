#pragma once
#include "platform/display/DisplayObject.h"
#include "platform/display/Drawing.h"

#include <vector>

namespace platform {

// A display object with children, of which index 0 is at the back. It can also have a vector drawing behind them.
class Container : public DisplayObject {
public:
    Container();
    ~Container() override;

    int numChildren() const { return static_cast<int>(children_.size()); }
    Ref<DisplayObject> childAt(int index) const; // Returns null for an index out of range.
    template <class T> Ref<T> childAt(int index) const { return dynamic_cast<T*>(childAt(index).get()); }
    // Returns the rearmost direct child with that name, or null.
    Ref<DisplayObject> getChildByName(std::string_view) const;
    // Finds a descendant of type T by name or dotted path: `screen->child<TextField>("content.score")`.
    template <class T> Ref<T> child(std::string_view path) const { return dynamic_cast<T*>(find(path).get()); }
    // Returns a child's index, or −1 if it is not a child.
    int indexOf(const DisplayObject*) const;
    // Returns whether the object is this container or one of its descendants.
    bool holds(const DisplayObject*) const;
    // Returns a copy of the list, which is safe to iterate while children are added or removed.
    std::vector<Ref<DisplayObject>> children() const { return children_; }

    // These add a child in front or at an index, after removing it from its current parent.
    void add(DisplayObject* child) { addAt(child, numChildren()); }
    void addAt(DisplayObject* child, int index);
    template <class T> T* add(const Ref<T>& child) { // layer->add(make<Container>())->setX(5)
        add(static_cast<DisplayObject*>(child.get()));
        return child;
    }
    void remove(DisplayObject*);
    void removeAll();
    void setIndex(DisplayObject* child, int index); // Moves a child to another index.
    void swap(DisplayObject* one, DisplayObject* other);

    // Returns the drawing behind the children, creating it on first use.
    Drawing& drawing();
    // Returns the drawing, or null if there is none yet.
    const Drawing* drawn() const { return drawing_.get(); }

    // Whether children can be pointer targets. If not, a hit on any of them counts as a hit on this container.
    bool pointerChildren() const { return pointerChildren_; }
    void setPointerChildren(bool takes) { pointerChildren_ = takes; }
    // Whether its content blocks pointer events from objects behind it, even where nothing listens.
    bool solid() const { return solid_; }
    void setSolid(bool solid) { solid_ = solid; }

    void draw(DrawList&, const Matrix&, const ColorTransform&) const override;

protected:
    Bounds measure(bool strokes) const override;
    Bounds measureThrough(const Matrix&, bool strokes) const override;
    bool containsLocal(Point) const override;

private:
    friend class Clip;
    friend class Drawing;
    friend class HitTester;
    Ref<DisplayObject> find(std::string_view path) const;
    bool drawnAt(Point own) const;
    void renderMask(DrawList&, const DisplayObject& mask, const Matrix&) const;

    std::vector<Ref<DisplayObject>> children_;
    std::unique_ptr<Drawing> drawing_;
    bool pointerChildren_ = true, solid_ = false;
};

} // namespace platform
