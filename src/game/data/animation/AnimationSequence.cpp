/*
 * Builds sequences from a list of animations or from XML. The parser starts with an empty sequence
 * and appends its own entries, since these also carry durations.
 */
#include "game/data/animation/AnimationSequence.h"

#include "engine/util/DataUtils.h"
#include "game/data/animation/animationTable.h"
#include "platform/base/trace.h"
#include "platform/data/numbers.h"

namespace game {

Ref<AnimationSequence> AnimationSequence::create(const std::vector<Anim>& animations, bool loop) {
    auto result = make<AnimationSequence>();
    result->loop = loop;
    for (const Anim animation : animations) result->sequence.push_back({animation});
    return result;
}

Ref<AnimationSequence> AnimationSequence::parse(const Xml& animations) {
    auto result = create({}, DataUtils::getBoolean(animations.find("loop")));
    result->random = DataUtils::getBoolean(animations.find("random"));
    for (const Xml& entry : animations.children()) {
        const std::string name = DataUtils::getString(entry);
        const Anim animation = animationNamed(name);
        // Anim::None is a legitimate entry when the name is empty or "default". With another name
        // it means that the lookup failed, and the entry is left out, so the sequence gets
        // shorter.
        if (animation == Anim::None && !name.empty() && name != "default") warning("unknown animation \"{}\"", name);
        else result->sequence.push_back({animation, std::max(0, toInt(DataUtils::getNumber(entry.find("duration"))))});
    }
    return result;
}

} // namespace game
