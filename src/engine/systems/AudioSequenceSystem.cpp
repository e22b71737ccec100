/*
 * Plays a sequence item by item: when the current sound is complete or there is none, an update
 * starts the item at `index` and advances it. Clearing `play` stops the sound but keeps `index`,
 * so setting it again goes on with the following item.
 */
#include "engine/systems/AudioSequenceSystem.h"

namespace engine {

namespace {

void stop(Audio& audio, AudioSequence& sequence) {
    if (const auto sound = std::exchange(sequence.playing, nullptr)) audio.stop(sound->url);
}

void playNext(Audio& audio, AudioSequence& sequence) {
    // An empty sequence is still at its end after this reset, so it completes even with `loop`
    // set.
    if (sequence.loop && sequence.index >= sequence.sequence.size()) sequence.index = 0;
    sequence.playing = nullptr;
    if (sequence.index >= sequence.sequence.size()) {
        sequence.play = false;
        return sequence.playbackComplete.dispatch();
    }
    const AudioSequence::Item item = sequence.sequence[sequence.index++];
    if (auto* urls = std::get_if<Texts>(&item)) sequence.playing = audio.play(*urls);
    else sequence.playing = audio.playFromSoundData(*std::get<Ref<SoundData>>(item));
}

} // namespace

void AudioSequenceSystem::updateNode(AudioSequenceNode& node, double) {
    AudioSequence& sequence = *node.audioSequence;
    const bool stops = !sequence.play && !sequence.stopped_;
    // Remembering the state makes stop() run once per change of `play`, not in each update.
    sequence.stopped_ = !sequence.play;
    if (stops) stop(*node.audio, sequence);
    else if (sequence.play && (!sequence.playing || sequence.playing->playbackComplete))
        playNext(*node.audio, sequence);
}

void AudioSequenceSystem::nodeRemoved(AudioSequenceNode& node) { // The current sound keeps playing.
    node.audioSequence->sequence.clear();
    node.audioSequence->playing = nullptr;
    node.audioSequence->playbackComplete.removeAll();
}

} // namespace engine
