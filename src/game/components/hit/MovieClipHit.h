#pragma once
#include "game/gameNamespace.h"
#include "platform/display/Container.h"
#include "vessa/Component.h"
#include "vessa/Entity.h"

#include <set>

namespace game {

// A record for scenes that run their own clip-against-clip tests. The engine only clears `isHit` in each motion step.
class MovieClipHit : public Component {
public:
    explicit MovieClipHit(std::string type = "default", std::set<std::string> validHitTypes = {"default"})
        : type(std::move(type)), validHitTypes(std::move(validHitTypes)) {}

    bool pointHit = false, isHit = false;
    std::string type;
    std::set<std::string> validHitTypes;
    Ref<Container> hitDisplay;
    Weak<Entity> collider;

    bool shapeHit() const { return shapeHit_; }
    void setShapeHit(bool shape) { shapeHit_ = pointHit = shape; }

private:
    bool shapeHit_ = false;
};

} // namespace game
