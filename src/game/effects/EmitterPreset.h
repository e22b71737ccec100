#pragma once
#include "game/gameNamespace.h"
#include "platform/particles/ParticleEmitter.h"
#include "platform/particles/Zone2D.h"

namespace game {

// The base of ready-made particle effects. A preset's `init` adds its counter, initialisers and actions, and is called
// once before the emitter starts; `preset<Tears>(-1)` does both.
class EmitterPreset : public ParticleEmitter {
public:
    // Sets the particles per second of a preset with a steady counter. Other counters are left alone.
    void setRate(double rate) {
        if (auto* steady = dynamic_cast<SteadyCounter*>(counter.get())) steady->rate = rate;
    }
};

// Makes a preset and calls its `init` with the arguments.
template <std::derived_from<ParticleEmitter> Preset, class... Arguments> Ref<Preset> preset(Arguments&&... arguments) {
    const Ref<Preset> emitter = make<Preset>();
    emitter->init(std::forward<Arguments>(arguments)...);
    return emitter;
}

} // namespace game
