#pragma once
#include "game/data/animation/AnimationSequence.h"
#include "vessa/Component.h"

namespace game {

// Feeds a slot with the entries of a sequence. When the current sequence is over, the default one takes its place.
class AnimationSequencer : public Component {
public:
    const Ref<AnimationSequence>& currentSequence() const { return current_; }
    const Ref<AnimationSequence>& defaultSequence() const { return default_; }
    // These also set `active` to whether there is a sequence.
    void setCurrentSequence(const Ref<AnimationSequence>& sequence);
    void setDefaultSequence(const Ref<AnimationSequence>& sequence);
    // Plays no further entries, not even those of the default sequence.
    void interruptSequence() { setCurrentSequence(AnimationSequence::create({Anim::None})); }
    void reset() { setCurrentSequence(default_); }

    // Moves on to the next entry and returns it, or null if there is none.
    const AnimationData* advance();

    int index = -1;
    bool active = false;
    bool start = false;     // The next step takes the first entry.
    bool interrupt = false; // The sequencer skips its next turn.

private:
    Ref<AnimationSequence> current_, default_;
};

} // namespace game
