/*
 * Answers a request to play from the cache or with a load, and both ways meet in start(), which
 * opens the channel and ties it to its wrapper. play() uses a cached sound at once; otherwise
 * `files` fetches it and arrived() starts it, then caches it if it is short. cache() uses the same
 * loader but plays nothing. The master volume is separate from this path and combines one stored
 * volume with two mute flags.
 */
#include "engine/managers/SoundManager.h"

#include "engine/ShellApi.h"
#include "engine/components/Audio.h"
#include "platform/base/trace.h"
#include "platform/data/ascii.h"
#include "platform/files/Content.h"

#include <algorithm>

namespace engine {

void SoundManager::construct() {
    if (!files) files = {this, &SoundManager::load};
    preheatUISounds();
}

void SoundManager::load(const std::string& path, bool fromServer, Callback<const Ref<Sound>&>& callback) {
    ShellApi::FileCallback loaded(
        this, [](const Content& file, Callback<const Ref<Sound>&>& callback) { callback(file.sound()); },
        std::move(callback));
    if (fromServer) shellApi->loadFileWithServerFallback(path, std::move(loaded));
    else shellApi->loadFile(path, std::move(loaded));
}

void SoundManager::destroy() {
    soundLoaded.removeAll();
    clearSoundCache();
    Manager::destroy();
}

void SoundManager::play(const std::string& url, const PlayOptions& options, AudioWrapper* wrapper, Audio* audio) {
    if (const Ref<Sound>* sound = sounds_.find(url)) return start(*sound, options, wrapper, audio);
    // A file may arrive late, and must not keep what has gone.
    Callback<const Ref<Sound>&> callback(this, &SoundManager::arrived, url, options, wrapper, Weak<Audio>(audio));
    // Without a url or a loader nothing can be fetched, but start() still runs with no sound so
    // that the wrapper completes.
    if (trimmed(url).empty() || !files) start(nullptr, options, wrapper, audio);
    else files(SOUND_PATH + url, false, callback);
}

void SoundManager::arrived(const Ref<Sound>& sound, const std::string& url, const PlayOptions& options,
                           AudioWrapper* wrapper, const Weak<Audio>& audio) {
    constexpr double shortSound = 10; // Seconds. A tune takes 14 MB, so it is forgotten when it stops.
    start(sound, options, wrapper, audio.get());
    // A missing sound also goes to addToCache(), which only logs it.
    if (!sound || sound->seconds() <= shortSound) addToCache(sound, url);
    if (sound) soundLoaded.dispatch(url);
}

void SoundManager::cache(const std::string& url, bool fromServer) {
    if (trimmed(url).empty() || sounds_.has(url) || !files) return;
    Callback<const Ref<Sound>&> callback(this, &SoundManager::addToCache, url);
    files(SOUND_PATH + url, fromServer, callback);
}

void SoundManager::addToCache(const Ref<Sound>& sound, const std::string& url) {
    if (sound) sounds_[url] = sound;
    else warning("no sound \"{}\"", url);
}

void SoundManager::start(Sound* sound, PlayOptions options, AudioWrapper* wrapper, Audio* audio) {
    if (wrapper) {
        // The wrapper may have been stopped during the load. It then gets no channel and is not
        // added to the playing sounds.
        if (wrapper->stopped) return;
        wrapper->applyVolume();
        options.volume = wrapper->volume();
        options.pan = wrapper->pan();
    }
    const Ref<SoundChannel> channel = sound ? sound->play(options) : nullptr;
    if (!wrapper) return;
    wrapper->channel = channel;
    wrapper->playbackComplete = false;
    // Without a channel the completion is deferred, so addToPlaying() below runs first.
    if (channel) channel->finished.add(wrapper, &AudioWrapper::handlePlaybackComplete);
    else later({wrapper, [](AudioWrapper* self) { self->handlePlaybackComplete(); }, wrapper});
    if (audio) audio->addToPlaying(wrapper);
}

void SoundManager::preheatUISounds() {
    for (const char* file : {STANDARD_BUTTON_CLICK_FILE, STANDARD_CLOSE_CANCEL_FILE})
        playLibrarySound(std::string(EFFECTS_PATH) + file, 0);
}

void SoundManager::setMixerVolume(double volume) {
    volume_ = std::clamp(volume, 0.0, 1.0);
    Sound::setMasterVolume(muted_[0] || muted_[1] ? 0 : volume_);
}

void SoundManager::muteMixer(bool mute, Mute reason) {
    muted_[static_cast<int>(reason)] = mute;
    // Setting the stored volume again recomputes the master volume: at 0.6 with both reasons set,
    // clearing one leaves 0 and clearing the other restores 0.6.
    setMixerVolume(volume_);
}

} // namespace engine
