#pragma once
// Particle effects and drag-and-drop puzzles, in a scene's words:
//
//     emit(clip("fireHolder"), preset<Fire>(10, RectangleZone{-25, 0, 25, 0}));
//     burst(this, thing("balloon"), preset<ConfettiBlast>());
//     dragAndDrop(clip("animalGame"), {this, &Zoo::placed});
//
// If a thing is missing, these log a warning and do nothing.

#include "game/dragdrop/DragDropGroup.h"
#include "game/effects/EmitterPreset.h"
#include "game/scene/Thing.h"

namespace game {

class Scene;

// Starts an effect inside a thing's art, at its origin, so that it moves, hides and goes with the thing. Returns the
// effect, which can be removed like any thing.
Thing emit(const Thing& holder, ParticleEmitter* emitter);
// Starts an effect at a point of the scene's hit layer.
Thing emit(Scene* scene, const Place& where, ParticleEmitter* emitter);
// Likewise for a one-off effect, which removes itself when its last particle has died.
Thing burst(Scene* scene, const Place& where, ParticleEmitter* emitter);

namespace EmitterCreator {
// Starts an effect in the scene's overlay, in screen coordinates. With `moveWithCamera`, particles keep their position
// in the scene once they are released.
Ref<Entity> createSceneWide(Scene* scene, ParticleEmitter* emitter, bool moveWithCamera = true);
} // namespace EmitterCreator

// Sets up a puzzle from the clips inside a thing, as a child of the thing's group.
Ref<DragDropGroup> dragAndDrop(const Thing& board, DragDropGroup::PlacedCallback onPlaced,
                               DragDropSettings settings = {});

} // namespace game
