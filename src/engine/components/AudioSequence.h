#pragma once
#include "engine/components/AudioWrapper.h"
#include "engine/data/sound/SoundData.h"
#include "vessa/Component.h"

#include <variant>

namespace engine {

// Sounds of the entity's Audio, one after the other. Set `play` to start, or to go on after a stop; clear it to stop.
class AudioSequence : public Component {
public:
    using Item = std::variant<Texts, Ref<SoundData>>; // a url, several to draw one from, or a sound with its rules
    explicit AudioSequence(std::vector<Item> items = {}) : sequence(std::move(items)) {}

    std::vector<Item> sequence;
    bool play = false;
    bool loop = false;
    Signal<> playbackComplete; // after the last one
    Ref<AudioWrapper> playing;
    size_t index = 0; // of the next one

private:
    friend class AudioSequenceSystem;
    bool stopped_ = false;
};

} // namespace engine
