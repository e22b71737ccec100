#pragma once
// Sound playback. Each sound is decoded completely into memory.
//
//     Sound::decode(file, {this, &SoundLoader::decoded});
//     Ref<SoundChannel> channel = sound->play({.volume = 0.5});
//     channel->finished.add(this, &Dialog::lineOver);
//
// Scenes wait for a sound to end while input is locked. The end is therefore driven by a timer, not by the audio
// device: it is reported after the sound's duration, even without a device.

#include "platform/base/Loop.h"

#include <cstdint>
#include <memory>
#include <vector>

struct Mix_Chunk;

namespace platform {

class SoundChannel;

struct PlayOptions {
    double from = 0; // The offset in seconds at which each repetition starts.
    int loops = 0;   // The number of repetitions after the first play.
    double volume = 1;
    double pan = 0; // −1 is left, 1 is right.
};
constexpr int loopForever = 2147483647;

class Sound : public Object {
public:
    // Decodes MP3, OGG or WAV, detected by content, on a worker thread. The callback gets null on failure.
    static void decode(std::vector<uint8_t> file, Callback<const Ref<Sound>&> done);

    double seconds() const;
    Ref<SoundChannel> play(const PlayOptions& = {}); // Returns null if all channels are busy.

    static double masterVolume(); // Scales all sounds; from 0 to 1.
    static void setMasterVolume(double);

private:
    friend class SoundChannel;
    template <class T, class... A> friend auto make(A&&...);
    using Samples = std::shared_ptr<Mix_Chunk>;
    explicit Sound(Samples samples) : samples_(std::move(samples)) {}
    Samples samples_;
};

// A playing sound. It keeps playing without a reference to it.
class SoundChannel : public Object {
public:
    Signal<> finished; // Dispatched when playback ends, but not after stop().

    double volume() const { return volume_; }
    double pan() const { return pan_; }
    void setVolume(double);
    void setPan(double);
    void stop();

private:
    friend class Sound;
    template <class T, class... A> friend auto make(A&&...);
    SoundChannel(Sound::Samples, const PlayOptions&);
    void finish();
    bool release();

    Sound::Samples samples_;
    Ref<Timer> end_;
    double volume_ = 1, pan_ = 0;
    int mixerChannel_; // The mixer channel, or −1 if it is inaudible.
};

} // namespace platform
