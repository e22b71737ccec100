#pragma once
// Reorders, replaces, rasterises and measures display objects. All functions accept null.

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

// --- The display tree
Ref<DisplayObject> swap(DisplayObject* placed, DisplayObject* replaced);
Ref<Container> wrap(DisplayObject*);                     // Wraps the object in a new container that takes its position.
void swapChildren(Container* target, Container* source); // Replaces the target's children with the source's.
void moveToTop(DisplayObject*);                          // Makes the object its parent's topmost child.
void moveToBack(DisplayObject*);
// Moves it directly above or below a sibling.
void moveToOverUnder(DisplayObject*, DisplayObject* other, bool over = true);
bool hasInstances(const Container*);       // Whether any child was given a name in the art.
void stopAllClips(Clip*);                  // Recursively stops clips at frame 1.
void destroyDisplayObject(DisplayObject*); // Recursively destroys the object and frees its bitmaps.

// --- Rasterising
Ref<BitmapWrapper> convertToBitmapSprite(DisplayObject*, const Conversion& = {});
Ref<BitmapWrapper> convertToBitmap(DisplayObject*, const Conversion& = {}); // A bare bitmap, at scale 1.
// Unlike those above, it leaves the display tree unchanged: the caller adds the tiles.
Ref<BitmapWrapper> convertToTiledBitmap(DisplayObject*, Tiles, const Conversion& clipped = {});
void bitmapDisplayComponent(Entity*, const Conversion& = {}, bool asContainer = true); // Converts the entity's art.

// --- Sizes and positions
struct Bounce {
    double overshoot = 1.5, seconds = 0.45, scale = 1;
    std::string_view axis = {}; // "x" or "y"; empty for both.
    Callback<> done = {};
};
void customBounceTransition(Tween&, Object* target, Bounce = {});

Rectangle getBounds(const DisplayObject*, std::string_view anchor); // Returns its size, placed around the anchor.
Point localToLocalPoint(Point, const DisplayObject* from, const DisplayObject* to);
Point localToLocal(const DisplayObject*, const DisplayObject* space); // Returns the object's origin in `space`.
Point mouseXY(const DisplayObject*); // Returns the offset from the pointer to the object's origin.

// Scales and centres an object of the given size (by default its own) in the viewport, with letterbox bars that the
// group owns. Returns the scale.
double fitDisplayToScreen(Group*, DisplayObject*, Point size = {}, bool letterbox = true);

} // namespace engine::DisplayUtils
