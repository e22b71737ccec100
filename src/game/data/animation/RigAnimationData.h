#pragma once
#include "game/data/timeline/TimelineData.h"
#include "platform/base/geometry.h"
#include "platform/data/Map.h"

namespace game {

struct JointPose {
    Point position;
    double rotation = 0; // In degrees.
};

// The motion of one joint, with an absolute pose in the character's coordinates for every frame.
class PartAnimationData : public Object {
public:
    std::vector<JointPose> poses; // Never empty.

    // An index before the start gives the first pose, one past the end the last.
    [[nodiscard]] const JointPose& poseAt(int index) const;
};

// The contents of one animation file. It has at least one frame.
struct RigAnimationData {
    std::string name;
    bool noEnd = false; // Resting on the last frame does not end the animation.
    Ref<TimelineData> timeline = make<TimelineData>();
    Map<Ref<PartAnimationData>> parts; // By joint id.

    // Returns the stand-in for a missing file: one frame that moves nothing and stops.
    [[nodiscard]] static RigAnimationData placeholder();

    int duration() const { return timeline->duration(); }
    // Whether it plays on for ever, because no frame stops it.
    [[nodiscard]] bool loops() const;
    [[nodiscard]] Ref<PartAnimationData> getPart(std::string_view jointId) const { return parts[jointId]; }
    [[nodiscard]] int getLabelIndex(std::string_view label) const { return timeline->getLabelIndex(label); }
};

} // namespace game
