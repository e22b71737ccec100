#pragma once
#include "engine/engineNamespace.h"
#include "platform/display/Container.h"
#include "vessa/Component.h"

#include <vector>

namespace engine {
class BitmapWrapper;
}
namespace engine {

// The display object that shows an entity, and its container in the display tree.
class Display : public Component {
public:
    explicit Display(DisplayObject* object = nullptr, Container* container = nullptr, bool visible = true);
    ~Display() override;

    Ref<DisplayObject> displayObject;
    Ref<Container> container;
    bool visible = true; // Copied to the object every frame, as is alpha.
    double alpha = 1;
    bool isStatic = false;          // The object is never moved, rotated or scaled.
    bool interactive = false;       // The object receives pointer input.
    bool invalidate = false;        // Set when the object was replaced or emptied.
    bool syncedWithSpatial = false; // Set once the Spatial has been applied to the object.
    Ref<BitmapWrapper> bitmapWrapper;

    template <class T> T* object() const { return dynamic_cast<T*>(displayObject.get()); }

    void setContainer(Container* parent = nullptr, int index = -1); // Defaults to the object's current parent.
    void refresh(DisplayObject* object = nullptr, Container* parent = nullptr);
    void swapDisplayObject(DisplayObject*); // Puts the new object in the old one's position in the tree.
    Ref<Container> wrapDisplayObject();     // Wraps the object in a new container, which becomes `container`.

    void moveToBack() { setIndex(0); }
    void moveToFront();
    void setIndex(int index);
    double getIndex() const; // Returns the child index, or NaN without an object.

    void enableMouse() { setMouse(true); }
    void disableMouse() { setMouse(false); }
    bool isUnderPointer() const;

    void convertToBitmaps(double scale = 1); // Rasterises the vector art in place.
    void disposeBitmaps();
    void empty();
    void clearReference();
    void destroy() override;

private:
    void setMouse(bool enabled);
    Container* holder() const;
    std::vector<Ref<BitmapWrapper>> bitmaps_;
};

} // namespace engine
