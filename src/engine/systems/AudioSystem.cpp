/*
 * Works through the request lists that an Audio component collects: in one update it starts what
 * is in `toPlay`, merges `toFade` into the running fades, stops what is in `toStop`, advances the
 * fades and drops finished sounds. SoundManager does the loading and playing, and hands a started
 * sound back through the Audio. The category volumes come from the player's profile and reach the
 * components when they change or when new sounds are about to start.
 */
#include "engine/systems/AudioSystem.h"

#include "engine/data/sound/SoundNames.h"
#include "engine/managers/GroupManager.h"
#include "engine/managers/SoundManager.h"
#include "game/data/profile/ProfileData.h"

#include <algorithm>
#include <cmath>

namespace engine {

using game::ProfileData;

AudioSystem::AudioSystem() : ListIteratingSystem(SystemPriorities::updateSound) {}

void AudioSystem::addToEngine(Engine& engine) {
    // Without a current profile, a new ProfileData supplies its default volumes.
    const Ref<ProfileData> known = shellApi->currentProfile(), player = known ? known : make<ProfileData>();
    volumes_ = {{SoundType::AMBIENT, player->ambientVolume},
                {SoundType::MUSIC, player->musicVolume},
                {SoundType::EFFECTS, player->effectsVolume}};
    ListIteratingSystem::addToEngine(engine);
}

double AudioSystem::getVolume(const std::string& category) const {
    const double* volume = volumes_.find(category);
    // An unknown category stays NaN even while muted; only known ones report 0.
    return !volume ? notGiven : muted_ ? 0 : *volume;
}

void AudioSystem::setVolume(double volume, const std::string& category) {
    volumes_[category] = volume;
    changed_ = true;
}

void AudioSystem::muteSounds() { muted_ = changed_ = true; }

void AudioSystem::unMuteSounds() {
    muted_ = false;
    changed_ = true;
}

void AudioSystem::update(double time) {
    ListIteratingSystem::update(time);
    // The flag is cleared after the nodes have run, so one change reaches all of them.
    changed_ = false;
}

void AudioSystem::updateNode(AudioNode& node, double) {
    Audio& audio = *node.audio;
    // This precedes start(), because SoundManager reads a wrapper's volume when it opens the
    // channel.
    if (changed_ || !audio.toPlay.empty()) applyVolumes(audio);
    if (!audio.toPlay.empty()) start(audio);
    // A sound listed twice would fade at double speed, so one that is already fading is not added
    // again.
    for (auto& sound : std::exchange(audio.toFade, {}))
        if (std::find(audio.fading.begin(), audio.fading.end(), sound) == audio.fading.end())
            audio.fading.push_back(sound);
    stop(audio);
    if (!audio.fading.empty() && fade(audio) && audio.remove)
        return shellApi->getManager<GroupManager>()->removeEntity(node.entity);
    dropFinished(audio);
}

void AudioSystem::applyVolumes(Audio& audio) const {
    for (auto& [category, volume] : volumes_) audio.setVolume(muted_ ? 0 : volume, category);
}

void AudioSystem::start(Audio& audio) const {
    const Ref<SoundManager> manager = shellApi->getManager<SoundManager>();
    // The newest request starts first.
    for (auto queued = std::exchange(audio.toPlay, {}); !queued.empty(); queued.pop_back()) {
        AudioWrapper* sound = queued.back();
        // The sound is listed before play(), because a cached one starts within that call.
        audio.loading.push_back(sound);
        manager->play(sound->url, {.loops = sound->loop ? loopForever : 0}, sound, &audio);
    }
}

void AudioSystem::stop(Audio& audio) const {
    for (auto& sound : std::exchange(audio.toStop, {})) audio.stopNow(sound);
}

// Advances each fade by one step. Returns whether a sound has faded out.
bool AudioSystem::fade(Audio& audio) const {
    constexpr double rounding = 1e-9;
    bool silent = false;
    for (auto& sound : Audio::Sounds(audio.fading)) {           // Copied, because silent sounds leave the list.
        if (std::ranges::count(audio.loading, sound)) continue; // Its fade starts when it does.
        double& volume = sound->volumeModifiers[SoundModifier::FADE];
        const double way = sound->fadeTarget - volume;
        // With a step of 0.1, a fade from 0.25 to 0 goes through 0.15 and 0.05 and then lands on 0
        // exactly. The tolerance avoids an extra step for a rounding remainder, and the negated
        // comparison makes a NaN distance count as arrival.
        const bool arrives = !(std::abs(way) > sound->fadeStep + rounding);
        volume = arrives ? sound->fadeTarget : volume + std::copysign(sound->fadeStep, way);
        sound->applyVolume();
        if (!arrives) continue;
        std::erase(audio.fading, sound);
        if (sound->fadeTarget != 0) continue;
        audio.stop(sound->url);
        // This empties `toStop` now, before updateNode() may remove the entity.
        stop(audio);
        silent = true;
    }
    return silent;
}

void AudioSystem::dropFinished(Audio& audio) const {
    // Counting down keeps the remaining indexes valid when stopNow() shortens the list.
    for (size_t i = audio.playing.size(); i-- > 0;) {
        const Ref<AudioWrapper> sound = audio.playing[i];
        if (sound->playbackComplete) audio.stopNow(sound);
    }
}

} // namespace engine
