/*
 * Ties a scene's parsed sound table to its entities. setupGroup fills the table and adds the audio
 * systems, after which the add methods look entities up by id and hand each its sounds and event
 * trigger.
 */
#include "game/group/AudioGroup.h"

#include "engine/ShellApi.h"
#include "engine/components/Audio.h"
#include "engine/components/Id.h"
#include "engine/data/sound/SoundParser.h"
#include "engine/systems/AudioSequenceSystem.h"
#include "engine/systems/PositionalAudioSystem.h"
#include "platform/base/trace.h"

namespace game {

void AudioGroup::setupGroup(Group* parent, const Xml& sounds) {
    if (sounds) audioData = SoundParser::parse(sounds);
    parent->addSystem<PositionalAudioSystem>();
    parent->addSystem<AudioSequenceSystem>();
    parent->addChildGroup(Ref<AudioGroup>(this));
}

void AudioGroup::addAudioToEntity(const Ref<Entity>& entity, std::string id) {
    if (id.empty() && entity->has<Id>()) id = entity->get<Id>()->id;
    // Added before the checks, so the entity has an Audio component even when no sounds are found.
    auto* audio = entity->getOrAdd<Audio>();
    if (id.empty()) return;
    if (!audioData) return trace("SoundGroup :: Error : Sound data has not been created.  Call 'create(xml)' first.");
    const Ref<EventSounds>* sounds = audioData->find(id);
    if (!sounds) return;
    audio->allEventAudio = *sounds;
    shellApi->setupEventTrigger({audio, &Audio::eventTriggered});
}

void AudioGroup::addAudioToAllEntities() {
    if (!audioData) return;
    // Loops over a copy, which stays valid if the table changes meanwhile.
    for (const auto& [id, sounds] : SoundTable(*audioData))
        if (const Ref<Entity> entity = parent()->getEntityById(id)) addAudioToEntity(entity, id);
}

} // namespace game
