/*
 * Attaches tooltips in two forms: as an entity of its own with an icon, or as components on the
 * entity that is pointed at. Floating ones are built from the same base, and either follow their
 * owner as a child or stand at a fixed place.
 */
#include "game/creators/ui/ToolTipCreator.h"

#include "engine/components/Children.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "engine/components/Tween.h"
#include "engine/group/OwningGroup.h"
#include "game/components/motion/FollowTarget.h"
#include "game/systems/motion/FollowTargetSystem.h"
#include "game/util/EntityUtils.h"

namespace game::ToolTipCreator {

namespace {

// Adds no Spatial, because the callers set up the position in different ways.
Ref<Entity> icon(const std::string& type, const std::string& label) { // The art is loaded lazily.
    const Ref<Entity> entity = make<Entity>();
    entity->add<Display>();
    entity->add<ToolTip>(type, label);
    entity->add<ToolTipActive>();
    entity->add<FloatingToolTip>();
    entity->add<Tween>();
    return entity;
}

} // namespace

Ref<Entity> addToEntity(const Ref<Entity>& entity, const std::string& type, const Floating& how) {
    // The shared id is how an earlier tooltip is recognised, so an entity gets at most one this
    // way. The type and the options of the new call are then ignored.
    if (const Ref<Entity> there = EntityUtils::getChildById(entity, id, false)) return there;

    const Ref<Spatial> place = entity->get<Spatial>();
    const Ref<Entity> toolTip = icon(type, how.label);
    toolTip->add<Id>(id);
    toolTip->add<Spatial>();
    toolTip->add<FollowTarget>(place.get());
    auto* offset = toolTip->add<SpatialOffset>(how.offset.value_or(Point{}).x, how.offset.value_or(Point{}).y);
    // Holds the difference to the entity's scale: a wanted 1.5 on an entity at 0.5 gives 1. It is
    // computed once, from the scale at the time of the call.
    offset->scaleX = offset->scaleY = how.scale - place->scale();

    EntityUtils::addParentChild(toolTip, entity, how.addToGroup);
    runFor<FollowTargetSystem>(toolTip);
    return toolTip;
}

Ref<Entity> create(const std::string& type, Point place, const Floating& how) {
    const Ref<Entity> toolTip = icon(type, how.label);
    toolTip->add<Sleep>()->useEdgeForBounds = true;
    auto* spatial = toolTip->add<Spatial>();
    // The offset is added once, so a place of 100, 50 with an offset of 0, -20 gives 100, 30.
    spatial->setPosition(place + how.offset.value_or(Point{}));
    spatial->setScale(how.scale);
    return toolTip;
}

Ref<ToolTip> addUIRollover(const Ref<Entity>& entity, const std::string& type, const std::string& label) {
    entity->add<ToolTipActive>();
    return entity->add<ToolTip>(type, label);
}

void removeFromEntity(const Ref<Entity>& entity) {
    if (!entity->has<Children>()) {
        entity->remove<ToolTip>();
        entity->remove<ToolTipActive>();
        return;
    }
    // Stops at the first tooltip, since removing a child can change the list that the loop is
    // walking. The child has to be in a group by now.
    for (auto& child : entity->get<Children>()->children)
        if (child->has<ToolTip>()) return EntityUtils::getOwningGroup(child)->removeEntity(child);
}

} // namespace game::ToolTipCreator
