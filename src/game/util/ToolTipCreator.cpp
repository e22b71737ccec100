/*
 * Builds tooltip entities and finds the spot on a piece of art where their hand should point.
 * addToEntity makes a child that follows its entity, create makes one at a fixed place, and
 * addUIRollover puts the tooltip components on the entity itself. The pointing rests on takesTap,
 * which tests the painted art; lowOn searches with it for a good spot, and aim uses both to
 * correct a tooltip made earlier.
 */
#include "game/util/ToolTipCreator.h"

#include "engine/components/Children.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Parent.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "engine/components/Tween.h"
#include "engine/group/OwningGroup.h"
#include "game/components/motion/FollowTarget.h"
#include "game/systems/motion/FollowTargetSystem.h"
#include "game/util/EntityUtils.h"

#include <algorithm>
#include <array>

namespace game::ToolTipCreator {

namespace {

// Holds what both kinds of floating tooltip share. The caller must still add a Spatial.
Ref<Entity> icon(const std::string& type, const std::string& label) { // The art is loaded lazily.
    const Ref<Entity> entity = make<Entity>();
    entity->add<Display>();
    entity->add<ToolTip>(type, label);
    entity->add<ToolTipActive>();
    entity->add<FloatingToolTip>();
    entity->add<Tween>();
    return entity;
}

// Returns whether a fingertip there lies on the art, not just on its edge.
bool takesTap(const DisplayObject& art, Point offset) {
    // Art scaled to zero has no inverse matrix, so no point can be mapped into it.
    if (!art.matrix().invertible()) return false;
    constexpr double edge = 5;
    const Matrix toLocal = art.matrix().inverted();
    const Point tip = art.position() + offset;
    // The spot and the points 5 units above and below it must all be painted. They are taken in
    // the parent's coordinates and mapped into the art one by one.
    return std::ranges::all_of(std::array{-edge, 0., edge}, [&](double y) {
        return art.paintedAt(toLocal.apply(tip + Point{0, y}));
    });
}

// Returns where the hand points at a thing: at its origin, if a tap there reaches it.
Point fingertip(const Entity& entity) {
    const Ref<Display> display = entity.get<Display>();
    const DisplayObject* art = display ? display->displayObject.get() : nullptr;
    return art && !takesTap(*art, {}) ? lowOn(*art) : Point{};
}

} // namespace

// Returns an offset from the art's position. Each column is tried from low to high, the middle one
// first. For a box from (0, 0) to (100, 200) and art at (20, 10), the first try is (50, 170),
// returned as (30, 160). If no try succeeds, the result is the middle of the bottom edge, which
// may not take a tap.
Point lowOn(const DisplayObject& art) {
    const Rectangle box = art.bounds(art.parent());
    const auto at = [&](double right, double above) {
        return Point{box.center().x + right * box.width, box.bottom() - above * box.height} - art.position();
    };
    for (const double right : {0., -0.2, 0.2, -0.35, 0.35})
        for (const double above : {0.15, 0.3, 0.5, 0.7})
            if (takesTap(art, at(right, above))) return at(right, above);
    return at(0, 0);
}

void aim(Entity& toolTip) {
    const Ref<Parent> parent = toolTip.get<Parent>();
    const Ref<Display> display = parent && parent->parent ? parent->parent->get<Display>() : nullptr;
    const DisplayObject* art = display ? display->displayObject.get() : nullptr;
    Point& tip = toolTip.get<FloatingToolTip>()->tip;
    if (!art || takesTap(*art, tip)) return;
    const Point better = lowOn(*art), way = better - tip;
    // lowOn may have returned its fallback, and then the tooltip stays where it is.
    if (!takesTap(*art, better)) return;
    SpatialOffset& offset = *toolTip.get<SpatialOffset>();
    // Adds only the difference, so that the offset and the tip move together and a shift between
    // them is kept.
    offset.x += way.x;
    offset.y += way.y;
    tip = better;
}

Ref<Entity> addToEntity(const Ref<Entity>& entity, const std::string& type, const Floating& how) {
    if (!entity) return nullptr; // Its art is missing.
    // An entity has one such child: a further call returns it unchanged and ignores the new type
    // and options.
    if (const Ref<Entity> there = EntityUtils::getChildById(entity, id, false)) return there;

    const Ref<Spatial> place = entity->get<Spatial>();
    const Ref<Entity> toolTip = icon(type, how.label);
    toolTip->add<Id>(id);
    toolTip->add<Spatial>();
    toolTip->add<FollowTarget>(place.get());
    const Point tip = how.offset ? *how.offset : fingertip(*entity.get());
    toolTip->get<FloatingToolTip>()->tip = tip;
    auto* offset = toolTip->add<SpatialOffset>(tip.x, tip.y);
    // Stores the difference to the entity's scale: a wanted scale of 1 on an entity at 0.4 gives
    // 0.6.
    offset->scaleX = offset->scaleY = how.scale - place->scale();

    EntityUtils::addParentChild(toolTip, entity, how.addToGroup);
    // Applies the following at once, so that the tooltip does not wait for the next update to
    // reach its place.
    runFor<FollowTargetSystem>(toolTip);
    return toolTip;
}

// The new entity belongs to no group or parent yet; adding it is left to the caller.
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
    // Without children, the components can only be on the entity itself, as addUIRollover leaves
    // them.
    if (!entity->has<Children>()) {
        entity->remove<ToolTip>();
        entity->remove<ToolTipActive>();
        return;
    }
    // Returns right after the first removal, because removing a child can change the list being
    // walked.
    for (auto& child : entity->get<Children>()->children)
        if (child->has<ToolTip>()) return EntityUtils::getOwningGroup(child)->removeEntity(child);
}

} // namespace game::ToolTipCreator
