#pragma once
#include "engine/engineNamespace.h"
#include "platform/display/Container.h"
#include "vessa/Component.h"

#include <vector>

namespace engine {
class BitmapWrapper;
}
namespace engine {

// The art that shows an entity, and where it belongs in the display tree.
class Display : public Component {
public:
    explicit Display(DisplayObject* object = nullptr, Container* container = nullptr, bool visible = true);
    ~Display() override;

    Ref<DisplayObject> displayObject;
    Ref<Container> container;
    bool visible = true; // copied to the object every frame, like alpha
    double alpha = 1;
    bool isStatic = false;          // never moved, turned or scaled
    bool interactive = false;       // it listens to the pointer
    bool invalidate = false;        // the object was replaced or emptied
    bool syncedWithSpatial = false; // it stands where the Spatial says
    Ref<BitmapWrapper> bitmapWrapper;

    template <class T> T* object() const { return dynamic_cast<T*>(displayObject.get()); }

    void setContainer(Container* = nullptr, int index = -1); // without one: the object's parent
    void refresh(DisplayObject* = nullptr, Container* = nullptr);
    void swapDisplayObject(DisplayObject*); // in the old one's place
    Ref<Container> wrapDisplayObject();     // in a container of its own, which becomes the container

    void moveToBack() { setIndex(0); }
    void moveToFront();
    void setIndex(int);
    double getIndex() const; // not a number without an object

    void enableMouse() { setMouse(true); }
    void disableMouse() { setMouse(false); }
    bool isUnderPointer() const;

    void convertToBitmaps(double scale = 1); // its vector art, in place
    void disposeBitmaps();
    void empty();
    void clearReference();
    void destroy() override;

private:
    void setMouse(bool);
    Container* holder() const;
    std::vector<Ref<BitmapWrapper>> bitmaps_;
};

} // namespace engine
