/*
 * Hands the running soundtrack from one scene to the next. exitScene() has to run before the old
 * scene is destroyed, and leaves the sounds in a sound_ that belongs to no entity. initScene()
 * then starts the new scene's sounds through begin(), where carryOver() claims the tracks that
 * both scenes share, and gives the rest to fadeOut().
 */
#include "game/scene/SceneSound.h"

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/data/sound/SoundNames.h"
#include "engine/data/sound/SoundParser.h"
#include "engine/systems/AudioSystem.h"
#include "game/scene/Scene.h"
#include "game/util/AudioUtils.h"

#include <algorithm>

namespace game {

static constexpr auto SCENE_SOUND = SoundParser::SCENE_SOUND;

// Moves the sounds to a new component, since the old one stops its sounds when the scene is destroyed.
void SceneSound::exitScene() {
    if (!sound_) return;
    const Ref<Audio> old = std::exchange(sound_, make<Audio>());
    sound_->playing = std::exchange(old->playing, {});
    sound_->fading = std::exchange(old->fading, {});
}

void SceneSound::initScene(const Xml& sounds, Scene& scene) {
    scene.addSystem<AudioSystem>();
    // If the new scene has no sounds of its own, sound_ stays null and all that was playing fades
    // out.
    const Ref<Audio> previous = std::exchange(sound_, nullptr);
    if (const Ref<EventSounds> own = SoundParser::parse(sounds)[SCENE_SOUND]) {
        begin(own, previous);
        Ref<Entity> entity = scene.getEntityById(SCENE_SOUND);
        if (!entity) {
            entity = AudioUtils::createSoundEntity(SCENE_SOUND);
            scene.addEntity(entity);
        }
        entity->ignoreGroupPause = true;
        entity->add<Audio>(sound_);
    }
    // Comes last, since carryOver() has by now removed from `previous` what plays on.
    if (previous && !previous->playing.empty()) fadeOut(previous, scene);
}

void SceneSound::begin(const Ref<EventSounds>& sounds, Audio* previous) {
    sound_ = make<Audio>();
    sound_->allEventAudio = sounds;
    shellApi_->setupEventTrigger({sound_.get(), &Audio::eventTriggered});
    // An action is started only if no running track could be taken over for it, so a shared track
    // is not doubled. Without a previous scene both start.
    for (const char* action : {SoundType::MUSIC, SoundType::AMBIENT})
        if (!previous || !carryOver(*previous, action)) sound_->playCurrentAction(action);
}

bool SceneSound::carryOver(Audio& previous, const std::string& action) {
    const SoundData* wanted = sound_->currentActions[action];
    if (!wanted || wanted->asset.size() != 1) return false; // A random choice is made afresh.
    const std::string& url = wanted->asset.front();
    bool continues = false;
    // Loops over a copy, because the body erases from previous.playing.
    for (const Ref<AudioWrapper>& playing : Audio::Sounds(previous.playing)) {
        if (playing->url != url || playing->playbackComplete) continue;
        // A track on its way to volume 0 is left behind, but one that fades to 0.5 is kept, and
        // its fade moves along with it below.
        const bool leaving = playing->fadeTarget == 0 && std::ranges::count(previous.fading, playing) > 0;
        if (leaving) continue; // It would end in silence.
        continues = true;
        std::erase(previous.playing, playing);
        sound_->playing.push_back(playing);
        if (std::erase(previous.fading, playing)) sound_->fading.push_back(playing);
    }
    // The new scene may want the same track at another volume.
    if (continues) sound_->setVolume(wanted->baseVolume, SoundModifier::BASE, url);
    return continues;
}

void SceneSound::fadeOut(const Ref<Audio>& previous, Scene& scene) const {
    // The id differs from SCENE_SOUND, so a lookup of the scene's own sound entity does not find
    // this one.
    const Ref<Entity> entity = AudioUtils::createSoundEntity(std::string("old_ ") + SCENE_SOUND);
    entity->add<Audio>(previous);
    scene.addEntity(entity);
    previous->fadeAll(0);
    previous->remove = true;
}

} // namespace game
