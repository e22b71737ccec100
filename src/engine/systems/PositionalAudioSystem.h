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

// Attenuates and pans the sounds that carry the "position" factor by the entity's offset from the centre of the view.
class PositionalAudioSystem : public ListIteratingSystem<PositionalAudioNode>, public NeedsShellApi {
public:
    PositionalAudioSystem() : ListIteratingSystem(SystemPriorities::updateSound) {}

private:
    void updateNode(PositionalAudioNode&, double time) override;
    Point viewCentre() const; // In scene coordinates.
};

} // namespace engine
