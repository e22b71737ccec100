/*
 * Steps an index through the current sequence and falls back to the default one at its end. The
 * setters leave the index as it is.
 */
#include "game/components/animation/AnimationSequencer.h"

#include "engine/util/ArrayUtils.h"

namespace game {

void AnimationSequencer::setCurrentSequence(const Ref<AnimationSequence>& sequence) {
    current_ = sequence;
    active = current_ || default_;
}

void AnimationSequencer::setDefaultSequence(const Ref<AnimationSequence>& sequence) {
    if (current_ == default_) current_ = nullptr; // Otherwise a looping old default would play on for ever.
    default_ = sequence;
    active = current_ || default_;
}

const AnimationData* AnimationSequencer::advance() {
    if (!current_) current_ = default_;
    if (!current_ || current_->sequence.empty()) return nullptr;
    const int count = static_cast<int>(current_->sequence.size());
    // With two entries and no loop, index goes from 1 to 2, which equals count and means that the
    // sequence is over.
    index = current_->random ? ArrayUtils::randomIndex(current_->sequence.size()) : std::min(index + 1, count);
    if (index == count && current_->loop) index = 0;
    if (index < count) return &current_->sequence[static_cast<size_t>(index)];
    if (!default_) active = false;
    if (!default_ || current_ == default_) return nullptr;
    current_ = default_;
    // Unless the default is random, the call below steps from -1 to entry 0. It recurses once at
    // most, as current_ now equals default_.
    index = -1;
    return advance();
}

} // namespace game
