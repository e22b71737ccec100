#pragma once
// Sounds of a group and of its entities.
//
//     AudioUtils::play(this, "effects/ui_button_click.mp3");

#include "engine/components/Audio.h"
#include "engine/group/Group.h"
#include "game/gameNamespace.h"
#include "platform/tween/Ease.h"

namespace game::AudioUtils {

constexpr const char* GLOBAL_SOUND = "globalSound"; // The id of a group's sound entity, which is created on first use.

Ref<AudioWrapper> play(Group*, const Texts& sound, const SoundOptions& = {},
                       const std::string& entityId = GLOBAL_SOUND);
// Stops every sound whose path contains `sound`; an empty string stops all.
void stop(Group*, const std::string& sound = "", const std::string& entityId = GLOBAL_SOUND);
Ref<Audio> getAudio(Group*, const std::string& entityId = GLOBAL_SOUND);
Ref<Entity> createSoundEntity(const std::string& id = GLOBAL_SOUND, bool ignoreGroupPause = true);

// Options for a sound that gets louder as its entity, which needs a Spatial, nears the centre of the view.
struct PositionalOptions {
    double radius = 500, minVolume = 0, maxVolume = 1; // Ignored if the entity already has an AudioRange.
    Ease easing = Ease::Linear;
    bool loop = false;
};
Ref<AudioWrapper> playSoundFromEntity(const Ref<Entity>&, const Texts& sound, const PositionalOptions& = {});

} // namespace game::AudioUtils
