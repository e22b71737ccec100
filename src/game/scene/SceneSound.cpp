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

// The old component ends with its scene, and would end its sounds.
void SceneSound::exitScene() {
    if (!sound_) return;
    const Ref<Audio> old = std::exchange(sound_, make<Audio>());
    sound_->playing = std::exchange(old->playing, {});
    sound_->fading = std::exchange(old->fading, {});
}

void SceneSound::initScene(const Xml& sounds, Scene& scene) {
    scene.addSystem<AudioSystem>();
    const Ref<Audio> before = std::exchange(sound_, nullptr);
    if (const Ref<EventSounds> own = SoundParser::parse(sounds)[SCENE_SOUND]) {
        begin(own, before);
        Ref<Entity> entity = scene.getEntityById(SCENE_SOUND);
        if (!entity) {
            entity = AudioUtils::createSoundEntity(SCENE_SOUND);
            scene.addEntity(entity);
        }
        entity->ignoreGroupPause = true;
        entity->add<Audio>(sound_);
    }
    if (before && !before->playing.empty()) fadeOut(before, scene);
}

void SceneSound::begin(const Ref<EventSounds>& sounds, Audio* before) {
    sound_ = make<Audio>();
    sound_->allEventAudio = sounds;
    shellApi_->setupEventTrigger({sound_.get(), &Audio::eventTriggered});
    for (const char* action : {SoundType::MUSIC, SoundType::AMBIENT})
        if (!before || !goOn(*before, action)) sound_->playCurrentAction(action);
}

bool SceneSound::goOn(Audio& before, const std::string& action) {
    const SoundData* wanted = sound_->currentActions[action];
    if (!wanted || wanted->asset.size() != 1) return false; // one of several is drawn anew
    const std::string& url = wanted->asset.front();
    bool goesOn = false;
    for (const Ref<AudioWrapper>& playing : Audio::Sounds(before.playing)) {
        if (playing->url != url || playing->playbackComplete) continue;
        goesOn = true;
        std::erase(before.playing, playing);
        sound_->playing.push_back(playing);
        if (std::erase(before.fading, playing)) sound_->fading.push_back(playing);
    }
    if (goesOn) sound_->setVolume(wanted->baseVolume, SoundModifier::BASE, url);
    return goesOn;
}

void SceneSound::fadeOut(const Ref<Audio>& before, Scene& scene) const {
    const Ref<Entity> entity = AudioUtils::createSoundEntity(std::string("old_ ") + SCENE_SOUND);
    entity->add<Audio>(before);
    scene.addEntity(entity);
    before->fadeAll(0);
    before->remove = true;
}

} // namespace game
