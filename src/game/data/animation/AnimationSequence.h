#pragma once
#include "game/data/animation/Anim.h"
#include "game/gameNamespace.h"
#include "platform/base/Object.h"
#include "platform/data/Xml.h"

#include <vector>

namespace game {

// One entry of a sequence.
struct AnimationData {
    Anim animClass = Anim::None; // None holds the current animation.
    int duration = 0;            // In frames; 0 plays it until it ends by itself.
};

// A chain of animations for a slot's AnimationSequencer.
class AnimationSequence : public Object {
public:
    std::vector<AnimationData> sequence;
    bool loop = true;
    bool random = false; // Entries are picked at random, without end.

    [[nodiscard]] static Ref<AnimationSequence> create(const std::vector<Anim>& animations, bool loop = true);

    // Parses the `animations` element of a character. An entry with an unknown name is logged and skipped.
    //
    //     <animations loop="true" random="false">
    //         <animation duration="64">game.data.animation.entity.character.Stand</animation>
    //     </animations>
    [[nodiscard]] static Ref<AnimationSequence> parse(const Xml& animations);
};

} // namespace game
