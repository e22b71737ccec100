/*
 * Makes a slider knob by adding dragging along one axis, bounds and a ratio to a button entity.
 */
#include "game/creators/ui/SliderCreator.h"

#include "engine/group/Group.h"
#include "game/creators/ui/ButtonCreator.h"
#include "game/systems/motion/DraggableSystem.h"
#include "game/systems/ui/SliderSystem.h"

namespace game::SliderCreator {

Ref<Entity> create(Clip* knob, Group* group, const Rectangle& track, const Options& options) {
    // Not static, so that the art follows the Spatial when the knob is dragged.
    const Ref<Entity> entity = ButtonCreator::createButtonEntity(knob, group, {}, {.isStatic = false});
    entity->add<Draggable>(options.vertical ? Draggable::Y : Draggable::X);
    entity->add<MotionBounds>(track);
    entity->add<Slider>(options.inverse);
    // A ratio that is passed in becomes the same component on both entities, so both see one
    // value.
    entity->add(options.ratio ? options.ratio : make<Ratio>());
    group->addSystem<DraggableSystem>();
    group->addSystem<SliderSystem>();
    return entity;
}

} // namespace game::SliderCreator
