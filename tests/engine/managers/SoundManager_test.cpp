/*
 * Checks when a SoundManager asks for files, what it keeps of them and when it mutes the mixer.
 * Three cases put SoundFiles behind its files callback, which records requests and answers them
 * only on arrive(), so the state between request and answer can be examined. The last case goes
 * through FileManager to a real file.
 */
#include "engine/managers/SoundManager.h"

#include "engine/ShellApi.h"
#include "engine/components/Audio.h"
#include "engine/managers/FileManager.h"
#include "engine/managers/SoundFiles.h"
#include "platform/base/Error.h"
#include "support/disk.h"
#include "support/wait.h"

#include <doctest/doctest.h>

using namespace engine;

TEST_CASE("sounds are loaded once for each scene") {
    Turn turn;
    auto files = make<SoundFiles>();
    auto manager = make<SoundManager>();
    manager->files = {files.get(), &SoundFiles::load};
    manager->construct();
    // construct() asks for two sounds by itself. Once they have arrived, using them again or
    // caching an empty name adds no request; after clearSoundCache() the click has to be loaded
    // anew.
    REQUIRE(files->requests.size() == 2);
    CHECK(files->requests[0].path == "sound/effects/ui_button_click.mp3");
    files->arrive();
    manager->cache("effects/ui_button_click.mp3");
    manager->playLibrarySound("effects/ui_close_cancel.mp3");
    manager->cache("");
    CHECK(files->requests.empty());
    manager->clearSoundCache();
    manager->cache("effects/ui_button_click.mp3");
    CHECK(files->requests.size() == 1);
}

TEST_CASE("a tune lies in memory only while it plays") {
    Turn turn;
    auto files = make<SoundFiles>(60);
    auto manager = make<SoundManager>();
    manager->files = {files.get(), &SoundFiles::load};
    manager->play("music/meadow.mp3");
    files->arrive();
    manager->play("music/meadow.mp3");
    // arrive() emptied the list, so this one request comes from the second play(): the minute-long
    // tune was not kept.
    CHECK(files->requests.size() == 1);
}

TEST_CASE("a sound that is still loading keeps nobody who has gone") {
    Ref<SoundFiles> files;
    Ref<SoundManager> manager;
    Weak<Audio> speaker;
    runTurn([&] {
        files = make<SoundFiles>();
        manager = make<SoundManager>();
        manager->files = {files.get(), &SoundFiles::load};
        const auto audio = make<Audio>();
        speaker = audio;
        // The request is still open when the turn ends and must not hold the Audio: speaker is
        // empty before the file arrives, and the answer then comes too late for it.
        manager->play("effects/splash.mp3", {}, make<AudioWrapper>(), audio);
    });
    CHECK(files->requests.size() == 1);
    CHECK_FALSE(speaker);
    runTurn([&] { files->arrive(); });
}

TEST_CASE("the mixer is audible only while no reason to mute applies") {
    Turn turn;
    auto manager = make<SoundManager>();
    manager->setMixerVolume(1.5);
    CHECK(manager->mixerVolume() == 1);
    manager->setMixerVolume(0.75);
    manager->muteMixer();
    manager->muteMixer();
    // Lifting Background leaves the default reason in force, so the volume stays 0. Once that is
    // lifted too, 0.75 returns, since muting does not overwrite the volume that was set.
    manager->muteMixer(true, SoundManager::Mute::Background);
    manager->muteMixer(false, SoundManager::Mute::Background);
    CHECK(manager->mixerVolume() == 0);
    manager->muteMixer(false);
    manager->muteMixer(false);
    CHECK(manager->mixerVolume() == 0.75);
    manager->setMixerVolume(1);
}

TEST_CASE("sounds come from the game's files") {
    const Disk disk;
    std::filesystem::create_directories(disk.content / "sound/effects");
    std::filesystem::copy("tests/platform/sound/tone.mp3", disk.content / "sound/effects/splash.mp3");
    auto shellApi = make<ShellApi>();
    shellApi->addManager(make<FileManager>());
    const auto manager = shellApi->addManager(make<SoundManager>());
    struct Listener : Object {
        std::string heard;
        void loaded(const std::string& url) { heard = url; }
    };
    auto listener = make<Listener>();
    manager->soundLoaded.add(listener.get(), &Listener::loaded);
    // Urls are relative to the sound folder: the file lies at sound/effects/splash.mp3, while
    // soundLoaded reports effects/splash.mp3.
    manager->playLibrarySound("effects/splash.mp3");
    CHECK(waitUntil([&] { return listener->heard == "effects/splash.mp3"; }));
}
