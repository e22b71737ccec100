/*
 * Assembles a door entity from a clip and its data: display, identity, door component, sounds, and
 * a click interaction that knows how near the player must come. The entity joins its group only
 * when all of this is in place, and the tooltip follows.
 */
#include "game/group/DoorCreator.h"

#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Sleep.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/group/AudioGroup.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "game/util/ToolTipCreator.h"

namespace game::DoorCreator {

Ref<Entity> create(DisplayObject* clip, const Ref<DoorData>& data, AudioGroup* audioGroup, Group* group,
                   Ref<hit::Door> door) {
    assert(clip && data);
    const Ref<Entity> entity = EntityUtils::createSpatialEntity(nullptr, clip);
    const Ref<Display> display = entity->get<Display>();
    display->isStatic = true;
    // Zero alpha hides the art but keeps it clickable, which switching off its visibility would
    // not.
    display->alpha = 0;
    entity->add<Id>(data->id);
    entity->add(door ? door : make<hit::Door>())->data = data;
    entity->add<Sleep>();
    if (audioGroup) audioGroup->addAudioToEntity(entity);

    // NaN means that the data gives no distance, so an explicit 0 is respected. NaN and 50 result
    // in 30 by 50.
    entity->add<SceneInteraction>()->minTargetDelta = {
        std::isnan(data->minDistanceX) ? DEFAULT_DELTA_X : data->minDistanceX,
        std::isnan(data->minDistanceY) ? DEFAULT_DELTA_Y : data->minDistanceY};
    InteractionCreator::addToEntity(entity, {InputKind::Click});
    if (!group) return entity;
    group->addEntity(entity);
    addToolTip(entity);
    return entity;
}

void addToolTip(const Ref<Entity>& door) {
    const Ref<LabelData>& own = door->get<hit::Door>()->data->label;
    const Ref<LabelData> label = own ? own : make<LabelData>("exit3D");
    const DisplayObject& clip = *door->get<Display>()->displayObject;
    // The offset is relative to the clip's position: a clip at (100, 200) whose bounds centre on
    // (130, 150) gives (30, -50).
    const Point center = clip.bounds(clip.parent()).center() - clip.position();
    ToolTipCreator::addToEntity(door, label->type,
                                {.label = label->text, .offset = label->offset.value_or(Point{}) + center});
}

} // namespace game::DoorCreator
