/*
 * Drives an AudioSystem through the shell, group and entity that Desk builds, and checks volumes,
 * ends, stops, fades, events, sequences and position. Sounds asked of Audio wait in toPlay until
 * an update() takes them up, their files come from SoundFiles on arrive(), and time moves only
 * through hear(). The cases therefore spell out the order of play, update, arrive and hear, since
 * much of what they check lies between those steps.
 */
#include "engine/systems/AudioSystem.h"

#include "engine/data/sound/SoundNames.h"
#include "engine/managers/GroupManager.h"
#include "engine/managers/SoundFiles.h"
#include "engine/managers/SoundManager.h"
#include "engine/systems/AudioSequenceSystem.h"
#include "engine/systems/PositionalAudioSystem.h"
#include "platform/base/Clock.h"
#include "vessa/Engine.h"

#include <doctest/doctest.h>

using namespace engine;

namespace {

struct Listener : Object {
    int completed = 0;
    void complete() { ++completed; }
};

struct Desk { // an entity that can be heard
    // Declared first, so it is built before the other members and outlives them.
    Turn turn;
    Ref<SoundFiles> files = make<SoundFiles>();
    Ref<Listener> held = make<Listener>();
    Listener* listener = held;
    Ref<ShellApi> shell = make<ShellApi>();
    Ref<SoundManager> manager = make<SoundManager>();
    Ref<Engine> engine = make<Engine>();
    Ref<Group> group = make<Group>();
    Ref<AudioSystem> system = make<AudioSystem>();
    Ref<Entity> entity = make<Entity>("bell");
    // Belongs to the entity; a case that removes the entity takes a Ref of its own to look at the
    // component afterwards.
    Audio* audio = entity->add<Audio>();

    Desk() {
        Clock::hold();
        manager->files = {files.get(), &SoundFiles::load};
        shell->addManager(manager);
        shell->addManager(make<GroupManager>(engine))->add(group);
        group->addEntity(entity);
        group->addSystem(system);
        // Differs from the 0.5 that effects have and the 1 of speech, so a volume below shows
        // which category was applied.
        system->setVolume(0.25, SoundType::MUSIC);
    }
    ~Desk() {
        group->remove();
        for (auto& known : shell->managers()) known->destroy();
        Clock::release();
    }
    // Frames do not move the held clock: 60 of them take a fade to its end, while a sound of half
    // a second goes on playing.
    void update(int frames = 1) {
        for (; frames; --frames) engine->update(1. / 60);
    }
    void hear(double seconds) { // lets time pass
        // The clock goes first, then whatever has fallen due, and the frame last, so that the
        // systems see what the passed time has brought.
        Clock::step(std::llround(seconds * 1000));
        Loop::runDue();
        update();
    }
    // Plays with the file already there.
    Ref<AudioWrapper> start(const char* url, const SoundOptions& options = {}) {
        // cache() makes the request and arrive() answers it, so the single update() after play()
        // is enough to give the sound its channel.
        manager->cache(url);
        files->arrive();
        auto sound = audio->play(url, options);
        update();
        return sound;
    }
    static Ref<SoundData> data(const char* url, const char* type) {
        auto data = make<SoundData>(url);
        data->type = type;
        data->event = "default";
        return data;
    }
};

} // namespace

TEST_CASE_FIXTURE(Desk, "a sound's volume is the product of its factors, its category's among them") {
    const struct {
        const char* url;
        SoundOptions options;
        double volume;
    } cases[] = {
        {"effects/click.mp3", {.baseVolume = 0.5}, 0.25},  {"music/market.mp3", {}, 0.25},
        {"speech/en/hello.mp3", {.baseVolume = 0.5}, 0.5}, {"speech/en/music_box.mp3", {}, 0.25},
        {"music/drum.mp3", {.modifiers = "effects"}, 0.5}, {"effects/click.mp3", {.overrideVolume = 0.3}, 0.3},
    };
    // The first volume is 0.5 * 0.5 for effects. music_box counts as music although it lies under
    // speech, the modifiers of music/drum.mp3 take the place of its category, and overrideVolume
    // leaves the effects factor out.
    for (auto& [url, options, volume] : cases) {
        CAPTURE(url);
        const auto sound = start(url, options);
        REQUIRE(sound->channel);
        CHECK(sound->channel->volume() == volume);
    }
    const auto near = start("effects/fire.mp3", {.modifiers = {"position", "effects"}});
    audio->setPosition(0.5, -1);
    CHECK(near->channel->volume() == 0.25);
    CHECK(near->channel->pan() == -1);

    const auto music = start("music/market.mp3");
    system->setVolume(0.8, SoundType::MUSIC);
    update();
    CHECK(music->channel->volume() == 0.8);
    system->muteSounds();
    update();
    CHECK(music->channel->volume() == 0);
    system->unMuteSounds();
    update();
    CHECK(music->channel->volume() == 0.8);
}

TEST_CASE_FIXTURE(Desk, "the end of a sound is reported once, also when it can't be played") {
    for (const char* url : {"effects/click.mp3", "effects/missing.mp3", " "}) {
        CAPTURE(url);
        listener->completed = 0;
        audio->play(url)->complete.add(listener, &Listener::complete);
        // A sound counts as playing from the moment it is asked for, before any update() and
        // without a file.
        CHECK(audio->isPlaying(url));
        update();
        files->arrive();
        CHECK(listener->completed == 0);
        // The files last 0.5 seconds, so the first step reaches the end; the second would reveal a
        // repeated report.
        hear(0.5);
        hear(0.5);
        CHECK(listener->completed == 1);
        CHECK(!audio->isPlaying(url));
    }
}

TEST_CASE_FIXTURE(Desk, "a stop reaches what plays or loads, not what was asked for in the same frame") {
    auto steps = start("effects/steps.mp3", {.loop = true});
    auto music = start("music/market.mp3");
    auto late = audio->play("effects/late.mp3");
    update();
    auto next = audio->play("effects/steps.mp3");
    for (auto& sound : {steps, late}) sound->complete.add(listener, &Listener::complete);
    // Here steps is playing, late waits for its file and next is only queued. The text is matched
    // against the url, so music is spared; next survives because no update() came between its
    // play() and the stop. Stopped sounds do not report complete.
    audio->stop("effects/");
    update();
    files->arrive();
    CHECK(audio->playing == Audio::Sounds{music, next});
    CHECK(!late->channel);
    hear(1);
    CHECK(listener->completed == 0);
    CHECK(audio->playing.empty());
}

TEST_CASE_FIXTURE(Desk, "a sound fades in 60 frames, and takes its entity with it when that was asked for") {
    auto sound = start("effects/wind.mp3", {.loop = true});
    audio->remove = true;
    audio->fadeAll(0);
    update(30);
    // Half of the fade times 0.5 for effects. The second fadeAll() carries on from there, so after
    // 30 + 29 frames the sound still plays, and the 60th ends it.
    CHECK(sound->channel->volume() == doctest::Approx(0.25));
    audio->fadeAll(0); // It goes on from there, and does not swell.
    update(29);
    CHECK(audio->isPlaying("wind"));
    update();
    CHECK(!audio->isPlaying("wind"));
    CHECK(!engine->getEntityByName("bell"));
}

TEST_CASE_FIXTURE(Desk, "an exclusive sound is refused while it plays, and fades out the others") {
    auto market = data("music/market.mp3", "music");
    market->exclusiveType = true;
    auto night = data("music/night.mp3", "music");
    night->exclusiveType = night->fade = true;
    auto wind = start("ambient/wind.mp3", {.loop = true});
    auto first = audio->playFromSoundData(*market);
    // A refusal returns null, both while the first request is only queued and while its file is
    // loading. Later night gets in and pushes out first, while wind, which was started without a
    // type, stays.
    CHECK(!audio->playFromSoundData(*market));
    update();
    CHECK(!audio->playFromSoundData(*market)); // its file is not there yet
    files->arrive();
    auto second = audio->playFromSoundData(*night);
    REQUIRE(second);
    update();
    files->arrive();
    update(60);
    CHECK(audio->playing == Audio::Sounds{wind, second});
    CHECK(first->stopped);
    CHECK(second->channel->volume() == doctest::Approx(0.25));
}

TEST_CASE_FIXTURE(Desk, "an event brings its own sounds and plays those that wait for it") {
    auto day = data("music/day.mp3", "music"), rain = data("music/rain.mp3", "music"),
         gull = data("effects/gull.mp3", "");
    rain->event = rain->triggeredByEvent = "rain";
    audio->allEventAudio = make<EventSounds>();
    auto& events = *audio->allEventAudio;
    events["default"]["music"] = day;
    events["default"]["cry"] = gull;
    events["rain"]["music"] = rain;

    // These two calls fill currentActions without playing anything: rain takes the music action
    // from day, but waits for the event named in triggeredByEvent, which the third call brings.
    audio->eventTriggered("default", true, true);
    audio->eventTriggered("rain", true, true); // stored before
    CHECK(audio->currentActions["music"] == rain);
    CHECK(audio->toPlay.empty());
    audio->eventTriggered("rain");
    CHECK(audio->isPlaying("rain"));
    for (const char* event : {"default", "rain"})
        audio->eventTriggered(event, true, false, "rain"); // "rain" is removed
    CHECK(audio->currentActions["music"] == day);
    CHECK(audio->toPlay.size() == 1);
    CHECK(audio->playCurrentAction("cry")->url == "effects/gull.mp3");
    CHECK(!audio->playCurrentAction("step"));
}

TEST_CASE_FIXTURE(Desk, "with its entity a component falls silent, though a file may still be on its way") {
    auto sound = start("music/market.mp3", {.loop = true});
    auto late = audio->play("effects/late.mp3");
    update();
    Ref<Audio> kept = audio;
    group->removeEntity(entity);
    // The answer comes after the entity has left, and must not open a channel any more.
    files->arrive();
    CHECK(!late->channel);
    CHECK(kept->playing.empty());
    CHECK(sound->stopped);
}

TEST_CASE_FIXTURE(Desk, "a sequence plays its sounds one after the other, goes on after a stop, and reports its end") {
    group->addSystem<AudioSequenceSystem>();
    auto missing = make<SoundData>("effects/missing.mp3");
    auto* sequence =
        entity->add<AudioSequence>(std::vector<AudioSequence::Item>{"effects/a.mp3", missing, Texts{"effects/c.mp3"}});
    sequence->playbackComplete.add(listener, &Listener::complete);
    std::string heard;
    const auto play = [&] {
        sequence->play = true;
        // At most 20 rounds, or 5 seconds, so a sequence that does not end fails the checks
        // instead of hanging the test.
        for (int i = 0; i < 20 && sequence->play; ++i) {
            hear(0.25);
            files->arrive();
            // Index 8 is the letter after effects/, so effects/a.mp3 adds an a. One sound may be
            // noted in several rounds, which is why the checks compare first positions.
            if (sequence->playing && !sequence->playing->playbackComplete) heard += sequence->playing->url[8];
        }
    };
    play();
    CHECK(listener->completed == 1);
    CHECK(heard.find('a') < heard.find('m'));
    CHECK(heard.find('m') < heard.find('c'));

    // The first sound is started and stopped at once. The next run begins with m, so a stop does
    // not send the sequence back to its start.
    sequence->index = 0;
    sequence->play = true;
    update();
    sequence->play = false;
    update();
    CHECK(audio->toPlay.empty());
    heard.clear();
    play();
    CHECK(heard[0] == 'm');

    // With nothing to play and loop set, the run must still end and report, which makes three
    // reports after the two full runs.
    sequence->sequence.clear();
    sequence->loop = true;
    play();
    CHECK(listener->completed == 3);
}

TEST_CASE_FIXTURE(Desk, "a sound is loud and in the middle where the player looks, quiet and at the side elsewhere") {
    shell->viewportWidth = 960;
    shell->viewportHeight = 640;
    group->addSystem<PositionalAudioSystem>();
    auto* spatial = entity->add<Spatial>(480, 320);
    entity->add<AudioRange>(1000, 0.01);
    const auto fire = start("fire.mp3", {.modifiers = "position"}), hum = start("hum.mp3");
    // The middle of the view is (480, 320). At a distance of 500 in a range of 1000 the volume is
    // 1 - 0.5 * 0.99 = 0.505; 240 to the left gives 0.7624 and a pan of -240 / 480 = -0.5. Far
    // outside, both stop at their limits, 0.01 and 1.
    const struct {
        double x, y, volume, pan;
    } cases[] = {{480, 320, 1, 0}, {480, 820, 0.505, 0}, {240, 320, 0.7624, -0.5}, {5000, 320, 0.01, 1}};
    for (auto& [x, y, volume, pan] : cases) {
        spatial->setPosition({x, y});
        update();
        CHECK(fire->channel->volume() == doctest::Approx(volume));
        CHECK(fire->channel->pan() == pan);
        CHECK(hum->channel->volume() == 1);
    }
}

TEST_CASE_FIXTURE(Desk, "a fade-in waits for its file") {
    const auto song = audio->play("music/song.mp3");
    audio->fade("music/song.mp3", 1, {.start = 0});
    // Without its file the fade stands at the start value; after arrive(), 30 of its 60 frames
    // bring it to 0.5.
    update(30);
    CHECK(song->volumeModifiers[SoundModifier::FADE] == 0);
    files->arrive();
    update(30);
    CHECK(song->volumeModifiers[SoundModifier::FADE] == doctest::Approx(0.5));
}
