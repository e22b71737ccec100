#pragma once
#include "engine/components/AudioWrapper.h"
#include "engine/data/sound/SoundData.h"
#include "vessa/Component.h"

#include <variant>

namespace engine {

// A playlist for the entity's Audio. Set `play` to start or resume it, and clear `play` to stop it.
class AudioSequence : public Component {
public:
    // A url, several urls to pick from at random, or a sound with its rules.
    using Item = std::variant<Texts, Ref<SoundData>>;
    explicit AudioSequence(std::vector<Item> items = {}) : sequence(std::move(items)) {}

    std::vector<Item> sequence;
    bool play = false;
    bool loop = false;
    Signal<> playbackComplete; // Dispatched after the last sound.
    Ref<AudioWrapper> playing;
    size_t index = 0; // The index of the next sound.

private:
    friend class AudioSequenceSystem;
    bool stopped_ = false;
};

} // namespace engine
