#pragma once
#include "game/gameNamespace.h"
#include "platform/particles/ParticleEmitter.h"
#include "vessa/Component.h"

namespace game {

// A particle effect that moves with its entity. `EmitterCreator` builds such entities.
class Emitter : public Component {
public:
    explicit Emitter(ParticleEmitter* emitter = nullptr) : emitter(emitter) {}

    Ref<ParticleEmitter> emitter;
    // Returns the emitter as the preset that it is, or null: `entity->get<Emitter>()->as<Tears>()->setRate(5)`.
    template <class Preset> Preset* as() const { return dynamic_cast<Preset*>(emitter.get()); }

    // One-shot requests, which the particle system applies in this order and then clears.
    bool start = false, pause = false, resume = false, stop = false;
    // Ends the emission and removes the entity once its last particle has died. Clearing it keeps the entity, but the
    // counter stays silent until its owner sets its rate or resumes it.
    bool remove = false;
    bool removeOnSleep = false;
};

// Marks an emitter in screen space whose live particles keep their position in the scene while the camera moves.
class ParticleMovement : public Component {};

} // namespace game
