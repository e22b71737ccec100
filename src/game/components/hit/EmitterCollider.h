#pragma once
#include "game/data/scene/hit/HitData.h"

namespace game {

// Records which particle presets the surface under a collider names for impacts and for steps. It plays nothing itself.
class EmitterCollider : public Component {
public:
    bool active = false;                // A preset has been chosen.
    bool createNewEmitter = false;      // The last choice needs a new emitter.
    std::string action;                 // The action of the last choice: "impact" or "step".
    Ref<EmitterHitData> emitterHitData; // The collider's own copy of the chosen presets.
    Ref<Entity> impactEmitter, stepEmitter;

    // Chooses the presets of `data` for the action. Without data, `defaultStepPreset` becomes the step preset if it is
    // given: pass &classOf<Dust>.
    void setEmitterData(const EmitterHitData* data, std::string_view newAction, Class* defaultStepPreset = nullptr);
    // Remembers the entity that emits for the action.
    void setEmission(const Ref<Entity>& emitter, std::string_view emitterAction);
};

} // namespace game
