/*
 * Builds one animation layer of a character as a child entity. The layer shares the character's
 * Rig and AnimationControl but has a timeline, a sequencer and an animation of its own. The first
 * layer also lends its animation and timeline to the character, so other code can read them there.
 */
#include "game/group/character/AnimationSlotCreator.h"

#include "engine/group/Group.h"
#include "game/components/animation/AnimationControl.h"
#include "game/components/animation/AnimationSequencer.h"
#include "game/components/animation/AnimationSlot.h"
#include "game/components/rig/Rig.h"
#include "game/components/timeline/Timeline.h"
#include "game/components/timeline/TimelineMaster.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"

namespace game::AnimationSlotCreator {

Ref<Entity> create(const Ref<Entity>& character, const Ref<RigAnimation>& animation, int slot) {
    AnimationControl* control = character->getOrAdd<AnimationControl>();
    // With two slots, 1 is refused, while -1 and 5 both lead to a new slot 2.
    if (slot >= 0 && slot < control->numSlots()) {
        trace("AnimationSlotCreator :: create :: Animation slot already exists at {}", slot);
        return nullptr;
    }
    const auto entity = make<Entity>();
    entity->add(control);
    entity->add(character->get<Rig>());
    entity->add<Timeline>();
    entity->add<TimelineMaster>();
    entity->add(animation ? animation : make<RigAnimation>());
    entity->add<AnimationSequencer>()->start = true;
    entity->add<AnimationSlot>(control->numSlots());
    EntityUtils::addParentChild(entity, character);

    // Must come before addAnimSlot, since the count tells whether this layer is the first.
    if (control->numSlots() == 0) {
        control->primary = entity->get<RigAnimation>();
        character->add(control->primary);
        character->add(entity->get<Timeline>());
    }
    control->addAnimSlot(entity);
    EntityUtils::getOwningGroup(character)->addEntity(entity);
    return entity;
}

} // namespace game::AnimationSlotCreator
