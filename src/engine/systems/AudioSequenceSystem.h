/*
 * Pairs an entity's AudioSequence with the Audio that plays its items, so an entity needs both
 * components before its sequence advances, at the same priority as the other sound systems.
 */
#pragma once
#include "engine/components/Audio.h"
#include "engine/components/AudioSequence.h"
#include "vessa/ListIteratingSystem.h"

namespace engine {

struct AudioSequenceNode : Node {
    Slot<Audio> audio;
    Slot<AudioSequence> audioSequence;
};

class AudioSequenceSystem : public ListIteratingSystem<AudioSequenceNode> {
public:
    AudioSequenceSystem() : ListIteratingSystem(SystemPriorities::updateSound) {}

private:
    void updateNode(AudioSequenceNode&, double time) override;
    void nodeRemoved(AudioSequenceNode&) override;
};

} // namespace engine
