/*
 * Answers a collider's sound request with the sound that the touched hit holds for that action.
 * The sound found is cached in the request and reused until the hit or the action changes.
 */
#include "game/systems/hit/HitAudioSystem.h"

#include "engine/data/sound/SoundNames.h"

namespace game {

void HitAudioSystem::updateNode(HitAudioNode& node, double) {
    HitAudio& request = *node.hitAudio;
    Entity* hit = node.currentHit->hit;
    // The hit is tested first, so a request made without one stays active until there is a hit.
    if (!hit || !std::exchange(request.active, false)) return;
    if (request.hitEntity.get() != hit) {
        request.hitEntity = hit;
        request.soundData = nullptr;
    }

    Ref<SoundData> sound = request.soundData;
    if (!sound || sound->action != request.action) {
        const Ref<HitAudioData> sounds = hit->get<HitAudioData>();
        // The const view looks the action up without changing the sounds of the hit.
        sound = sounds ? std::as_const(sounds->currentActions)[request.action] : nullptr;
    }
    if (!sound) return;
    sound->modifiers = {SoundModifier::EFFECTS, SoundModifier::VELOCITY, SoundModifier::POSITION};
    node.audio->playFromSoundData(*sound);
    request.soundData = sound;
}

} // namespace game
