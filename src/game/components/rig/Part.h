#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

#include <string>

namespace game {

// Marks an entity as a part of a rig.
class Part : public Component {
public:
    Part(std::string id, std::string type) : id(std::move(id)), type(std::move(type)) {}
    std::string id, type;
};

} // namespace game
