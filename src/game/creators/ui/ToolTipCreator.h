#pragma once
// Marks what can be tapped, and tells what a tap does:
//
//     ToolTipCreator::addToEntity(door, ToolTipType::EXIT_RIGHT, {.label = "To the harbour"});

#include "game/components/ui/ToolTip.h"
#include "platform/base/geometry.h"
#include "vessa/Entity.h"

#include <optional>

namespace game::ToolTipCreator {

struct Floating {
    std::string label = {};
    std::optional<Point> offset = {}; // from the entity's place
    bool addToGroup = true;           // to the entity's; else the caller does that
    double scale = 1.5;
};

// A child that follows the entity, which must have a Spatial. One that is there already stays as it is: to change it,
// remove it first.
Ref<Entity> addToEntity(const Ref<Entity>&, const std::string& type = ToolTipType::CLICK, const Floating& = {});
Ref<Entity> create(const std::string& type, Point place, const Floating& = {}); // by itself, in no group yet

// On the entity itself: only the mouse pointer shows it.
Ref<ToolTip> addUIRollover(const Ref<Entity>&, const std::string& type = ToolTipType::CLICK,
                           const std::string& label = "");

void removeFromEntity(const Ref<Entity>&); // its child's, or if it has no children, its own

} // namespace game::ToolTipCreator
