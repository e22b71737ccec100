/*
 * Builds a small game around one host view, so that a test can act as the player. Art goes in
 * through install or draw, loaded waits for the group that uses it, and tap then works on what the
 * stage shows. Quality and the mobile system are global settings: they are changed while the
 * object lives, and the destructor puts them back.
 */
#pragma once
#include "art-compiler/svg/svg.h"
#include "art-compiler/writer/writer.h"
#include "engine/util/PerformanceUtils.h"
#include "game/data/ui/ToolTipParser.h"
#include "game/ui/UIView.h"
#include "game/ui/inputEntity.h"
#include "game/util/SceneUtil.h"
#include "platform/display/Clip.h"
#include "platform/input/Pointer.h"
#include "platform/paint/png.h"
#include "support/scenes.h"

#include <doctest/doctest.h>

// A game with one view in place of a scene, an input entity, and the shipped art that a test asks for.
struct UiGame : SceneGame {
    explicit UiGame(double width = 960, double height = 640) : SceneGame(width, height) {
        const auto screen = shell->screenManager();
        shell->groupManager()->add(host = platform::make<game::UIView>(screen->sceneContainer));
        shell->inputEntity =
            game::SceneUtil::createInputEntity(screen->backgroundContainer, host, screen->sceneContainer);
    }
    ~UiGame() {
        engine::PerformanceUtils::qualityLevel = quality;
        app::AppConfig::mobileOS = mobileOS;
    }

    // Compiles art of the game, such as "ui/general/closeButton".
    void install(std::initializer_list<std::string> paths) {
        for (const std::string& path : paths) draw(path, get("content/assets/" + path + ".svg"));
    }
    void draw(const std::string& path, const std::string& svg) {
        using namespace art;
        // The reader names this path in its faults and starts from it to find shared files, so
        // even a text made by the test gets one.
        put(content / ("assets/" + path + ".swf"), writeClip(*readSvg(svg, "content/assets/" + path + ".svg")));
    }

    template <class G> platform::Ref<G> loaded(platform::Ref<G> group) {
        REQUIRE(until([&] { return group->isReady(); }));
        frames(2);
        return group;
    }
    void tap(platform::Point stagePoint) {
        finger.press(stagePoint);
        // Lets the game handle the press before the finger lifts.
        frames(2);
        finger.release();
        frames(2);
    }
    void tap(const platform::DisplayObject* object) {
        REQUIRE(object);
        tap(object->stageBounds().center());
    }
    // Saves what the player sees, if the environment variable PICTURES names a folder.
    void picture(const std::string& name) {
        const char* folder = std::getenv("PICTURES");
        if (!folder) return;
        platform::Pixels pixels(static_cast<int>(stage->windowSize.x), static_cast<int>(stage->windowSize.y));
        stage->paint(pixels);
        platform::writePng(std::string(folder) + "/" + name + ".png", pixels);
    }

    // Initialised after SceneGame but before the constructor's body, so the host view and the
    // input entity are already made under these settings.
    int quality = std::exchange(engine::PerformanceUtils::qualityLevel, 100);
    std::string mobileOS = std::exchange(app::AppConfig::mobileOS, app::AppConfig::ANDROID); // A touch device.
    platform::Ref<game::UIView> host;
    platform::Pointer finger{*stage, platform::Pointer::Touch}, mouse{*stage, platform::Pointer::Mouse};
};
