/*
 * Tests the island map in three parts: how an entry names its island, which scene Play enters, and
 * how buttons swap the items of a slide. PageGame shows one page without the map around it: open
 * registers the classes, writes the square art and the page's XML, and waits until the page is
 * ready. Scene files and the profile's last scene are set before open. As all art is 50 wide, a
 * button's middle is 25 from its corner.
 */
#include "art-compiler/svg/svg.h"
#include "art-compiler/writer/writer.h"
#include "game/scenes/map/map/Map.h"
#include "game/scenes/map/map/groups/IslandPage.h"
#include "game/scenes/map/map/groups/PageItem.h"
#include "game/scenes/sceneRegistry.h"
#include "platform/input/Pointer.h"
#include "support/scenes.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

class Postcard : public game::map::PageItem {};
void describe(ClassOf<Postcard>& c) { c.named("test.Postcard").kind(Kind::PageItem); }

class Quay : public Scene {};
class Lighthouse : public Scene {};
void describe(ClassOf<Quay>& c) { c.named("game.scenes.isle.quay.Quay").kind(Kind::Scene); }
void describe(ClassOf<Lighthouse>& c) { c.named("game.scenes.isle.lighthouse.Lighthouse").kind(Kind::Scene); }

// A page on its own, in which all art is a square of 50.
struct PageGame : SceneGame {
    void open(const std::string& xml) {
        registerScenes();
        registerClasses<Postcard, Quay, Lighthouse>();
        const auto square =
            art::writeClip(*art::readSvg("<svg viewBox='0 0 50 50'><rect width='50' height='50'/></svg>", ""));
        for (const char* file : {"groups/islandPage/islandPage", "shared/buttonPlay", "shared/tab"})
            put(content / "assets/scenes/map/map" / (file + std::string(".swf")), square);
        put(content / "data/isle/page.xml", xml);

        page->container = stage->add(make<Container>())->add(make<Container>());
        page->islandFolder = "isle/";
        shell->groupManager()->add(page);
        REQUIRE(until([&] { return page->isReady(); }));
    }
    // Taps again and again until the condition holds, so a tap that comes too early does no harm.
    // The condition is read right after the release.
    template <class F> void tapUntil(Point point, F&& condition) {
        REQUIRE(until([&] {
            finger.press(point);
            frames(2);
            finger.release();
            return condition();
        }));
    }

    Ref<game::map::IslandPage> page = make<game::map::IslandPage>();
    Pointer finger{*stage, Pointer::Touch};
};

} // namespace

TEST_CASE("an entry of the map names its island in one of three ways") {
    // The folder goes before the id, and the id before the text. An id of null counts as none, and
    // of a folder only the part before the slash is used.
    for (const char* entry :
         {"<a>space</a>", "<a id='space'>ice</a>", "<a id='null'>space</a>",
          "<a id='ice'><islandFolder>space/x</islandFolder></a>", "<a><islandFolder>space</islandFolder></a>"})
        CHECK(game::map::Map::islandId(Xml::read(entry)) == "space");
}

TEST_CASE("Play enters the last scene of the island, or else its first") {
    // Nothing stored and a class that does not exist both lead to the first scene. The stored name
    // has :: before the class, and still has to find the Lighthouse.
    const std::pair<std::string, const Class*> cases[] = {
        {"", &classOf<Quay>},
        {"game.scenes.isle.lighthouse::Lighthouse", &classOf<Lighthouse>},
        {"game.scenes.isle.gone::Gone", &classOf<Quay>}};
    for (const auto& [last, expected] : cases) {
        PageGame game;
        game.put(game.content / "data/scenes/isle/island.xml",
                 "<island><firstScene><scene>game.scenes.isle.quay.Quay</scene></firstScene></island>");
        game.put(game.content / "data/scenes/isle/lighthouse/scene.xml", "<scene/>");
        game.shell->currentProfile()->lastScene["isle"] = last;
        game.open("<page><island>isle</island><background><name>missing.swf</name></background>"
                  "<button><folder>shared</folder></button></page>");
        game.tapUntil({25, 25}, [&] { return game.scenes->currentScene() != nullptr; });
        CHECK(&game.scenes->currentScene()->exactClass() == expected);
    }
}

TEST_CASE_FIXTURE(PageGame, "a selector button swaps the item of its slide") {
    const auto item = [](const std::string& id, const std::string& x) {
        return "<item class='test.Postcard'><properties><id>" + id +
               "</id></properties><button><folder>shared</folder>" + "<name>tab.swf</name><properties><x>" + x +
               "</x></properties></button></item>";
    };
    open("<page><button><status>coming_soon</status></button><slides><slide><pageItems>" + item("day", "100") +
         item("night", "200") + "</pageItems></slide></slides></page>");
    CHECK(page->getGroupById("day"));

    // The button of night starts at x 200, so its middle is at 225; that of day starts at 100 and
    // is met at 125.
    tapUntil({225, 25}, [&] { return !page->getGroupById("day"); });
    CHECK(page->getGroupById("night"));
    tapUntil({125, 25}, [&] { return !page->getGroupById("night"); });
    CHECK(page->getGroupById("day"));
}
