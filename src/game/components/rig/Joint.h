#pragma once
#include "game/data/animation/RigAnimationData.h"
#include "vessa/Component.h"

namespace game {

// Marks a joint that animations drive.
class Joint : public Component {
public:
    // Precedes the joint id in the Id of every joint entity.
    static constexpr std::string_view PREFIX = "joint_";

    explicit Joint(std::string id, bool ignoreRotation = false) : id(std::move(id)), ignoreRotation(ignoreRotation) {}

    std::string id;
    bool ignoreRotation;
    Ref<PartAnimationData> partAnimData; // Null if the current animation does not move this joint.
};

} // namespace game
