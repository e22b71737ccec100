#pragma once
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"
#include "platform/display/DisplayObject.h"
#include "vessa/Component.h"

namespace game {

// Makes an entity follow a part that is animated inside a larger clip, such as a seat on a turning wheel.
class FollowClipInTimeline : public Component {
public:
    explicit FollowClipInTimeline(DisplayObject* clip = nullptr, Point offSet = {}, Spatial* parent = nullptr,
                                  bool followRotation = false, double rotationOffset = 0)
        : clip(clip), offSet(offSet), followRotation(followRotation), rotationOffset(rotationOffset), parent(parent) {}

    Ref<DisplayObject> clip;
    Point offSet; // In the coordinates of the clip's parent.
    bool followRotation;
    double rotationOffset;
    Ref<Spatial> parent; // The Spatial of the entity whose art holds the clip, if that entity moves.

    // Adds the positions of the clip's ancestors to `offSet`, up to but excluding its layer of the scene.
    void offSetClipByParents();
};

} // namespace game
