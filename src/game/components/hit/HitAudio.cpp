/*
 * Keeps a hit's current sound for each action in step with events: follow() subscribes, then
 * eventTriggered() copies the matching event's sounds over.
 */
#include "game/components/hit/HitAudio.h"

#include "engine/ShellApi.h"

namespace game {

void HitAudioData::follow(const Ref<EventSounds>& sounds, ShellApi* shellApi) {
    if (!sounds) return;
    allEventAudio = sounds;
    if (shellApi) shellApi->setupEventTrigger({this, &HitAudioData::eventTriggered});
}

void HitAudioData::eventTriggered(const std::string& event, bool makeCurrent, bool, const std::string& removedEvent) {
    const ActionSounds* sounds = allEventAudio && makeCurrent ? allEventAudio->find(event) : nullptr;
    if (!sounds) return;
    for (const auto& [action, sound] : *sounds) {
        const Ref<SoundData>& current = std::as_const(currentActions)[action];
        // With a removedEvent, an action changes only if its current sound belongs to that event.
        if (removedEvent.empty() || (current && current->event == removedEvent)) currentActions[action] = sound;
    }
}

} // namespace game
