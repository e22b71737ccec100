#pragma once
#include "engine/components/Audio.h"
#include "game/components/hit/HitAudio.h"
#include "game/components/hit/colliders.h"
#include "vessa/GameSystem.h"

namespace game {

struct HitAudioNode : Node {
    Slot<Audio> audio;
    Slot<CurrentHit> currentHit;
    Slot<HitAudio> hitAudio;
};

// Plays the sound that a collider requested from the hit it touches, at most one per motion step.
class HitAudioSystem : public GameSystem<HitAudioNode> {
public:
    HitAudioSystem() : GameSystem(SystemPriorities::updateSound, FixedTimestep::motion) {}

private:
    void updateNode(HitAudioNode&, double time) override;
};

} // namespace game
