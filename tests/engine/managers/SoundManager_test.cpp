#include "engine/managers/SoundManager.h"

#include "engine/managers/SoundFiles.h"

#include <doctest/doctest.h>

using namespace engine;

TEST_CASE("sounds are loaded once for each scene") {
    Turn turn;
    auto files = make<SoundFiles>();
    auto manager = make<SoundManager>();
    manager->files = {files.get(), &SoundFiles::load};
    manager->construct();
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

TEST_CASE("the mixer is heard while neither the player nor the background wants silence") {
    Turn turn;
    auto manager = make<SoundManager>();
    manager->setMixerVolume(1.5);
    CHECK(manager->mixerVolume() == 1);
    manager->setMixerVolume(0.75);
    manager->muteMixer();
    manager->muteMixer();
    manager->muteMixer(true, SoundManager::Mute::Background);
    manager->muteMixer(false, SoundManager::Mute::Background);
    CHECK(manager->mixerVolume() == 0);
    manager->muteMixer(false);
    manager->muteMixer(false);
    CHECK(manager->mixerVolume() == 0.75);
    manager->setMixerVolume(1);
}
