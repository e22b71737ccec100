/*
 * Decodes sound files, plays them and counts the reports of their end, with a clock that moves
 * only when a test steps it. Decoding answers later through a callback, so Room waits for the
 * listener to collect the result. Ends of sounds are then brought about by pass(), which moves the
 * clock and runs what has come due. The last test instead listens to the real mixer output.
 */
#include "platform/sound/Sound.h"

#include "platform/base/Clock.h"
#include "platform/sound/tone.h"
#include "support/wait.h"

#include <SDL_mixer.h>
#include <doctest/doctest.h>

#include <atomic>
#include <cmath>
#include <fstream>
#include <iterator>

using namespace platform;

namespace {

struct Listener : Object {
    std::vector<Ref<Sound>> sounds;
    int ended = 0;
    void decoded(const Ref<Sound>& sound) { sounds.push_back(sound); }
    void over() { ++ended; }
};

using File = std::vector<uint8_t>;

File read(const char* path) {
    std::ifstream in(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

struct Room { // where time stands still unless a test moves it
    Turn turn;
    // This reference keeps the listener alive; the plain pointer below is what the callbacks are
    // given.
    Ref<Listener> held = make<Listener>();
    Listener* listener = held;
    Room() { Clock::hold(); }
    ~Room() { Clock::release(); }

    // Returns a null reference if the file can't be decoded. The count must be unchanged right
    // after the call, as the callback may not come before decode() has returned.
    Ref<Sound> decode(File file) {
        const size_t before = listener->sounds.size();
        Sound::decode(std::move(file), {listener, &Listener::decoded});
        CHECK(listener->sounds.size() == before);
        await(before + 1);
        return listener->sounds.back();
    }
    void await(size_t sounds) {
        REQUIRE(waitUntil([&] { return listener->sounds.size() == sounds; }));
    }
    void pass(double seconds) {
        Clock::step(std::llround(seconds * 1000));
        Loop::runDue();
    }
};

} // namespace

TEST_CASE_FIXTURE(Room, "the audio format is detected from the content") {
    const File mp3 = read("tests/platform/sound/tone.mp3");
    CHECK(decode(mp3)->seconds() == doctest::Approx(0.55).epsilon(0.1));
    CHECK(decode(tone(0.25))->seconds() == 0.25);
    CHECK(!decode({}));
    CHECK(!decode(File(5000, 'x')));
    File slow = tone(0.25);
    // Bytes 24 to 27 of the header hold the sample rate, lowest byte first. With a rate of 1, the
    // 11025 samples would take about three hours.
    slow[24] = 1, slow[25] = slow[26] = 0; // One sample a second, so that it would last for hours.
    CHECK(!decode(slow));

    listener->sounds.clear();
    for (int i = 0; i < 50; ++i) Sound::decode(mp3, {listener, &Listener::decoded});
    await(50);
    for (auto& sound : listener->sounds) CHECK(sound->seconds() == listener->sounds[0]->seconds());
}

TEST_CASE_FIXTURE(Room, "the end of a sound is reported once, even without a device or a reference") {
    const struct {
        PlayOptions options;
        // The time until the end: from 0.25 with two loops, the rest of the first round takes 0.25
        // and a full second round 0.5. A start beyond the end takes no time, yet is still reported
        // through the loop and not within play().
        double seconds;
    } cases[] = {{{}, 0.5}, {{.volume = 0}, 0.5}, {{.from = 0.25, .loops = 2}, 0.75}, {{.from = 9}, 0}};
    for (auto& [options, seconds] : cases) {
        CAPTURE(seconds);
        listener->ended = 0;
        // Neither the sound nor the channel is kept, so the report must not depend on a reference
        // held here.
        decode(tone(0.5))->play(options)->finished.add(listener, &Listener::over);
        listener->sounds.clear();
        if (seconds) pass(seconds - 0.01);
        CHECK(listener->ended == 0);
        pass(0.01);
        pass(5);
        CHECK(listener->ended == 1);
    }
}

TEST_CASE_FIXTURE(Room, "a stopped sound reports no end, and an endless one has none") {
    auto sound = decode(tone(0.5));
    auto stopped = sound->play();
    auto endless = sound->play({.loops = loopForever});
    for (auto& channel : {stopped, endless}) channel->finished.add(listener, &Listener::over);
    stopped->stop();
    pass(100);
    endless->stop();
    endless->stop();
    pass(100);
    CHECK(listener->ended == 0);
}

TEST_CASE_FIXTURE(Room, "at least 32 sounds play at once; one too many is refused until another is over") {
    auto sound = decode(tone(0.5));
    int started = 0;
    while (started < 1000 && sound->play()) ++started;
    CHECK(started >= 32);
    CHECK(started < 1000);
    // All of them started at the same held time, so this ends them together.
    pass(0.5);
    auto next = sound->play();
    REQUIRE(next);
    next->stop();
}

TEST_CASE_FIXTURE(Room, "volume, pan and the master volume reach the loudspeakers") {
    // Static, because the mixer takes a plain function pointer and the lambda can't capture;
    // atomic, because the mixer calls it on its audio thread.
    static std::atomic<int> loudest[2], rounds; // left and right, as the device gets them
    Mix_HaltChannel(-1);                        // what others have left
    auto channel = decode(tone(5))->play({.volume = 0.5, .pan = 1});
    const auto listen = [] {
        rounds = loudest[0] = loudest[1] = 0;
        Mix_SetPostMix(
            [](void*, Uint8* stream, int length) {
                auto* samples = reinterpret_cast<int16_t*>(stream);
                if (rounds++ > 0) // the first one may be half old
                    for (int i = 0; i < length / 2; ++i)
                        loudest[i % 2] = std::max<int>(loudest[i % 2], std::abs(samples[i]));
            },
            nullptr);
        CHECK(waitUntil([] { return rounds >= 4; }));
        Mix_SetPostMix(nullptr, nullptr);
    };
    listen();
    CHECK(loudest[0] == 0);
    // The tone peaks at 16000, halved by the volume, and full pan leaves the left side silent.
    // Below, 16000 * 0.25 gives 4000 on the left, and the pan of -0.5 halves that on the right.
    CHECK(loudest[1] == doctest::Approx(8000).epsilon(0.02));
    channel->setPan(-0.5);
    channel->setVolume(1);
    Sound::setMasterVolume(0.25);
    listen();
    CHECK(loudest[0] == doctest::Approx(4000).epsilon(0.02));
    CHECK(loudest[1] == doctest::Approx(2000).epsilon(0.02));
    // The master volume outlives this test, so it is put back for the others.
    Sound::setMasterVolume(1);
    channel->stop();
}
