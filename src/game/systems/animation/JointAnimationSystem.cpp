/*
 * Copies the pose for the timeline's current frame from a joint's part data into its Spatial, on
 * updates where the frame has advanced; a joint without part data stays as it is.
 */
#include "game/systems/animation/JointAnimationSystem.h"

namespace game {

void JointAnimationSystem::pose(const Joint& joint, const Timeline& timeline, Spatial& spatial) {
    if (!joint.partAnimData) return;
    const JointPose& pose = joint.partAnimData->poseAt(timeline.currentIndex);
    spatial.setPosition(pose.position);
    if (!joint.ignoreRotation) spatial.rotation = pose.rotation;
}

void JointAnimationSystem::updateNode(JointAnimationNode& node, double) {
    if (node.timeline->frameAdvance) pose(*node.joint, *node.timeline, *node.spatial);
}

} // namespace game
