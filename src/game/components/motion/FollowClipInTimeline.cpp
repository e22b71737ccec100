#include "game/components/motion/FollowClipInTimeline.h"

#include "platform/display/Container.h"

namespace game {

// Returns whether the camera positions the container: it is the camera's own, the scene's inside that, or a layer.
static bool belongsToCamera(const Container* container) {
    for (int level = 0; container && level < 3; ++level, container = container->parent().get())
        if (container->name() == "cameraContainer") return true;
    return false;
}

void FollowClipInTimeline::offSetClipByParents() {
    for (Ref<Container> ancestor = clip ? clip->parent() : nullptr; ancestor; ancestor = ancestor->parent()) {
        if (belongsToCamera(ancestor)) return;
        offSet = offSet + ancestor->position();
    }
}

} // namespace game
