#pragma once
#include "engine/engineNamespace.h"
#include "vessa/Component.h"

#include <string>

namespace engine {

// An entity's name within its group. It is unrelated to the entity's name in the engine.
class Id : public Component {
public:
    explicit Id(std::string id = "") : id(std::move(id)) {}
    std::string id;
};

} // namespace engine
