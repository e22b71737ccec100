#pragma once
#include "engine/engineNamespace.h"
#include "vessa/Component.h"

#include <string>

namespace engine {

// An entity's name within its group; not the name that the engine knows it by.
class Id : public Component {
public:
    explicit Id(std::string id = "") : id(std::move(id)) {}
    std::string id;
};

} // namespace engine
