#pragma once
#include "engine/ShellApi.h"
#include "engine/components/Audio.h"
#include "engine/components/AudioRange.h"
#include "engine/components/Spatial.h"
#include "vessa/ListIteratingSystem.h"

namespace engine {

struct PositionalAudioNode : Node {
    Slot<Audio> audio;
    Slot<Spatial> spatial;
    Slot<AudioRange> range;
};

// Sounds that carry the factor "position" are as loud as the entity is near, and come from its side of the screen.
class PositionalAudioSystem : public ListIteratingSystem<PositionalAudioNode>, public NeedsShellApi {
public:
    PositionalAudioSystem() : ListIteratingSystem(SystemPriorities::updateSound) {}

private:
    void updateNode(PositionalAudioNode&, double time) override;
    Point viewCentre() const; // in the scene
};

} // namespace engine
