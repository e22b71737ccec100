#pragma once
#include "engine/ShellApi.h"
#include "game/managers/LongTermMemoryManager.h"
#include "game/managers/ProfileManager.h"
#include "platform/base/loop.h"
#include "platform/files/store.h"
#include "support/disk.h"

// A device with the game's memory, which can be switched off and on again.
struct Device {
    Disk disk;
    platform::Ref<engine::ShellApi> shellApi;

    Device() { start(); }
    virtual ~Device() { stop(); }

    virtual void start() {
        shellApi = platform::make<engine::ShellApi>();
        shellApi->addManager(platform::make<game::LongTermMemoryManager>());
        shellApi->addManager(platform::make<game::ProfileManager>());
    }
    void stop() {
        platform::LocalStore::writeAll();
        platform::Loop::runDue(); // what was asked for holds the store
        shellApi = nullptr;
    }
    void restart() {
        stop();
        start();
    }
    template <class M> platform::Ref<M> get() const { return shellApi->getManager<M>(); }
    const platform::Ref<game::ProfileData>& player() const { return get<game::ProfileManager>()->active(); }
};
