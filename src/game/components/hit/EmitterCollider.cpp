/*
 * Keeps a collider's own copy of the surface's presets and decides on each choice whether a new
 * emitter is needed. The answer depends on the emitters that setEmission has remembered for
 * impacts and steps.
 */
#include "game/components/hit/EmitterCollider.h"

#include "engine/data/sound/SoundNames.h"

namespace game {

namespace {
using Params = std::shared_ptr<const ParamList>;

// Takes a preset over, and returns whether that needs a new emitter.
bool adoptPreset(Class*& preset, Params& params, Class* newPreset, const Params& newParams, bool hasEmitter) {
    // With the same preset and a parameter list missing on either side, the old parameters stay,
    // and only a missing emitter calls for a new one.
    if (preset == newPreset && (!params || !newParams)) return !hasEmitter;
    // This compares pointers: two separate lists with equal contents count as a change.
    const bool changed = preset != newPreset || params != newParams;
    preset = newPreset;
    params = newParams;
    return changed;
}
} // namespace

void EmitterCollider::setEmitterData(const EmitterHitData* data, std::string_view newAction, Class* defaultStepPreset) {
    action = newAction;
    createNewEmitter = false;
    // The action is updated and the flag cleared, but the earlier presets and `active` stay.
    if (!data && !defaultStepPreset) return;
    active = true;
    const bool first = !emitterHitData;
    if (first) emitterHitData = data ? make<EmitterHitData>(*data) : make<EmitterHitData>();

    EmitterHitData& own = *emitterHitData;
    // Passing true for hasEmitter means that repeating the default preset asks for no new emitter.
    if (!data) createNewEmitter = adoptPreset(own.stepClass, own.stepParams, defaultStepPreset, nullptr, true);
    else if (first) createNewEmitter = true;
    else if (action == SoundAction::IMPACT)
        createNewEmitter =
            adoptPreset(own.impactClass, own.impactParams, data->impactClass, data->impactParams, bool(impactEmitter));
    else if (action == SoundAction::STEP)
        createNewEmitter =
            adoptPreset(own.stepClass, own.stepParams, data->stepClass, data->stepParams, bool(stepEmitter));
}

void EmitterCollider::setEmission(const Ref<Entity>& emitter, std::string_view emitterAction) {
    if (emitterAction == SoundAction::IMPACT) impactEmitter = emitter;
    else if (emitterAction == SoundAction::STEP) stepEmitter = emitter;
}

} // namespace game
