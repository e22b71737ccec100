#include "platform/sound/Sound.h"

#include "platform/base/trace.h"
#include "platform/base/workers.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>
#include <bitset>
#include <cmath>

namespace platform {

namespace {

constexpr int rate = 44100, bytesPerFrame = 4; // 16 bits, left and right
constexpr size_t mostChannels = 64;
constexpr int places = 2 * mostChannels; // the device runs a little behind: some still play what is over already
std::bitset<places> taken;
double master = 1;

bool openDevice() {
    return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
           Mix_OpenAudioDevice(rate, AUDIO_S16SYS, 2, 1024, nullptr, SDL_AUDIO_ALLOW_SAMPLES_CHANGE) == 0;
}

void openMixer() {
    static bool opened = false;
    if (std::exchange(opened, true)) return;
    Mix_Init(MIX_INIT_MP3 | MIX_INIT_OGG); // before opening: then the workers find the decoders ready
    if (!openDevice()) {
        trace("Sound :: no device, playing unheard : {}", SDL_GetError());
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
        openDevice();
    }
    Mix_AllocateChannels(places);
}

int freePlace() {
    for (int place = 0; place < places; ++place)
        if (!taken[place] && !Mix_Playing(place)) return place;
    return -1;
}

std::vector<Ref<SoundChannel>>& playing() { // needed until the last static has gone
    static auto* channels = new std::vector<Ref<SoundChannel>>;
    return *channels;
}

// Not-a-number is silence.
int loudness(double volume, int most) {
    return static_cast<int>(std::lround(volume > 0 ? std::min(volume, 1.0) * most : 0));
}

} // namespace

void Sound::decode(std::vector<uint8_t> file, Callback<const Ref<Sound>&> done) {
    openMixer();
    auto answer = std::make_shared<Callback<const Ref<Sound>&>>(std::move(done)); // touched by the game thread alone
    inBackground([file = std::move(file), answer = std::move(answer)]() mutable {
        SDL_RWops* bytes = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
        Samples samples(bytes ? Mix_LoadWAV_RW(bytes, 1) : nullptr, Mix_FreeChunk);
        SDL_TLSCleanup(); // the library's notes on this thread
        post([answer = std::move(answer), samples] { (*answer)(samples ? make<Sound>(samples) : nullptr); });
    });
}

double Sound::seconds() const { return static_cast<double>(samples_->alen) / (rate * bytesPerFrame); }

Ref<SoundChannel> Sound::play(const PlayOptions& options) {
    if (playing().size() >= mostChannels) return nullptr;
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
    Mix_MasterVolume(loudness(master, MIX_MAX_VOLUME));
}

SoundChannel::SoundChannel(Sound::Samples samples, const PlayOptions& options)
    : samples_(std::move(samples)), place_(freePlace()) {
    if (place_ >= 0) taken.set(place_);
    setVolume(options.volume);
    setPan(options.pan);
    const bool ends = options.loops != loopForever;
    if (place_ >= 0) Mix_PlayChannel(place_, samples_.get(), ends ? options.loops : -1);
    if (ends) {
        const double round = static_cast<double>(samples_->alen) / (rate * bytesPerFrame);
        end_ = after(round * (1.0 + std::max(0, options.loops)), {this, &SoundChannel::finish});
    }
}

void SoundChannel::setVolume(double volume) {
    volume_ = volume;
    if (place_ >= 0) Mix_Volume(place_, loudness(volume, MIX_MAX_VOLUME));
}

void SoundChannel::setPan(double pan) {
    pan_ = pan;
    if (place_ >= 0) Mix_SetPanning(place_, loudness(1 - pan, 255), loudness(1 + pan, 255));
}

void SoundChannel::stop() {
    const int place = place_;
    if (!leave()) return;
    if (end_) end_->cancel();
    if (place >= 0) Mix_HaltChannel(place);
}

void SoundChannel::finish() {
    if (leave()) finished.dispatch();
}

// Whether it played until now. Its last moment may still be on its way to the loudspeaker.
bool SoundChannel::leave() {
    if (place_ >= 0) taken.reset(std::exchange(place_, -1));
    return std::erase(playing(), Ref(this));
}

} // namespace platform
