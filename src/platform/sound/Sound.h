#pragma once
// Sounds, decoded whole into memory.
//
//     Sound::decode(file, {this, &SoundLoader::decoded});
//     Ref<SoundChannel> channel = sound->play({.volume = 0.5});
//     channel->finished.add(this, &Dialog::lineOver);
//
// Scenes wait for the end of a sound with the input locked. So the end is a matter of time, not of the device: it
// is reported after the sound's length, heard or not.

#include "platform/base/Loop.h"

#include <cstdint>
#include <memory>
#include <vector>

struct Mix_Chunk;

namespace platform {

class SoundChannel;

struct PlayOptions {
    double from = 0; // seconds; each round begins there
    int loops = 0;   // after the first round
    double volume = 1;
    double pan = 0; // −1 left, 1 right
};
constexpr int loopForever = 2147483647;

class Sound : public Object {
public:
    // MP3, OGG or WAV: the content decides. Works beside the game thread; answers none for what is no sound.
    static void decode(std::vector<uint8_t> file, Callback<const Ref<Sound>&> done);

    double seconds() const;
    Ref<SoundChannel> play(const PlayOptions& = {}); // none when all channels are busy

    static double masterVolume(); // over everything, 0 to 1
    static void setMasterVolume(double);

private:
    friend class SoundChannel;
    template <class T, class... A> friend auto make(A&&...);
    using Samples = std::shared_ptr<Mix_Chunk>;
    explicit Sound(Samples samples) : samples_(std::move(samples)) {}
    Samples samples_;
};

// A sound that plays. It plays on when nobody holds it.
class SoundChannel : public Object {
public:
    Signal<> finished; // once, at the end; not after a stop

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
    bool leave();

    Sound::Samples samples_;
    Ref<Timer> end_;
    double volume_ = 1, pan_ = 0;
    int place_; // among the device's channels; −1: not heard
};

} // namespace platform
