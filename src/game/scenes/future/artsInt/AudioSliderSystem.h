/*
 * Picks out the entities that have a sound, a ratio and an AudioSlider, and hands each to
 * updateNode as one node.
 */
#pragma once
#include "engine/components/Audio.h"
#include "game/components/ui/Ratio.h"
#include "game/scenes/future/artsInt/AudioSlider.h"
#include "vessa/GameSystem.h"

namespace game::future {

struct AudioSliderNode : Node {
    Slot<Audio> audio;
    Slot<Ratio> ratio;
    Slot<AudioSlider> slider;
};

class AudioSliderSystem : public GameSystem<AudioSliderNode> {
private:
    void updateNode(AudioSliderNode& node, double time) override;
};

} // namespace game::future
