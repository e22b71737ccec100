/*
 * Links an entity to its parent through a weak reference, which does not own it.
 */
#pragma once
#include "engine/engineNamespace.h"
#include "vessa/Entity.h"

namespace engine {

class Parent : public Component {
public:
    explicit Parent(Entity* parent = nullptr) : parent(parent) {}
    Weak<Entity> parent;
};

} // namespace engine
