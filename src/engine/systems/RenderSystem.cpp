/*
 * Copies the state of Spatial and Display components to their display objects. When a node is
 * added, unset Spatial values are filled from the object, so the two agree before the first
 * transfer. Later updates set visibility and alpha, and transfer the geometry only if the Spatial
 * has changed or extra layers may have. Removing a node also takes its object off the display
 * list.
 */
#include "engine/systems/RenderSystem.h"

#include "engine/data/display/BitmapWrapper.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Stage.h"

#include <cmath>

namespace engine {

namespace {

void fill(Watched& value, double with) {
    // NaN marks a value that was not given, so values set beforehand survive.
    if (std::isnan(value)) value = with;
}

// The size is read from the object unless the Spatial's was written.
void fillSize(Watched& size, double with) {
    if (!std::isnan(size)) return;
    size = with;
    // A size that was only read must not count as written, or transfer() would impose it on the
    // object and override the scale.
    size.marks = 0;
}

// Corrects by one turn at most: 190 becomes -170, and 180 becomes -180.
double wrapped(double degrees) {
    if (degrees < -180) return degrees + 360;
    return degrees >= 180 ? degrees - 360 : degrees;
}

void transfer(RenderNode& node) {
    static const SpatialLayer none;
    Spatial& spatial = *node.spatial;
    DisplayObject& object = *node.display->displayObject;
    const SpatialLayer& offset = node.spatialOffset ? static_cast<SpatialLayer&>(*node.spatialOffset) : none;
    const SpatialLayer& addition = node.spatialAddition ? static_cast<SpatialLayer&>(*node.spatialAddition) : none;

    object.setPosition({spatial.x + offset.x + addition.x, spatial.y + offset.y + addition.y});
    object.setRotation(wrapped(spatial.rotation + offset.rotation + addition.rotation));
    // Scales are added, not multiplied: a Spatial scale of 1 and an offset of 0.1 give 1.1.
    object.setScale(spatial.scaleX + offset.scaleX + addition.scaleX, spatial.scaleY + offset.scaleY + addition.scaleY);

    // A written size is applied after the scale and so wins over it. The resulting scale is stored
    // through `value`, which keeps the Spatial consistent without marking a new change. Without a
    // written size, the object's measured size is stored instead.
    if (spatial.width.changedFor(Spatial::forRender)) {
        object.setWidth(spatial.width);
        spatial.scaleX.value = object.scaleX();
    } else spatial.width.value = object.width();
    if (spatial.height.changedFor(Spatial::forRender)) {
        object.setHeight(spatial.height);
        spatial.scaleY.value = object.scaleY();
    } else spatial.height.value = object.height();
    // With the marks left set, the next transfer would apply the old size again and undo a later
    // change of scale.
    spatial.width.marks = spatial.height.marks = 0;
    node.display->syncedWithSpatial = true;
}

bool isOffScreen(const DisplayObject& object) {
    const Ref<Stage> stage = object.stage();
    // An object without a stage does not count as off screen.
    return stage && !object.stageBounds().intersects({0, 0, stage->width(), stage->height()});
}

bool belongsToPausedGroup(const Entity& entity) {
    const GroupBase* group = entity.group;
    return group && group->paused() && !entity.ignoreGroupPause;
}

} // namespace

void RenderSystem::nodeAdded(RenderNode& node) {
    Spatial& spatial = *node.spatial;
    Display& display = *node.display;
    DisplayObject* object = display.displayObject;
    if (!object) {
        // Without an object there is nothing to read, so position and rotation default to 0 and
        // scale to 1. The size stays unset.
        for (Watched* value : {&spatial.x, &spatial.y, &spatial.rotation}) fill(*value, 0);
        for (Watched* value : {&spatial.scaleX, &spatial.scaleY}) fill(*value, 1);
        return;
    }
    fill(spatial.x, object->x());
    fill(spatial.y, object->y());
    fill(spatial.rotation, object->rotation());
    fill(spatial.scaleX, object->scaleX());
    fill(spatial.scaleY, object->scaleY());
    fillSize(spatial.width, object->width());
    fillSize(spatial.height, object->height());
    // This must follow the filling, or NaN values would reach the object.
    if (!display.isStatic) transfer(node);
    if (!display.container) display.container = object->parent();
}

void RenderSystem::nodeRemoved(RenderNode& node) {
    Display& display = *node.display;
    // The Ref keeps the object alive while it leaves its parent and a Bitmap is destroyed.
    if (Ref<DisplayObject> object = display.displayObject) {
        object->removeFromParent();
        if (auto* bitmap = dynamic_cast<Bitmap*>(object.get())) bitmap->destroy();
    }
    if (display.bitmapWrapper) display.bitmapWrapper->destroy();
}

void RenderSystem::updateNode(RenderNode& node, double) {
    Display& display = *node.display;
    DisplayObject* object = display.displayObject;
    if (!object) return;
    const bool asleep = node.entity->isSleeping();
    // An entity that sleeps without being paused is hidden, whatever its Display says.
    if (asleep && !node.entity->isPaused()) return object->setVisible(false);
    if (asleep && belongsToPausedGroup(*node.entity)) return; // It stays as it was.
    // What sleeps off screen shows as soon as the camera reaches it.
    object->setVisible(display.visible && !(asleep && node.sleep && isOffScreen(*object)));
    object->setAlpha(display.alpha);
    const bool hasLayers = node.spatialOffset || node.spatialAddition;
    // The Spatial's flags do not cover its offset and addition, so an awake entity with either is
    // transferred in each update.
    if (display.isStatic || !(node.spatial->invalid() || (hasLayers && !asleep))) return;
    transfer(node);
    if (node.spatial->entitiesAddedTo == 1)
        node.spatial->rendered(); // The flags are cleared last, because entities may share a Spatial.
}

} // namespace engine
