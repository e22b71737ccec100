#pragma once
#include "engine/data/sound/SoundData.h"
#include "game/gameNamespace.h"
#include "vessa/Component.h"
#include "vessa/Entity.h"

namespace engine {
class ShellApi;
}

namespace game {

// A collider's request for the sound that the hit it touches has for an action. A request made in the air stays
// pending until the next contact.
//
//     player->get<HitAudio>()->request(SoundAction::STEP);
class HitAudio : public Component {
public:
    bool active = false;
    std::string action;
    Ref<SoundData> soundData; // The sound played last, or the one handed over with the request.
    Weak<Entity> hitEntity;   // The hit that `soundData` came from.

    void request(std::string_view soundAction) {
        active = true;
        action = soundAction;
    }
};

// The sounds of a hit, one per action. Island events switch them.
class HitAudioData : public Component {
public:
    Ref<EventSounds> allEventAudio;
    ActionSounds currentActions;

    // Takes over sounds that follow the island's events. Without a shell none of them becomes current.
    void follow(const Ref<EventSounds>& sounds, ShellApi* shellApi);
    void eventTriggered(const std::string& event, bool makeCurrent = true, bool init = false,
                        const std::string& removedEvent = "");
};

} // namespace game
