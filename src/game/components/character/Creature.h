#pragma once
#include "game/data/animation/Anim.h"
#include "game/gameNamespace.h"
#include "vessa/Component.h"

namespace game {

// Marks a character that is not human. It has its own animation files and movement states.
class Creature : public Component {
public:
    explicit Creature(RigType variant = RigType::Creature) : variant(variant) {}
    RigType variant;
};

} // namespace game
