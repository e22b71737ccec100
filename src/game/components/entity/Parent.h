/*
 * Links an entity to its parent weakly, without keeping it alive.
 */
#pragma once
#include "game/names.h"
#include "vessa/Entity.h"

namespace game {

class Parent : public Component {
public:
    explicit Parent(Entity* parent = nullptr) : parent(parent) {}
    Weak<Entity> parent;
};

} // namespace game
