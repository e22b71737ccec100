/*
 * XML for scenes, doors and the game itself goes through the parsers, and the resulting data is
 * compared with it. The checks dwell on what is worked out and not merely copied: sizes from
 * edges, paths sorted into lists, the order of layers, and the values used where the XML is
 * silent. Doors and layers are looked up in two steps, first by id and then by event, with
 * "default" for those that name no event.
 */
#include "game/data/game/GameParser.h"
#include "game/data/scene/DoorParser.h"
#include "game/data/scene/SceneParser.h"

#include <doctest/doctest.h>

using namespace game;
using Paths = std::vector<std::string>;

TEST_CASE("a scene's file: its limits, its files, its player") {
    const Ref<SceneData> scene = SceneParser::parse(Xml::read(R"(<scene>
        <cameraLimits><left>-100</left><top>0</top><right>2400</right><bottom>960</bottom></cameraLimits>
        <bounds><left>0</left><right>2400</right></bounds>
        <data>npcs.xml,
              doors.xml</data>
        <absoluteFilePaths prependTypePath="false">scenes/shared/dialog.xml</absoluteFilePaths>
        <player><defaultPosition><x>300</x><y>800</y></defaultPosition><scale>0.5</scale></player>
        <saveLocation>True</saveLocation> <act>3</act>
        <layers><layer><asset>hills.swf</asset></layer><layer event="winter" id="hills"><asset>hills.swf</asset></layer>
                <layer><asset absoluteFilePaths="true">shared/sky.swf</asset></layer></layers></scene>)"));
    // The limits come as edges and are kept as a size: 2400 - (-100) = 2500 wide and 960 - 0 = 960
    // high.
    CHECK(scene->cameraLimits == Rectangle{-100, 0, 2500, 960});
    CHECK(!scene->bounds); // half of them are none
    CHECK(scene->data == Paths{"npcs.xml", "doors.xml"});
    CHECK(scene->assets == Paths{"hills.swf"}); // once, however many layers use it
    // Two sources feed this list: the element of that name, and a layer whose asset is marked as
    // absolute. The marked asset stays out of the assets above.
    CHECK(scene->absoluteFilePaths == Paths{"scenes/shared/dialog.xml", "shared/sky.swf"});
    CHECK(!scene->prependTypePath);
    CHECK((scene->hasPlayer && scene->startPosition == Point{300, 800} && scene->playerScale == 0.5));
    CHECK(!scene->saveLocation); // only "true" is on
    CHECK(scene->actId == "act3");
    CHECK(!SceneParser::parse(Xml::read("<scene/>"))->hasPlayer);
}

TEST_CASE("layers lie in the order of the file; what a layer is after an event lies where it lay before") {
    const Ref<SceneData> scene = SceneParser::parse(Xml::read(R"(<scene><layers>
        <layer id="a"/> <layer id="b"/> <layer id="a" event="night"><zIndex>9</zIndex></layer> <layer id="c" hit="true"/>
        <layer id="d"><zIndex>7</zIndex></layer> <layer id="e"><condition type="merge">c,d</condition></layer>
        </layers></scene>)"));
    const auto place = [&](const char* id, const char* event = "default") {
        return std::as_const(scene->layers)[id][event].zIndex;
    };
    // A layer without a zIndex lies one above the layer before it in the file. The night version
    // of a goes back to 0 in spite of its own 9, so c, which follows it, gets 0 + 1 = 1 and shares
    // that place with b.
    CHECK((place("a") == 0 && place("b") == 1 && place("a", "night") == 0 && place("c") == 1));
    // A number in the file moves the count: d is at 7, so e follows at 8.
    CHECK((place("d") == 7 && place("e") == 8));
    const CameraLayerData& hits = scene->layers["c"]["default"];
    CHECK((hits.hit && !hits.bitmap && hits.autoScale && hits.tileSize == 512));
    const CameraLayerData& merging = scene->layers["e"]["default"];
    // The list "c,d" is compared name by name; "c," occurs in its text but is no name.
    CHECK((merging.conditionNames("d") && !merging.conditionNames("c,")));
}

TEST_CASE("doors: one for each event, near enough by default, and those of a scene in between") {
    const auto doors = DoorParser::parse(Xml::read(R"(<doors>
        <door id="market"><scene>game.scenes.family.market.Market</scene><x>120</x><minDistance><x>80</x></minDistance>
            <label><text>To the Common Room</text></label></door>
        <door id="market" event="closed"/> <door id="market" event="closed"><openOnHit>true</openOnHit></door>
        <door id="tent"><connectingSceneDoors><door id="back"/><door id="on"><x>5</x></door></connectingSceneDoors></door>
        </doors>)"));
    const Ref<DoorData> market = doors["market"]["default"], closed = doors["market"]["closed"];
    // The market door gives only an x for its distance, and its y becomes 100. The closed door
    // gives no distance, and its x becomes 30.
    CHECK((market->minDistanceX == 80 && market->minDistanceY == 100 && closed->minDistanceX == 30));
    // NaN marks a coordinate that the file leaves out, so that 0 remains a real place.
    CHECK((market->destinationSceneX == 120 && std::isnan(market->destinationSceneY)));
    CHECK((market->label->type == "click" && market->doorLeadsToCommonRoom() && !closed->doorLeadsToCommonRoom()));
    CHECK(closed->openOnHit); // the later one counts
    CHECK(doors["tent"]["default"]->connectingSceneDoors["on"]->destinationSceneX == 5);
}

TEST_CASE("the game's file names islands and scenes") {
    const Ref<GameData> game =
        GameParser::parse(Xml::read("<game><islands>family, ice,\n film</islands><firstScene>a.B</firstScene></game>"));
    CHECK(game->islands == std::vector<std::string>{"family", "ice", "film"});
    CHECK((game->firstScene == "a.B" && game->defaultScene.empty()));
}
