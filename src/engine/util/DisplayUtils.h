#pragma once
// Places, replaces, converts and measures display objects. None of these minds one that is missing.

#include "engine/data/display/Conversion.h"
#include "platform/display/Container.h"
#include "vessa/Entity.h"

namespace platform {
class Clip;
}
namespace engine {
class BitmapWrapper;
class Group;
class Tween;
} // namespace engine

namespace engine::DisplayUtils {

// --- in the tree
// Puts an object in another's place: its parent, index, name and mask. None when that has no parent.
Ref<DisplayObject> swap(DisplayObject* placed, DisplayObject* replaced);
Ref<Container> wrap(DisplayObject*);                     // in a container of its own, which takes its place
void swapChildren(Container* target, Container* source); // the target holds the source's children and no others
void moveToTop(DisplayObject*);                          // of its parent's children
void moveToBack(DisplayObject*);
void moveToOverUnder(DisplayObject*, DisplayObject* other, bool over = true); // directly, in the same parent
bool hasInstances(const Container*);                                          // whether a child got a name in its art
void stopAllClips(Clip*);                                                     // at frame 1, with the clips inside
void destroyDisplayObject(DisplayObject*); // with all inside; the pixels of bitmaps are given back

// --- into bitmaps
Ref<BitmapWrapper> convertToBitmapSprite(DisplayObject*, const Conversion& = {}); // held by a `sprite` of its own
Ref<BitmapWrapper> convertToBitmap(DisplayObject*, const Conversion& = {});       // by itself, at scale 1
Ref<BitmapWrapper> convertToTiledBitmap(DisplayObject*, Tiles, const Conversion& clipped = {});
void bitmapDisplayComponent(Entity*, const Conversion& = {}, bool asContainer = true); // what the entity shows

// --- sizes and places
// Lets something jump to a greater scale and settle at its own.
struct Bounce {
    double overshoot = 1.5, seconds = 0.45, scale = 1;
    std::string_view axis = {}; // "x" or "y", else both
    Callback<> done = {};
};
void customBounceTransition(Tween&, Object* target, Bounce = {});

Rectangle getBounds(const DisplayObject*, std::string_view anchor); // its size around one of the DisplayPositions
Point localToLocalPoint(Point, const DisplayObject* from, const DisplayObject* to);
Point localToLocal(const DisplayObject*, const DisplayObject* space); // its origin there
Point mouseXY(const DisplayObject*); // from the pointer to its origin: what dragging keeps

// Scales and centres a display of that size (else its own) in the viewport, with black bars beside it, which belong to
// the group. Gives the scale.
double fitDisplayToScreen(Group*, DisplayObject*, Point size = {}, bool letterbox = true);

} // namespace engine::DisplayUtils
