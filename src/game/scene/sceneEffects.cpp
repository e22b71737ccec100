/*
 * Attaches particle effects and puzzles to a scene or to a thing's art. Each effect is an entity
 * made by EmitterCreator, and the variants differ in the container that holds it and in how long
 * it lasts. A missing holder or position is logged and gives an empty Thing, which burst checks
 * before it goes on.
 */
#include "game/scene/sceneEffects.h"

#include "engine/ShellApi.h"
#include "engine/systems/CameraSystem.h"
#include "game/scene/Scene.h"
#include "game/systems/ParticleMovementSystem.h"
#include "game/util/EmitterCreator.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"

namespace game {

namespace {
Container* containerOf(const Thing& thing, std::string_view purpose) {
    Container* container = thing ? EntityUtils::getDisplayObject(thing) : nullptr;
    if (!container) warning("no clip to hold {}", purpose);
    return container;
}
} // namespace

Thing emit(const Thing& holder, ParticleEmitter* emitter) {
    Container* container = containerOf(holder, "a particle effect");
    if (!container) return {};
    return EmitterCreator::create(EntityUtils::getOwningGroup(holder), container, emitter, {.parent = holder});
}

Thing emit(Scene* scene, const Place& where, ParticleEmitter* emitter) {
    // The sum stands for both coordinates: if either is NaN or infinite, so is the sum.
    if (!std::isfinite(where.x + where.y)) {
        warning("no position for a particle effect");
        return {};
    }
    // A scene without a hit layer shows the effect in its group container instead.
    const Ref<Container> layer = scene->hitContainer();
    const Ref<Entity> effect = EmitterCreator::create(scene, layer ? layer : scene->groupContainer, emitter);
    effect->get<Spatial>()->setPosition(where);
    return effect;
}

Thing burst(Scene* scene, const Place& where, ParticleEmitter* emitter) {
    const Thing effect = emit(scene, where, emitter);
    // Marks the emitter to go when its particles have, so the caller need not remove the effect.
    if (effect) effect->get<Emitter>()->remove = true;
    return effect;
}

Ref<Entity> EmitterCreator::createSceneWide(Scene* scene, ParticleEmitter* emitter, bool moveWithCamera) {
    const Ref<Entity> entity = create(scene, scene->overlayContainer, emitter);
    if (moveWithCamera) {
        scene->addSystem(make<ParticleMovementSystem>(scene->shellApi->camera.get()));
        entity->add<ParticleMovement>();
    }
    return entity;
}

// The result is never null. Even without a board the caller gets a puzzle to ask, though one that
// belongs to no group.
Ref<DragDropGroup> dragAndDrop(const Thing& board, DragDropGroup::PlacedCallback onPlaced, DragDropSettings settings) {
    Container* container = containerOf(board, "a drag-and-drop puzzle");
    const Ref<DragDropGroup> puzzle = make<DragDropGroup>(container);
    if (!container) return puzzle; // It has no pieces, so it is solved.
    // The puzzle joins the board's group before it is configured and its pieces are set up.
    EntityUtils::getOwningGroup(board)->addChildGroup(puzzle);
    container->setPointerChildren(true); // Clips of the hit layer start without it.
    puzzle->baseContainer = board;
    puzzle->configDragAndDrops(std::move(settings));
    puzzle->setUpDragAndDrops(std::move(onPlaced));
    return puzzle;
}

} // namespace game
