/*
 * Assembles an entity around one display object: a position and an edge, limits for its motion,
 * the components for steering, states, navigation and dialog, and an id. The art goes into the
 * container here, while adding the entity to a group is left to the caller, as
 * CustomCharacter::addCharacter does.
 */
#include "game/scenes/examples/customCharacter/CustomCharacterCreator.h"

#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Id.h"
#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/components/animation/AnimationControl.h"
#include "game/components/character/Player.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionTarget.h"
#include "game/components/motion/Navigation.h"
#include "game/dialog/Dialog.h"
#include "game/scenes/examples/customCharacter/CustomCharacterAnimationSystem.h"

namespace game::examples {

Ref<Entity> CustomCharacterCreator::create(Container* container, DisplayObject* art, Point position,
                                           const std::string& id) {
    const auto entity = make<Entity>();
    entity->add<Edge>(-30, -30, 60, 60);
    entity->add<Spatial>(position.x, position.y);
    entity->add<Display>(art, container);
    container->add(art);

    Motion* motion = entity->add<Motion>();
    motion->friction = {1, 1};
    motion->maxVelocity = {800, 1024};
    motion->minVelocity = {32, 0};

    entity->add<MotionControl>();
    entity->add<MotionTarget>();
    entity->add<FSMControl>();
    entity->add<Navigation>();
    entity->add<AnimationControl>();
    entity->add<Dialog>();
    // Together with the FSMControl above, this makes the entity match CustomCharacterNode, and so
    // CustomCharacterAnimationSystem.
    entity->add<CustomCharacterComponent>();
    entity->add<Id>(id);
    // A character with another id, such as "hans", gets the same components but no Player.
    if (id == "player") entity->add<Player>();
    return entity;
}

} // namespace game::examples
