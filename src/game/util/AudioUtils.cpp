/*
 * Plays and stops sounds through the Audio component of an entity. Group sounds go through an
 * entity found by its id and created on first use; sounds with a position go through the entity
 * they belong to, whose AudioRange sets how far they carry.
 */
#include "game/util/AudioUtils.h"

#include "engine/components/AudioRange.h"
#include "engine/components/Id.h"
#include "engine/components/Sleep.h"
#include "engine/data/sound/SoundNames.h"
#include "engine/group/OwningGroup.h"
#include "engine/systems/PositionalAudioSystem.h"

namespace game::AudioUtils {

Ref<AudioWrapper> play(Group* group, const Texts& sound, const SoundOptions& options, const std::string& entityId) {
    return getAudio(group, entityId)->play(sound, options);
}

void stop(Group* group, const std::string& sound, const std::string& entityId) {
    // This too creates the sound entity if the group has none yet.
    getAudio(group, entityId)->stop(sound);
}

Ref<Audio> getAudio(Group* group, const std::string& entityId) {
    Ref<Entity> entity = group->getEntityById(entityId);
    if (!entity) {
        entity = createSoundEntity(entityId);
        group->addEntity(entity);
    }
    // An Audio is added only to an entity created here, so another entity that is named by its id
    // must bring its own.
    return entity->get<Audio>();
}

Ref<Entity> createSoundEntity(const std::string& id, bool ignoreGroupPause) {
    Ref<Entity> entity = make<Entity>();
    entity->add<Id>(id);
    entity->add<Sleep>(false, true);
    entity->add<Audio>();
    entity->ignoreGroupPause = ignoreGroupPause;
    return entity;
}

Ref<AudioWrapper> playSoundFromEntity(const Ref<Entity>& entity, const Texts& sound, const PositionalOptions& how) {
    // The first call fixes the range; later calls with other options leave it as it is.
    if (!entity->has<AudioRange>()) entity->add<AudioRange>(how.radius, how.minVolume, how.maxVolume, how.easing);
    runFor<PositionalAudioSystem>(entity);
    return entity->getOrAdd<Audio>()->play(sound, {.loop = how.loop, .modifiers = SoundModifier::POSITION});
}

} // namespace game::AudioUtils
