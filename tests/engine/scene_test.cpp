/*
 * Runs a small scene in windows of three shapes and searches the painted pixels for gaps. Shore
 * loads three clips, sets up a camera that follows player, and gives each clip a layer with its
 * own rate. The test writes the clips to a Disk, creates the scene, then changes the player's
 * position and the camera's scaleTarget and takes a picture after some frames. addCamera() has to
 * run before addLayer(), which passes on the scale worked out there.
 */
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/creators/CameraLayerCreator.h"
#include "engine/group/Scene.h"
#include "engine/systems/CameraZoomSystem.h"
#include "engine/systems/RenderSystem.h"
#include "game/util/DisplayPositionUtils.h"
#include "game/util/ScreenEffects.h"
#include "platform/clip/svg/svg.h"
#include "platform/clip/writer/writer.h"
#include "platform/data/classes.h"
#include "platform/display/clip.h"
#include "platform/paint/png.h"
#include "support/box.h"
#include "support/disk.h"
#include "support/game.h"
#include "support/wait.h"

#include <cstdlib>
#include <doctest/doctest.h>

using namespace engine;
using doctest::Approx;

namespace {

const std::filesystem::path art = "content/assets/scenes/test/first";

// Three layers that move at their own rates, and a button in a corner.
class Shore : public Scene {
public:
    void load() override { loadFiles({"back.swf", "clouds.swf", "near.swf"}).then(this, &Shore::loaded); }
    void loaded() override {
        addCamera();
        addLayer("back", 0.3);
        addLayer("clouds", 0);
        addLayer("near", 1);
        // overlayContainer is not the container that the camera's Display holds, so the button
        // stays in its corner while the layers move.
        Ref<Container> button = overlayContainer->add(box(80, 40));
        game::DisplayPositionUtils::position(button, "bottomRight", shellApi->viewport(), {20, 20});
        Scene::loaded();
    }
    // Shared with the camera's TargetSpatial, so the test steers the camera by changing x here.
    Ref<Spatial> player = make<Spatial>(0., 320.);
    double scale = 1;

private:
    static constexpr Point area{2400, 640};
    void addCamera() {
        const Point viewport = shellApi->viewport();
        // Enlarges the scene where the viewport is bigger than the area, and never shrinks it. A
        // 960x720 viewport gives max(1, 0.4, 1.125) = 1.125, so that 640 units of art fill 720;
        // 1138x640 gives 1.
        scale = std::max({1.0, viewport.x / area.x, viewport.y / area.y});
        auto entity = make<Entity>();
        auto* camera = entity->add<Camera>(viewport, Rectangle{0, 0, area.x, area.y});
        camera->scaleTarget = scale;
        camera->updateLimits(scale);
        entity->add<Spatial>(viewport.x / 2, viewport.y / 2)->setScale(scale);
        entity->add<game::TargetSpatial>(player);
        entity->add<Display>(container);
        addSystem<RenderSystem>();
        addSystem<CameraZoomSystem>();
        shellApi->camera = addSystem<CameraSystem>();
        addEntity(entity);
    }
    void addLayer(const std::string& name, double rate) {
        Ref<Clip> clip = getAsset(name + ".swf");
        addEntity(CameraLayerCreator::create(groupContainer->add(clip), name,
                                             {.rate = rate,
                                              .size = area,
                                              .cameraScale = scale,
                                              .viewport = shellApi->viewport(),
                                              .bitmap = name == "back",
                                              .bitmapScale = shellApi->viewportScale}));
    }
};

void describe(ClassOf<Shore>& c) { c.named("game.scenes.test.first.Shore").kind(Kind::Scene); }

// What the player sees; kept as a picture where PICTURES names a folder.
Pixels shown(TestGame& game, const std::string& name) {
    Pixels pixels(static_cast<int>(game.stage->windowSize.x), static_cast<int>(game.stage->windowSize.y));
    game.stage->paint(pixels);
    if (const char* folder = std::getenv("PICTURES")) writePng(std::string(folder) + "/" + name + ".png", pixels);
    return pixels;
}

bool covered(const Pixels& pixels) { // the background is black, and no art is
    // A single opaque black pixel is enough to fail, so even a thin gap at an edge is caught. Art
    // for this scene must not contain that exact colour.
    return std::find(pixels.data.begin(), pixels.data.end(), 0xFF000000) == pixels.data.end();
}

} // namespace

TEST_CASE("a scene covers the screen, whatever its shape, from one end to the other and at any zoom") {
    const Disk disk;
    // The clips go where groupPrefix and the names in load() lead, scenes/test/first/ plus
    // back.swf below the assets folder, and must be there before load().
    for (const char* name : {"back", "clouds", "near"})
        Disk::put(
            disk.content / "assets/scenes/test/first" / (std::string(name) + ".swf"),
            writeClip(*readSvg(Disk::get(art / (std::string(name) + ".svg")), art / (std::string(name) + ".svg"))));
    enter<Shore>();
    struct Shape {
        const char* name;
        double width, height;
    };
    for (const Shape& shape : {Shape{"wide", 1920, 1080}, {"tablet", 1024, 768}, {"upright", 540, 960}}) {
        CAPTURE(shape.name);
        TestGame game(shape.width, shape.height);
        auto scene = game.shell->groupManager()->create<Shore>();
        scene->groupPrefix = "scenes/test/first/";
        Ref<Container> holder = game.shell->screenManager()->sceneContainer->add(make<Container>());
        scene->init(holder);
        scene->load();
        // REQUIRE ends the case if loading does not finish, since the lines below use the camera
        // that loaded() creates.
        REQUIRE(comesTrue([&] { return scene->isReady(); }));
        game.frames(1);
        scene->screenEffects->hide();
        const auto picture = [&](const char* moment) { return shown(game, shape.name + std::string(moment)); };
        CHECK(covered(picture("-left")));

        scene->player->x = 1300;
        game.frames(200);
        const Pixels middle = picture("-middle");
        CHECK(covered(middle));
        const double unit = game.shell->viewportScale; // the button is 20 units from both edges
        // Measures in units from the right and bottom edges. In the wide window 24 units are 40.5
        // pixels, so at(24, 24) reads column 1879 of row 1039, inside the button; 16 units fall
        // into the margin beside or below it.
        const auto at = [&](double right, double up) {
            return middle.row(int(shape.height - up * unit))[int(shape.width - right * unit)];
        };
        CHECK(at(24, 24) == 0xFFFF0000);
        CHECK(at(16, 24) != 0xFFFF0000);
        CHECK(at(24, 16) != 0xFFFF0000);

        scene->player->x = 2400;
        game.frames(200);
        CHECK(covered(picture("-right")));
        game.shell->camera->camera->scaleTarget = 1.5 * scene->scale;
        game.frames(400);
        CHECK(covered(picture("-near")));
        game.shell->camera->camera->scaleTarget = scene->scale;
        // Thirty frames against the 400 above: this picture is meant to fall into the zooming out,
        // not after it.
        game.frames(30);
        CHECK(covered(picture("-zooming")));
        scene->remove();
        // The shell still refers to the camera system that addCamera() put there, which belonged
        // to the scene just removed.
        game.shell->camera = nullptr;
    }
}
