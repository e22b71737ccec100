/*
 * Loads an empty scene, gives it layer data written in each test and lets a camera group build the
 * layers from it. The tests then look at which layers exist and in what order, whose art they
 * hold, how it is scaled and where the camera stands. Device quality is a global setting, so tests
 * that depend on it change it for their own duration. Art is made from small SVG drawings and put
 * into the cache under the paths that the layers ask for.
 */
#include "game/group/CameraGroup.h"

#include "art-compiler/svg/svg.h"
#include "engine/components/CameraLayer.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/systems/CameraSystem.h"
#include "engine/util/PerformanceUtils.h"
#include "game/data/scene/SceneParser.h"
#include "platform/display/Clip.h"
#include "support/scenes.h"

#include <doctest/doctest.h>

using namespace game;
using doctest::Approx;

namespace {

class Hall : public Scene {};
void describe(ClassOf<Hall>& c) { c.named("game.scenes.test.hall.Hall").kind(Kind::Scene); }

// A scene of red, green and blue art; each holds a box of its colour.
struct View : SceneGame {
    // Built in a fixed order: the events go into the profile before the scene loads, and the art
    // into the cache before setupScene, which needs both to choose and fill the layers.
    Ref<CameraGroup> view = make<CameraGroup>();

    explicit View(const std::string& data, const ProfileData::Names& events = {}, double width = 960)
        : SceneGame(width, 640) {
        registerClasses<Hall>();
        shell->currentProfile()->events["test"] = events;
        shell->loadScene("game.scenes.test.hall.Hall");
        REQUIRE(until([&] { return scene() && scene()->isReady(); }));
        // Each drawing is 6000 wide, far more than the view, so that tests can ask what happens to
        // art of great width. The box carries its colour as its name, by which the tests find it.
        for (const std::string color : {"red", "green", "blue"})
            shell->setCache("assets/scenes/test/hall/" + color + ".swf",
                            art::readSvg("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 960 640'><rect id='" +
                                             color + "' width='6000' height='640' fill='" + color + "'/></svg>",
                                         color));
        scene()->sceneData = SceneParser::parse(Xml::read(data));
        view->setupScene(scene());
    }
    const Ref<Scene>& scene() const { return scenes->currentScene(); }
    Ref<Container> art(const char* layer) const {
        return scene()->getEntityById(layer)->get<Display>()->object<Container>();
    }
    std::string layers() const { // from back to front
        std::string ids;
        // Goes through the children in drawing order and looks up the entity behind each. Children
        // without a camera layer are passed over, and every id is followed by a space, so two
        // layers read "a b ".
        for (const Ref<DisplayObject>& art : scene()->groupContainer->children())
            for (const Ref<Entity>& entity : engine->entities())
                if (entity->has<CameraLayer>() && entity->get<Display>()->displayObject == art)
                    ids += entity->get<Id>()->id + " ";
        return ids;
    }
};

// Sets the global quality and puts the old value back when it goes out of scope, also when a
// REQUIRE ends the test early. It has to be a named variable, declared before the View that is to
// be built at this quality.
struct AtQuality {
    explicit AtQuality(int level) : before(std::exchange(PerformanceUtils::qualityLevel, level)) {}
    ~AtQuality() { PerformanceUtils::qualityLevel = before; }
    int before;
};

} // namespace

TEST_CASE("which layers a scene has depends on the device") {
    const std::string backdrop = R"(<layer id="backdrop" bitmap="false"><asset>red.swf</asset></layer>
        <layer id="background" bitmap="false"><asset>green.swf</asset></layer>)";
    const auto one = [](const char* condition) {
        return "<layer id='a'/><layer id='b'>" + std::string(condition) + "</layer>";
    };
    struct Case {
        std::string layers;
        int quality;
        const char* shown;
    };
    // "-50" hides a layer at 40 but not at 50, "+50" hides it at 60, and "=60" keeps it at 60 but
    // hides it at 50. With alwaysMerge, b goes into the first listed layer that exists; if there
    // is none, it stays on its own. The backdrop is merged into the background below a quality of
    // 50.
    for (const Case& c : {Case{one("<condition type='hide'>-50</condition>"), 40, "a "},
                          {one("<condition type='hide'>-50</condition>"), 50, "a b "},
                          {one("<condition type='hide'>+50</condition>"), 60, "a "},
                          {one("<condition type='hide'>=60</condition>"), 60, "a b "},
                          {one("<condition type='hide'>=60</condition>"), 50, "a "},
                          {one("<condition type='platform'>tablet</condition>"), 60, "a b "}, // on any device
                          {one("<condition type='platform'>desktop</condition>"), 60, "a "},
                          {one("<condition type='alwaysMerge'>x,a</condition>"), 60, "a "},
                          {one("<condition type='alwaysMerge'>nowhere</condition>"), 60, "a b "},
                          {backdrop, 50, "backdrop background "},
                          {backdrop, 49, "background "}}) {
        CAPTURE(c.layers);
        CAPTURE(c.quality);
        const AtQuality quality(c.quality);
        const View view("<scene><layers>" + c.layers + "</layers></scene>");
        CHECK(view.layers() == c.shown);
        // Merged does not mean lost: the red art sits in the lowest child of the background, so
        // the green art is drawn over it.
        if (c.quality == 49) { // behind the art of the layer that takes it in
            const Ref<Container> art = view.art("background");
            CHECK((art->childAt<Container>(0)->getChildByName("red") && art->getChildByName("green")));
        }
    }
}

TEST_CASE("a backdrop that is too small for the whole scene stays behind it on weak devices, too") {
    // At this quality the backdrop would be merged into the background and would scroll along with
    // it at full rate. Its art is 6000 wide and the scene 7000, so the far end would be left bare;
    // it therefore keeps its own layer.
    const AtQuality quality(40);
    const View view(R"(<scene>
        <cameraLimits><left>0</left><top>0</top><right>7000</right><bottom>640</bottom></cameraLimits>
        <layers><layer id="backdrop" bitmap="false"><asset>red.swf</asset><rate>0.5</rate></layer>
                <layer id="background" bitmap="false"><asset>green.swf</asset></layer></layers></scene>)");
    CHECK(view.layers() == "backdrop background ");
}

TEST_CASE("a layer looks as the last of its events left it") {
    // The profile lists snow before rain, while the data has them the other way round. Rain wins,
    // so the order in the profile decides and not the order of the layers. Storm has not happened,
    // which leaves b out altogether.
    const View view(R"(<scene><layers> <layer id="a" bitmap="false"><asset>red.swf</asset></layer>
        <layer id="a" event="rain" bitmap="false"><asset>green.swf</asset></layer>
        <layer id="a" event="snow" bitmap="false"><asset>blue.swf</asset></layer>
        <layer id="b" event="storm"/> </layers></scene>)",
                    {"snow", "rain", "wind"});
    CHECK(view.layers() == "a ");
    CHECK(view.art("a")->getChildByName("green"));
    // Art of a version that is not shown is not even loaded.
    CHECK((!view.scene()->getAsset("red.swf") && view.scene()->getAsset("green.swf")));
}

TEST_CASE("the limits fill the view, and nothing is drawn too large") {
    const AtQuality quality(60);
    // A view 1136 wide would look past limits that are 960 wide, so the camera scales up by 1136 /
    // 960, about 1.18. The name "nothing" matches no art and has to be passed over.
    View view(R"(<scene><cameraLimits><left>0</left><top>0</top><right>960</right><bottom>640</bottom></cameraLimits>
        <layers><layer id="a" bitmap="false"><asset>red.swf</asset>
                       <elementsToBitmap>red, nothing</elementsToBitmap></layer></layers></scene>)",
              {}, 1136);
    CHECK(view.view->camera()->scaleTarget == Approx(1136. / 960));
    const Ref<Container> sprite = view.art("a")->child<Container>("red");
    // The box is turned into a bitmap smaller than its 6000 of width, then stretched by about 2.14
    // to cover the same area.
    CHECK(sprite->childAt(0)->scaleX() == Approx(6000. / 2800));
}

TEST_CASE("the view is ready each time it stands where it jumped to, and shows that place") {
    View view(R"(<scene><cameraLimits><left>0</left><top>0</top><right>3000</right><bottom>640</bottom></cameraLimits>
                 <layers><layer id="a"/></layers></scene>)");
    // Notes where the art stands at the moment of each signal, so a signal sent before the layers
    // have moved would leave a wrong place in the list.
    struct Diary : Object {
        Ref<Container> art;
        std::vector<double> places;
        void ready() { places.push_back(art->x()); }
    };
    const Ref<Diary> diary = make<Diary>();
    diary->art = view.art("a");
    view.view->ready.add(diary.get(), &Diary::ready);
    for (const double x : {1000., 2000.}) {
        // The jump takes effect within the call: the offset is checked before any frame is played,
        // and both targets lie well inside the limits.
        view.view->setTarget(make<Spatial>(x, 0.), true);
        CHECK(view.shell->camera->offset().x == -x);
        view.frames(2);
    }
    // Exactly one signal for each jump, although two frames are played after it.
    CHECK(diary->places == std::vector{-1000., -2000.});
}
