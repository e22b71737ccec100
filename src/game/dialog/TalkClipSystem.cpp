/*
 * Consumes the latest talk request and plays the matching label on the entity and its named
 * children.
 */
#include "game/dialog/TalkClipSystem.h"

#include "engine/util/entityLookup.h"
#include "game/components/timeline/Timeline.h"

namespace game {

void TalkClipSystem::updateNode(TalkClipNode& node, double) {
    Talk& talk = *node.talk;
    // Taking the request out makes each one act once, so the clip isn't sent back to the label in
    // every frame.
    const Talk::Request request = std::exchange(talk.request, Talk::Request::None);
    if (request == Talk::Request::None) return;
    talk.active = talk.mouthMoving = request == Talk::Request::Start;

    const std::string& label = talk.active ? talk.talkLabel : talk.mouthDefaultLabel;
    const auto play = [&](const Ref<Entity>& clip) {
        const Ref<Timeline> timeline = clip ? clip->get<Timeline>() : nullptr;
        if (!timeline) return;
        // An empty default label restarts the clip at its beginning, but only if it has the
        // talking label, so clips that never talked are left alone.
        if (timeline->getLabelIndex(label) >= 0) timeline->gotoAndPlay(label);
        else if (label.empty() && timeline->getLabelIndex(talk.talkLabel) >= 0) timeline->gotoAndPlay(0);
    };
    play(node.entity);
    for (const std::string& child : talk.instances) play(getChildById(node.entity, child));
}

} // namespace game
