/*
 * Paints mirrored copies of entities into the bitmaps of reflective surfaces. Each update first
 * makes sure that the shared drawing order is valid, then visits the surfaces, and each one whose
 * waiting time is over is cleared and painted anew from that list.
 */
#include "game/systems/ReflectionSystem.h"

#include "platform/display/Bitmap.h"
#include "platform/display/Container.h"
#include "platform/display/snapshot.h"

#include <optional>

namespace game {

namespace {

// Returns the matrix that mirrors a point of the surface's bitmap, or nothing for an unknown kind of surface.
std::optional<Matrix> mirrorOf(int kind, const Surface& pixels) {
    // The bitmap's edges are the mirror lines. For a surface facing down, a point 30 above the top
    // edge goes from y = -30 to 30. For one facing up with a height of 100, a point at 130 goes to
    // 200 - 130 = 70.
    switch (kind) {
    case Reflective::SURFACE_BACK: return Matrix{};
    case Reflective::SURFACE_DOWN: return Matrix::scaled(1, -1);
    case Reflective::SURFACE_UP: return Matrix{1, 0, 0, -1, 0, 2. * pixels.height()};
    case Reflective::SURFACE_LEFT: return Matrix{-1, 0, 0, 1, 2. * pixels.width(), 0};
    case Reflective::SURFACE_RIGHT: return Matrix::scaled(-1, 1);
    default: return std::nullopt;
    }
}

void reflect(const ReflectionNode& node, const Reflective& surface, const Bitmap& bitmap, const Matrix& mirror) {
    const DisplayObject* object = node.display->displayObject;
    const Reflection& reflection = *node.reflection;
    if (!object || !object->visible() || node.entity->isSleeping() || !reflection.types.contains(surface.type)) return;
    // The object and the bitmap may sit in different containers, so the origin travels by way of
    // the stage. Scale and rotation come from the object's own matrix alone.
    Point origin = object->toStage({0, 0});
    if (const Ref<Container> parent = bitmap.parent()) origin = parent->fromStage(origin);
    Matrix toBitmap = object->matrix();
    toBitmap.x = origin.x - bitmap.x(), toBitmap.y = origin.y - bitmap.y();
    // The matrices apply from right to left: into the bitmap, mirrored, then shifted. The
    // surface's offset is therefore not mirrored itself.
    drawInto(*bitmap.surface(), *object, Matrix::moved(surface.offsetX, surface.offsetY) * mirror * toBitmap,
             {.color = reflection.colorTransform,
              .blend = reflection.blendMode,
              .clip = reflection.clipRect,
              .quality = Quality::Medium});
}

} // namespace

void ReflectionSystem::addToEngine(Engine& engine) {
    GameSystem::addToEngine(engine);
    reflected_->nodeAdded.add(this, &ReflectionSystem::invalidateOrder);
    reflected_->nodeRemoved.add(this, &ReflectionSystem::invalidateOrder);
    invalidateOrder();
}

void ReflectionSystem::removeFromEngine(Engine& engine) {
    reflected_->nodeAdded.remove(this, &ReflectionSystem::invalidateOrder);
    reflected_->nodeRemoved.remove(this, &ReflectionSystem::invalidateOrder);
    GameSystem::removeFromEngine(engine);
}

void ReflectionSystem::update(double time) {
    sinceSort_ += time;
    // A mere change of stacking order sends no signal here, hence the regular sorting. Subtracting
    // keeps the remainder: 0.52 seconds with a wait of 0.5 leave 0.02.
    if (sinceSort_ >= sortWaitTime_) {
        sinceSort_ -= sortWaitTime_;
        invalidateOrder();
    }
    if (!sorted_) sort();
    GameSystem::update(time);
}

void ReflectionSystem::sort() {
    backToFront_.clear();
    for (ReflectionNode& node : reflected_) backToFront_.push_back(&node);
    // Displays without a parent get -1 and come first, and equal indices keep the order of the
    // node list.
    std::ranges::stable_sort(backToFront_, {}, [](const ReflectionNode* node) {
        const DisplayObject* object = node->display->displayObject;
        return object && object->parent() ? object->parent()->indexOf(object) : -1;
    });
    sorted_ = true;
}

void ReflectionSystem::updateNode(ReflectiveNode& node, double time) {
    Reflective& surface = *node.reflective;
    surface.elapsedTime += time;
    if (surface.elapsedTime < surface.waitTime) return;
    surface.elapsedTime = 0;

    const auto* bitmap = node.display->object<Bitmap>();
    if (!bitmap || !bitmap->surface()) return;
    Surface& pixels = *bitmap->surface();
    // Clearing comes before the check of the kind, so a surface of an unknown kind ends up blank.
    pixels.fill(pixels.box(), 0);
    const std::optional<Matrix> mirror = mirrorOf(surface.surface, pixels);
    if (!mirror) return;
    // A negative `d` means a vertical flip. There the list runs backwards, for three entities 2,
    // 1, 0, so that the rearmost is painted last, over the others.
    const bool frontFirst = mirror->d < 0; // Floors and ceilings.
    for (size_t i = 0, count = backToFront_.size(); i < count; ++i)
        reflect(*backToFront_[frontFirst ? count - 1 - i : i], surface, *bitmap, *mirror);
}

} // namespace game
