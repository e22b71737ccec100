#pragma once
// Sounds of a group and of its entities.
//
//     AudioUtils::play(this, "effects/ui_button_click.mp3");

#include "engine/components/Audio.h"
#include "engine/group/Group.h"
#include "game/gameNamespace.h"
#include "platform/tween/Ease.h"

namespace game::AudioUtils {

constexpr const char* GLOBAL_SOUND = "globalSound"; // the id of a group's sound entity, made on first use

Ref<AudioWrapper> play(Group*, const Texts& sound, const SoundOptions& = {},
                       const std::string& entityId = GLOBAL_SOUND);
// Every sound whose path contains the text; all without one.
void stop(Group*, const std::string& sound = "", const std::string& entityId = GLOBAL_SOUND);
Ref<Audio> getAudio(Group*, const std::string& entityId = GLOBAL_SOUND);
Ref<Entity> createSoundEntity(const std::string& id = GLOBAL_SOUND, bool ignoreGroupPause = true);

// Louder the nearer the entity, which must have a place, is to the centre of the view.
struct Nearness {
    double radius = 500, minVolume = 0, maxVolume = 1; // an AudioRange that is there already stays
    Ease easing = Ease::Linear;
    bool loop = false;
};
Ref<AudioWrapper> playSoundFromEntity(const Ref<Entity>&, const Texts& sound, const Nearness& = {});

} // namespace game::AudioUtils
