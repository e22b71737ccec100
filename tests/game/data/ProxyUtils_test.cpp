/*
 * Checks helpers that translate names between the game, its storage and its server, and others
 * that deal with hosts, quality, colours and identifiers. They are mostly plain calls with a
 * result to compare. Quality is different: it is worked out from static settings and stored in
 * static state and on the stage, so the order of the calls counts there.
 */
#include "game/data/ProxyUtils.h"

#include "engine/util/ColorUtil.h"
#include "engine/util/GUID.h"
#include "engine/util/PerformanceUtils.h"
#include "engine/util/PlatformUtils.h"
#include "platform/base/Error.h"
#include "platform/data/regexSearch.h"
#include "platform/paint/Surface.h"

#include "app/AppConfig.h"

#include <doctest/doctest.h>

using namespace game;
using namespace game::ProxyUtils;

TEST_CASE("names of islands, scenes, events and items") {
    const std::string scene = "game.scenes.start.startScreen::StartScreen";
    CHECK(convertSceneNameToStorageFormat(scene) == "game.scenes.start.startScreen.StartScreen");
    CHECK(convertSceneToServerFormat(scene) == "startScreen");
    CHECK(getIslandFromScene(convertSceneNameToStorageFormat(scene)) == "start");
    CHECK(getSceneFilePath(scene) == "scenes/start/startScreen/");
    CHECK(getSceneClassName("map", "map") == "game.scenes.map.map.Map");
    CHECK(getIslandFromScene("odd") == "");
    CHECK(convertIslandToServerFormat("ice") == "Ice_as3");
    CHECK(convertIslandFromServerFormat("Family_as3") == "family");
    CHECK(convertIslandToAS2Format("Family_as3") == "Family");
    CHECK(convertIslandToAS2Format("family") == "Family");
    CHECK(convertEventToServerFormat("started", "Family") == "family_as3_started");
    CHECK(convertGenderToServerFormat("") == "M");
    CHECK(convertGenderFromAS2ToServerFormat(notGiven) == "M");

    const Map<double> ids{{"key", 7}};
    CHECK(convertItemToServerFormat("key", "ice", &ids) == 7);
    // A name missing from the map is read as a number; when that is not possible the result is
    // NaN, which equals nothing and so needs isnan.
    CHECK(convertItemToServerFormat("42", "store", &ids) == 42);
    CHECK(convertItemToServerFormat("42", "", &ids) == 42);
    CHECK(std::isnan(convertItemToServerFormat("key", "ice")));
}

TEST_CASE("hosts") {
    // A third slash is skipped and the port is kept.
    CHECK(getBrowserHostFromLoaderUrl("https:///a.test:8080/x") == "a.test:8080");
    CHECK(getBrowserHostFromLoaderUrl("app:/Game.swf") == "");
    // These have no slash after the host, another scheme, and no scheme at all.
    for (const char* url : {"http://a.test", "ftp://a.test/", "a"})
        CHECK_THROWS_AS(getBrowserHostFromLoaderUrl(url), Error);
    CHECK(isTestServer("APP:/x"));
    CHECK_FALSE(isTestServer("http://a.test/DEV"));
}

TEST_CASE("quality follows device and level") {
    Turn turn;
    auto stage = make<Stage>();
    PerformanceUtils::stage = stage;
    const struct {
        int level;
        const char* device;
        bool mobile;
        Quality quality;
        double bitmaps;
    } cases[] = {{40, "mobile", true, Quality::Low, 0.5},
                 {40, "tablet", true, Quality::Medium, 0.5},
                 {100, "mobile", true, Quality::Medium, 1},
                 {50, "desktop", false, Quality::Medium, 0.75},
                 {60, "desktop", false, Quality::High, 1}};
    for (const auto& c : cases) {
        // The platform has to be set before the two determine calls, whose outcome depends on it:
        // level 40 gives Low for "mobile" and Medium for "tablet".
        AppConfig::mobile = c.mobile;
        AppConfig::mobileOS = c.mobile ? AppConfig::ANDROID : "";
        AppConfig::setPlatformType(c.device);
        CHECK(PlatformUtils::isDesktopApp() != c.mobile);
        PerformanceUtils::qualityLevel = c.level;
        PerformanceUtils::determineAndSetVectorQuality();
        PerformanceUtils::determineAndSetDefaultBitmapQuality();
        CHECK(stage->quality == c.quality);
        CHECK(PerformanceUtils::defaultBitmapQuality == c.bitmaps);
    }
    // These are static and would otherwise carry the last row's values into later tests.
    PerformanceUtils::qualityLevel = 0;
    PerformanceUtils::defaultBitmapQuality = 1;
}

TEST_CASE("colours") {
    using namespace ColorUtil;
    CHECK(rgbVectorToHex(hexToRgb(0x123456)) == 0x123456);
    // Brightening takes a percentage and caps the result: half of 255 is 127.5, cut to 127.
    // Darkening takes a fraction: 255 × 0.85 = 216.75, cut to 216 or 0xD8.
    CHECK(brightenColor(0, 50) == 0x7F7F7F);
    CHECK(brightenColor(0, 150) == 0xFFFFFF);
    CHECK(darkenColor(0xFFFFFF, 0.15) == 0xD8D8D8);
    CHECK(darkenColor(0x102030, notGiven) == 0x102030);
    // Both are 10 away; the first in the list wins.
    CHECK(getClosestColor({10, 0, 0}, {{0, 0, 0}, {20, 0, 0}}) == Rgb{0, 0, 0});
    CHECK_FALSE(getClosestColor({10, 0, 0}, {}));
    Turn turn;
    auto picture = make<Surface>(2, 1, true, 0);
    picture->setPixel32(1, 0, 0x80FF0000);
    clampToColors(*picture, {{200, 0, 0}, {0, 0, 255}});
    // A fully transparent pixel is left alone; a half transparent one becomes opaque in the
    // nearest colour, here with a red of 200 or 0xC8.
    CHECK(picture->pixel32(0, 0) == 0);
    CHECK(picture->pixel32(1, 0) == 0xFFC80000);
}

TEST_CASE("identifiers differ") {
    const std::string first = GUID::create();
    CHECK(regexSearch("^[0-9A-F]{8}(-[0-9A-F]{4}){3}-[0-9A-F]{12}$", first));
    CHECK(GUID::create() != first);
}
