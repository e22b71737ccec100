/*
 * Places an entity where its clip stands, as seen from an optional parent. The parent's rotation
 * counts if followRotation is set, its scale if not.
 */
#include "game/systems/motion/FollowClipInTimelineSystem.h"

namespace game {

void FollowClipInTimelineSystem::updateNode(FollowClipInTimelineNode& node, double) {
    const FollowClipInTimeline& follow = *node.followClip;
    if (!follow.clip) return;
    const Spatial* parent = follow.parent;
    const Point origin = parent ? parent->position() : Point{}, local = follow.clip->position();

    if (follow.followRotation) {
        const double parentRotation = parent ? parent->rotation.value : 0;
        const double rotation = follow.clip->rotation() + follow.rotationOffset + parentRotation;
        node.spatial->rotation = rotation;
        // The offset turns with the clip as well, the clip's position with the parent alone. A
        // parent at 100, 0 turned by 90, an unturned clip at 10, 0 and an offset of 5, 0 give 100,
        // 15.
        node.spatial->setPosition(origin + Matrix::turned(parentRotation).apply(local) +
                                  Matrix::turned(rotation).apply(follow.offSet));
    } else {
        // Scales the offset too: a parent at 100 with a scaleX of -1, a clip at 10 and an offset
        // of 5 give 85.
        const Matrix scale = parent ? Matrix::scaled(parent->scaleX, parent->scaleY) : Matrix{};
        node.spatial->setPosition(origin + scale.apply(local + follow.offSet));
    }
}

} // namespace game
