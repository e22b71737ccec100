#pragma once
// The skeleton of a character. Joints are child entities with a Spatial, which animations and springs move. Parts are
// child entities with a Display, which the skin fills with art; each shares the Spatial of its joint.
//
//     Ref<Entity> hand = character->get<Rig>()->getJoint("hand1");

#include "game/data/rig/RigData.h"
#include "platform/data/Map.h"
#include "vessa/Entity.h"

namespace game {

// The character, its parts and its animation slots share one Rig.
class Rig : public Component {
public:
    explicit Rig(RigData data = {}) : data(std::move(data)) {}

    RigData data;
    // By id, in the order of the rig file. The links are weak because the character owns its children.
    Map<Weak<Entity>> joints, parts;

    // These return null if the rig has no such joint or part.
    [[nodiscard]] Ref<Entity> getJoint(std::string_view jointId) const { return joints[jointId].get(); }
    [[nodiscard]] Ref<Entity> getPart(std::string_view partId) const { return parts[partId].get(); }
};

} // namespace game
