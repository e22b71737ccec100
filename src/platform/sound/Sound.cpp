#include "platform/sound/Sound.h"

#include "platform/base/owned.h"
#include "platform/base/trace.h"
#include "platform/base/workers.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>
#include <bitset>
#include <cmath>
#include <cstring>
#include <fcntl.h>
#include <unistd.h>

namespace platform {

namespace {

constexpr int rate = 44100, bytesPerFrame = 4; // 16-bit stereo.
constexpr size_t maxChannels = 64;
constexpr int mixerChannels =
    2 * maxChannels; // The device lags, so finished sounds still occupy mixer channels briefly.
std::bitset<mixerChannels> taken;
double master = 1;

// Without a sound card, ALSA prints many lines of its own to stderr. The caller logs the failure in one.
bool openDevice() {
    const int log = ::dup(STDERR_FILENO), discard = ::open("/dev/null", O_WRONLY | O_CLOEXEC);
    if (log >= 0) ::dup2(discard, STDERR_FILENO);
    const bool opened = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
                        Mix_OpenAudioDevice(rate, AUDIO_S16SYS, 2, 1024, nullptr, SDL_AUDIO_ALLOW_SAMPLES_CHANGE) == 0;
    ::dup2(log, STDERR_FILENO);
    ::close(log);
    ::close(discard);
    return opened;
}

void openMixer() {
    static bool opened = false;
    if (std::exchange(opened, true)) return;
    Mix_Init(MIX_INIT_MP3 | MIX_INIT_OGG); // Loads the decoders up front, before the workers need them.
    if (!openDevice()) {
        trace("Sound :: no audio device, continuing silently : {}", SDL_GetError());
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
        openDevice();
    }
    Mix_AllocateChannels(mixerChannels);
}

int freeMixerChannel() {
    for (int channel = 0; channel < mixerChannels; ++channel)
        if (!taken[channel] && !Mix_Playing(channel)) return channel;
    return -1;
}

std::vector<Ref<SoundChannel>>& playing() { // Leaked on purpose, since static destructors may still use it.
    static auto* channels = new std::vector<Ref<SoundChannel>>;
    return *channels;
}

// NaN is treated as silence.
int toMixerLevel(double volume, int maximum) {
    return static_cast<int>(std::lround(volume > 0 ? std::min(volume, 1.0) * maximum : 0));
}

// A decoded minute takes 10 MB, and a header may claim a length that the data does not bear out. The length of a small
// MP3 is bounded by its size, and need not be determined.
bool isTooLong(const std::vector<uint8_t>& file) {
    constexpr size_t smallFile = 1 << 20;
    constexpr double maxSeconds = 600;
    const bool isMp3 = file.size() > 2 && (std::memcmp(file.data(), "ID3", 3) == 0 || file[0] == 0xFF);
    if (isMp3 && file.size() < smallFile) return false;
    SDL_RWops* bytes = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
    const Owned<Mix_Music, Mix_FreeMusic> music(bytes ? Mix_LoadMUS_RW(bytes, 1) : nullptr);
    return music && Mix_MusicDuration(music.get()) > maxSeconds;
}

} // namespace

void Sound::decode(std::vector<uint8_t> file, Callback<const Ref<Sound>&> done) {
    openMixer();
    auto callback = std::make_shared<Callback<const Ref<Sound>&>>(std::move(done)); // Game thread only.
    inBackground([file = std::move(file), callback = std::move(callback)]() mutable {
        SDL_RWops* bytes = isTooLong(file) ? nullptr : SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
        Samples samples(bytes ? Mix_LoadWAV_RW(bytes, 1) : nullptr, Mix_FreeChunk);
        SDL_TLSCleanup(); // Frees SDL's thread-local storage.
        post([callback = std::move(callback), samples] { (*callback)(samples ? make<Sound>(samples) : nullptr); });
    });
}

double Sound::seconds() const { return static_cast<double>(samples_->alen) / (rate * bytesPerFrame); }

Ref<SoundChannel> Sound::play(const PlayOptions& options) {
    if (playing().size() >= maxChannels) return nullptr;
    Samples samples = samples_;
    if (options.from > 0) {
        const auto skipped = static_cast<uint32_t>(std::min(options.from, seconds()) * rate) * bytesPerFrame;
        samples = Samples(Mix_QuickLoad_RAW(samples_->abuf + skipped, samples_->alen - skipped),
                          [whole = samples_](Mix_Chunk* rest) { Mix_FreeChunk(rest); });
    }
    return playing().emplace_back(make<SoundChannel>(std::move(samples), options));
}

double Sound::masterVolume() { return master; }

void Sound::setMasterVolume(double volume) {
    master = volume > 0 ? std::min(volume, 1.0) : 0;
    Mix_MasterVolume(toMixerLevel(master, MIX_MAX_VOLUME));
}

SoundChannel::SoundChannel(Sound::Samples samples, const PlayOptions& options)
    : samples_(std::move(samples)), mixerChannel_(freeMixerChannel()) {
    if (mixerChannel_ >= 0) taken.set(mixerChannel_);
    setVolume(options.volume);
    setPan(options.pan);
    const bool ends = options.loops != loopForever;
    if (mixerChannel_ >= 0) Mix_PlayChannel(mixerChannel_, samples_.get(), ends ? options.loops : -1);
    if (ends) {
        const double round = static_cast<double>(samples_->alen) / (rate * bytesPerFrame);
        end_ = after(round * (1.0 + std::max(0, options.loops)), {this, &SoundChannel::finish});
    }
}

void SoundChannel::setVolume(double volume) {
    volume_ = volume;
    if (mixerChannel_ >= 0) Mix_Volume(mixerChannel_, toMixerLevel(volume, MIX_MAX_VOLUME));
}

void SoundChannel::setPan(double pan) {
    pan_ = pan;
    if (mixerChannel_ >= 0) Mix_SetPanning(mixerChannel_, toMixerLevel(1 - pan, 255), toMixerLevel(1 + pan, 255));
}

void SoundChannel::stop() {
    const int channel = mixerChannel_;
    if (!release()) return;
    if (end_) end_->cancel();
    if (channel >= 0) Mix_HaltChannel(channel);
}

void SoundChannel::finish() {
    if (release()) finished.dispatch();
}

// Releases the channel and returns whether it was still playing. The device may still be draining its buffer.
bool SoundChannel::release() {
    if (mixerChannel_ >= 0) taken.reset(std::exchange(mixerChannel_, -1));
    return std::erase(playing(), Ref(this));
}

} // namespace platform
