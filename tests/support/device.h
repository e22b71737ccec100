/*
 * Runs the managers that save the game on a temporary disk. start builds a new ShellApi with its
 * managers; stop writes the store out and then lets the ShellApi go, and restart does both on the
 * same folders.
 */
#pragma once
#include "engine/ShellApi.h"
#include "engine/managers/FileManager.h"
#include "game/managers/GameEventManager.h"
#include "game/managers/ItemManager.h"
#include "game/managers/LanguageManager.h"
#include "game/managers/LongTermMemoryManager.h"
#include "game/managers/ProfileManager.h"
#include "platform/base/Loop.h"
#include "platform/files/LocalStore.h"
#include "support/disk.h"

// A headless fixture with the managers that save the game. It can be restarted on the same storage.
struct Device {
    Disk disk;
    platform::Ref<engine::ShellApi> shellApi;

    // While this constructor runs, the call reaches Device::start even in a derived class. An
    // override first takes effect on restart, so a derived constructor has to do its extra work
    // itself.
    Device() { start(); }
    virtual ~Device() { stop(); }

    virtual void start() {
        using namespace platform;
        shellApi = make<engine::ShellApi>();
        shellApi->addManager(make<engine::FileManager>());
        shellApi->addManager(make<game::LongTermMemoryManager>());
        shellApi->addManager(make<game::ProfileManager>());
        shellApi->addManager(make<game::LanguageManager>());
        shellApi->addManager(make<game::GameEventManager>());
        shellApi->addManager(make<game::ItemManager>());
        shellApi->island = "family";
    }
    void stop() {
        platform::LocalStore::writeAll();
        platform::Loop::runDue(); // Pending callbacks keep the store alive.
        shellApi = nullptr;
    }
    void restart() {
        stop();
        start();
    }
    platform::Ref<game::ProfileData> player() const { return shellApi->currentProfile(); }
};
