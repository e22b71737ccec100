/*
 * Connects buttons and a character to different ways of playing sound. Music runs through one
 * shared entity, "sceneSound", and music_ holds the current choice, from which the lights are set.
 * The alarm and the character's sound come from the Audio components of their own entities, which
 * loaded() prepares.
 */
#include "game/scenes/examples/audioExample/AudioExample.h"

#include "engine/components/Audio.h"
#include "engine/components/AudioRange.h"
#include "engine/components/AudioWrapper.h"
#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "engine/data/sound/SoundNames.h"
#include "game/group/AudioGroup.h"
#include "game/util/AudioUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/TimelineUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"

namespace game::examples {

void AudioExample::loaded() {
    ExampleScene::loaded();
    // Must come before the buttons, since each label takes its size when it is made.
    labelSize = 12;
    button("eventSoundButton", "Trigger Event Sound", &AudioExample::triggerEventSound);
    button("sadMusicButton", "Sad Music", &AudioExample::switchMusic, Music::Sad);
    button("happyMusicButton", "Happy Music", &AudioExample::switchMusic, Music::Happy);
    button("globalSoundButton", "Play Global Sound", &AudioExample::playGlobalSound);
    button("playAlarmButton", "Play Positional Alarm", &AudioExample::playAlarm);
    // No music is chosen yet, so this switches both lights off.
    showMusic();

    const Ref<AudioGroup> sounds = getGroup<AudioGroup>(AudioGroup::GROUP_ID);
    sounds->addAudioToEntity(character("npc"));
    character("npc")->get<Interaction>()->click.add(this, &AudioExample::playCharacterSound);
    sounds->addAudioToEntity(createSoundSource());
}

Ref<Entity> AudioExample::createSoundSource() {
    const Ref<Entity> source = EntityUtils::createSpatialEntity(this, art("soundSource"));
    // playAlarm() finds the entity by this id.
    source->add<Id>("soundSource");
    source->add<AudioRange>(1000, 0.01, 1, Ease::QuadIn);
    // The bubbling loops from the start, and the alarm later plays through the same Audio
    // component.
    source->add<Audio>()->play("ambient/bubbling.mp3", {.loop = true, .modifiers = SoundModifier::POSITION});
    TimelineUtils::convertClip(art("soundSource"), {.group = this, .entity = source});
    return source;
}

// Pressing the button of the current music turns it off, and pressing the other one changes over.
// With Sad playing, Sad leads to None and just fades, while Happy fades Sad and starts its own
// loop.
void AudioExample::switchMusic(Music music) {
    // The fade comes before the new loop starts, so that it catches only the old music.
    AudioUtils::getAudio(this, "sceneSound")->fadeAll(0, {.modifier = SoundModifier::MUSIC});
    music_ = music == music_ ? Music::None : music;
    // Reads music_, so it has to follow the assignment, and precede the return so that the lights
    // also go out for None.
    showMusic();
    if (music_ == Music::None) return;
    const char* file = music_ == Music::Sad ? "music/gq_video_romantic_loop.mp3" : "music/QuorventiaTheme.mp3";
    AudioUtils::play(this, file, {.loop = true}, "sceneSound");
}

void AudioExample::showMusic() {
    setLight("sadMusicLight", music_ == Music::Sad);
    setLight("happyMusicLight", music_ == Music::Happy);
}

void AudioExample::playAlarm() { thing("soundSource")->get<Audio>()->playCurrentAction("effects"); }

Story AudioExample::playCharacterSound() {
    const Ref<AudioWrapper> effect = character("npc")->get<Audio>()->playCurrentAction("effects");
    // There may be no sound to wait for, and then nothing is traced.
    if (!effect) co_return;
    await(effect->complete);
    trace("effect complete!");
}

} // namespace game::examples
