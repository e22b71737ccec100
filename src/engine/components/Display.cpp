/*
 * Keeps an entity's display object and its container in step while the object is placed, replaced,
 * wrapped or reordered in the display tree. The stored container can differ from the object's real
 * parent, so the ordering methods go through holder(), whereas swapping and wrapping work on
 * `container` directly and need it to be set. The class also owns the bitmaps made from the
 * object's vector art and destroys them before converting again or emptying.
 */
#include "engine/components/Display.h"

#include "engine/data/display/BitmapWrapper.h"
#include "engine/util/BitmapUtils.h"
#include "platform/data/classes.h"

namespace engine {

Display::Display(DisplayObject* object, Container* place, bool visible) : displayObject(object), visible(visible) {
    if (place) setContainer(place);
}

Display::~Display() = default;

void Display::setContainer(Container* place, int index) {
    if (place) {
        container = place;
        // An object that is already in this container keeps its position, and the index is
        // ignored.
        if (!displayObject || displayObject->parent() == place) return;
        if (index > -1) place->addAt(displayObject, index);
        else place->add(displayObject.get());
    } else if (displayObject && displayObject->parent()) {
        // Without a container given, the object's present parent is adopted, and here an index
        // does move the object.
        container = displayObject->parent();
        if (index > -1) container->setIndex(displayObject, index);
    }
}

// The object is replaced first, so that setContainer() places the new one.
void Display::refresh(DisplayObject* object, Container* place) {
    if (object) displayObject = object;
    if (place) setContainer(place);
}

void Display::swapDisplayObject(DisplayObject* next) {
    // Read before the removal, so that the new object can take the same slot. If the old object is
    // not in the container, nothing changes.
    const int index = container->indexOf(displayObject);
    if (index < 0) return;
    container->remove(displayObject);
    container->addAt(next, index);
    displayObject = next;
    invalidate = true;
}

Ref<Container> Display::wrapDisplayObject() {
    const int index = container->indexOf(displayObject);
    // Nothing is wrapped when the object is not in the container; the caller gets the existing
    // container back.
    if (index < 0) return container;
    Ref<Container> wrapper = make<Container>();
    // The wrapper is inserted while the index is still that of the object, which preserves the
    // drawing order.
    container->addAt(wrapper, index);
    wrapper->add(displayObject.get());
    container = wrapper;
    return wrapper;
}

// Prefers the stored container but falls back on the actual parent when the object is not in it.
// Returns null without an object or a parent.
Container* Display::holder() const {
    if (!displayObject) return nullptr;
    return container && container->indexOf(displayObject) >= 0 ? container : displayObject->parent();
}

void Display::moveToFront() {
    if (Container* in = holder()) in->setIndex(displayObject, in->numChildren() - 1);
}

void Display::setIndex(int index) {
    if (Container* in = holder()) in->setIndex(displayObject, index);
}

// Also NaN for an object that has no parent.
double Display::getIndex() const {
    Container* in = holder();
    return in ? in->indexOf(displayObject) : notGiven;
}

void Display::setMouse(bool takes) {
    if (!displayObject) return;
    displayObject->setPointerEnabled(takes);
    // For a container the setting covers its children too.
    if (auto* inside = object<Container>()) inside->setPointerChildren(takes);
}

bool Display::isUnderPointer() const {
    return displayObject && displayObject->localBounds(false).box().contains(displayObject->pointer());
}

void Display::convertToBitmaps(double scale) {
    if (!displayObject) return;
    // The list is emptied before its bitmaps are destroyed, so the conversion below fills a fresh
    // one and repeated calls do not pile up bitmaps.
    for (auto& bitmap : std::exchange(bitmaps_, {})) bitmap->destroy();
    if (auto* inside = object<Container>()) BitmapUtils::convertContainer(inside, scale, &bitmaps_);
}

void Display::disposeBitmaps() {
    for (auto& bitmap : std::exchange(bitmaps_, {})) bitmap->destroy();
    if (bitmapWrapper) bitmapWrapper->destroy();
    bitmapWrapper = nullptr;
}

// Removes the contents but keeps the object itself, and sets `invalidate` so that the change can
// be noticed.
void Display::empty() {
    disposeBitmaps();
    if (auto* inside = object<Container>()) inside->removeAll();
    invalidate = true;
}

// Only drops the references: the object is not taken out of its parent, and the bitmaps are not
// destroyed.
void Display::clearReference() {
    displayObject = nullptr;
    container = nullptr;
}

void Display::destroy() { disposeBitmaps(); }

void describe(ClassOf<Display>& c) {
    c.named("engine.components.Display").kind(Kind::Component);
    c.field("alpha", &Display::alpha).field("visible", &Display::visible);
}

} // namespace engine
