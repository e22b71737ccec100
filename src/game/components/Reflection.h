#pragma once
#include "game/gameNamespace.h"
#include "platform/base/geometry.h"
#include "platform/paint/color.h"
#include "vessa/Component.h"

#include <set>
#include <string>

namespace game {

// Makes an entity appear in the reflective surfaces of the listed types.
class Reflection : public Component {
public:
    explicit Reflection(std::set<std::string> types = {"default"}) : types(std::move(types)) {}

    std::set<std::string> types;
    ColorTransform colorTransform;
    Blend blendMode = Blend::Normal;
    Rectangle clipRect; // In the surface's pixels; empty means no clipping.
};

} // namespace game
