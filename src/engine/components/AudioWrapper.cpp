/*
 * Derives a sound's volume from its factors and stores it, passing it on only if a channel exists.
 */
#include "engine/components/AudioWrapper.h"

#include "engine/data/sound/SoundNames.h"

#include <cmath>

namespace engine {

void AudioWrapper::applyVolume() { apply(std::isnan(overrideVolume) ? product() : overrideVolume); }

void AudioWrapper::setPosition(double volume, double pan) {
    volumeModifiers[SoundModifier::POSITION] = volume;
    pan_ = pan;
    apply(product());
    if (channel) channel->setPan(pan);
}

// The flag is set first, so listeners already see the sound as finished.
void AudioWrapper::handlePlaybackComplete() {
    playbackComplete = true;
    complete.dispatch();
}

double AudioWrapper::product() const {
    // Factors of 0.5 and 0.8 give 0.4, and a single 0 silences the sound. Without factors the
    // volume is 1.
    double volume = 1;
    for (auto& [name, factor] : volumeModifiers) volume *= factor;
    return volume;
}

void AudioWrapper::apply(double volume) {
    volume_ = volume;
    if (channel) channel->setVolume(volume);
}

} // namespace engine
