/*
 * Passes each changed ratio on to sound and lamp: 0.6 gives volume 0.6 and lamp scale 1 + 0.6 *
 * 0.25 = 1.15.
 */
#include "game/scenes/future/artsInt/AudioSliderSystem.h"

namespace game::future {

void AudioSliderSystem::updateNode(AudioSliderNode& node, double) {
    constexpr double growth = 0.25;
    AudioSlider& slider = *node.slider;
    const double ratio = node.ratio->decimal();
    if (ratio == slider.lastValue) return;
    node.audio->setVolume(ratio);
    slider.lamp.setScale(1 + ratio * growth);
    slider.lastValue = ratio;
}

} // namespace game::future
