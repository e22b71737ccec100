#include "game/components/motion/FollowClipInTimeline.h"

#include "game/data/scene/hit/HitType.h"
#include "platform/display/Container.h"

namespace game {

void FollowClipInTimeline::offSetClipByParents() {
    for (Ref<Container> ancestor = clip ? clip->parent() : nullptr; ancestor; ancestor = ancestor->parent()) {
        if (ancestor->name() == "cameraContainer" || ancestor->getChildByName(HitType::BITMAP_HITS_CLIP)) return;
        offSet = offSet + ancestor->position();
    }
}

} // namespace game
