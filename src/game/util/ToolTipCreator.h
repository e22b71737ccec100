#pragma once
// Marks what can be tapped, and tells what a tap does:
//
//     ToolTipCreator::addToEntity(door, ToolTipType::EXIT_RIGHT, {.label = "To the harbour"});

#include "game/components/ui/ToolTip.h"
#include "platform/base/geometry.h"
#include "vessa/Entity.h"

#include <optional>

namespace platform {
class DisplayObject;
}

namespace game::ToolTipCreator {

constexpr char id[] = "tooltip"; // Of the child that floats over an entity.

struct Floating {
    std::string label = {};
    std::optional<Point> offset = {}; // Relative to the entity's position. By default it points at what takes taps.
    bool addToGroup = true;           // Adds the tooltip to the entity's group; otherwise the caller must.
    double scale = 1.5;
};

// Adds a tooltip as a child that follows the entity, which must have a Spatial. An existing tooltip is kept; remove it
// first to change it.
Ref<Entity> addToEntity(const Ref<Entity>&, const std::string& type = ToolTipType::CLICK, const Floating& = {});
// Creates a free-standing tooltip that is not yet in a group.
Ref<Entity> create(const std::string& type, Point place, const Floating& = {});

// Puts the tooltip on the entity itself, so that only the mouse cursor shows it.
Ref<ToolTip> addUIRollover(const Ref<Entity>&, const std::string& type = ToolTipType::CLICK,
                           const std::string& label = "");

// Returns the offset of a point low on the art at which it takes taps, so that the hand hides little of it.
Point lowOn(const DisplayObject& art);

// Lets the hand point at what takes taps now: its thing may have been dressed, bent or turned since it was marked.
void aim(Entity& toolTip);

void removeFromEntity(const Ref<Entity>&); // Removes the child's tooltip, or the entity's own if it has no children.

} // namespace game::ToolTipCreator
