#include "game/util/ToolTipCreator.h"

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

Ref<Entity> icon(const std::string& type, const std::string& label) { // The art is loaded lazily.
    const Ref<Entity> entity = make<Entity>();
    entity->add<Display>();
    entity->add<ToolTip>(type, label);
    entity->add<ToolTipActive>();
    entity->add<FloatingToolTip>();
    entity->add<Tween>();
    return entity;
}

bool takesTap(const DisplayObject& art, Point offset) {
    return art.matrix().invertible() && art.paintedAt(art.matrix().inverted().apply(art.position() + offset));
}

// Returns where the hand points at a thing: at its origin, if a tap there reaches it.
Point fingertip(const Entity& entity) {
    const Ref<Display> display = entity.get<Display>();
    const DisplayObject* art = display ? display->displayObject.get() : nullptr;
    return art && !takesTap(*art, {}) ? lowOn(*art) : Point{};
}

} // namespace

Point lowOn(const DisplayObject& art) {
    const Rectangle box = art.bounds(art.parent());
    const auto above = [&](double share) {
        return Point{box.center().x, box.bottom() - share * box.height} - art.position();
    };
    for (const double share : {0.15, 0.3, 0.5, 0.7})
        if (takesTap(art, above(share))) return above(share);
    return above(0);
}

Ref<Entity> addToEntity(const Ref<Entity>& entity, const std::string& type, const Floating& how) {
    if (!entity) return nullptr; // Its art is missing.
    if (const Ref<Entity> there = EntityUtils::getChildById(entity, id, false)) return there;

    const Ref<Spatial> place = entity->get<Spatial>();
    const Ref<Entity> toolTip = icon(type, how.label);
    toolTip->add<Id>(id);
    toolTip->add<Spatial>();
    toolTip->add<FollowTarget>(place.get());
    const Point tip = how.offset ? *how.offset : fingertip(*entity.get());
    auto* offset = toolTip->add<SpatialOffset>(tip.x, tip.y);
    offset->scaleX = offset->scaleY = how.scale - place->scale();

    EntityUtils::addParentChild(toolTip, entity, how.addToGroup);
    runFor<FollowTargetSystem>(toolTip);
    return toolTip;
}

Ref<Entity> create(const std::string& type, Point place, const Floating& how) {
    const Ref<Entity> toolTip = icon(type, how.label);
    toolTip->add<Sleep>()->useEdgeForBounds = true;
    auto* spatial = toolTip->add<Spatial>();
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
    for (auto& child : entity->get<Children>()->children)
        if (child->has<ToolTip>()) return EntityUtils::getOwningGroup(child)->removeEntity(child);
}

} // namespace game::ToolTipCreator
