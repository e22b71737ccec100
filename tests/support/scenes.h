/*
 * Sets up a game with the managers that scenes use and moves it by hand. Each frame advances the
 * held clock, then runs the event loop, then updates the engine, so callbacks run before the
 * engine's update.
 */
#pragma once
#include "engine/managers/SoundManager.h"
#include "game/data/game/GameData.h"
#include "game/managers/GameEventManager.h"
#include "game/managers/ItemManager.h"
#include "game/managers/LanguageManager.h"
#include "game/managers/LongTermMemoryManager.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/QVIslandManager.h"
#include "game/managers/SceneManager.h"
#include "game/scene/Scene.h"
#include "platform/base/Clock.h"
#include "platform/files/LocalStore.h"
#include "support/disk.h"
#include "support/game.h"
#include "support/wait.h"

// A game that plays scenes, frame by frame.
struct SceneGame : Disk, TestGame {
    explicit SceneGame(double width = 960, double height = 640) : TestGame(width, height) {
        using platform::make;
        platform::Clock::hold();
        shell->addManager(make<engine::SoundManager>());
        shell->addManager(make<game::LongTermMemoryManager>());
        shell->addManager(make<game::ProfileManager>());
        shell->addManager(make<game::LanguageManager>());
        shell->addManager(make<game::GameEventManager>());
        shell->addManager(make<game::ItemManager>());
        scenes = shell->addManager(make<game::SceneManager>());
        data->islands = {"test", "family"};
        scenes->setGameData(data);
        // Registered under the interface type, not under its own class.
        shell->addManager<game::IIslandManager>(make<game::QVIslandManager>());
    }
    ~SceneGame() {
        // This body runs before the Disk and TestGame bases are destroyed, so the writes happen
        // while both still exist.
        platform::LocalStore::writeAll();
        platform::Loop::runDue(); // Pending callbacks keep the store alive.
        platform::Clock::release();
    }

    void frames(int count) {
        // Counts down to exactly zero, so the count must not be negative.
        for (; count; --count) frame();
    }
    template <class F> bool until(F&& condition) { // Returns false on timeout.
        return waitUntil([&] {
            // The frame comes before the check, so even a condition that already holds costs one
            // frame.
            frame();
            return condition();
        });
    }
    void frame() {
        // The clock takes whole milliseconds and runs slightly ahead of the engine: 60 frames are
        // 1020 ms here but 1 s there.
        platform::Clock::step(17);
        platform::Loop::pass();
        engine->update(1. / 60);
    }

    platform::Ref<game::SceneManager> scenes;
    platform::Ref<game::GameData> data = platform::make<game::GameData>();
};
