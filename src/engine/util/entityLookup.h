#pragma once
#include "engine/engineNamespace.h"
#include "vessa/Entity.h"

namespace engine {

class Group;

// Finds a child entity by its Id, or by a dotted path of ids such as "train.door1".
Ref<Entity> getChildById(const Ref<Entity>& parent, std::string_view id, bool recursive = true);

// Returns the entity's Id, or its name if it has none.
std::string getIdName(const Ref<Entity>&);

Ref<Entity> getParent(const Ref<Entity>&);
Ref<Group> getOwningGroup(const Ref<Entity>&); // Null before it is added to one.

} // namespace engine
