#pragma once
#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/managers/FileManager.h"
#include "engine/managers/GroupManager.h"
#include "engine/managers/LayoutManager.h"
#include "engine/managers/ScreenManager.h"
#include "platform/base/workers.h"

// A headless game without scenes, on a screen of the given size in pixels. Files that were asked for arrive in the
// next pass of the loop, whatever the machine's speed.
struct TestGame {
    explicit TestGame(double width = 960, double height = 640) : mobile(std::exchange(app::AppConfig::mobile, true)) {
        platform::setDeterministicJobs(true);
        stage->windowSize = {width, height};
        shell->addManager(platform::make<engine::FileManager>());
        shell->addManager(platform::make<engine::GroupManager>(engine));
        shell->addManager(platform::make<engine::ScreenManager>(stage));
        shell->addManager(platform::make<engine::LayoutManager>());
    }
    ~TestGame() {
        shell->removeManager<engine::GroupManager>();
        shell->removeManager<engine::ScreenManager>();
        app::AppConfig::mobile = mobile;
        platform::setDeterministicJobs(false);
    }
    void frames(int count, double time = 1. / 60) {
        for (; count; --count) engine->update(time);
    }

    bool mobile;
    platform::Ref<platform::Stage> stage = platform::make<platform::Stage>();
    platform::Ref<vessa::Engine> engine = platform::make<vessa::Engine>();
    platform::Ref<engine::ShellApi> shell = platform::make<engine::ShellApi>();
};
