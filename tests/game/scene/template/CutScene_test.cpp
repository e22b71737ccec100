/*
 * Plays a small drawn film as a cut scene and checks its layout, input lock, labels, sounds,
 * passengers and end. The scene logs labels and endings, while the game fixture draws the film,
 * writes the scene description and loads it. Optional files decide whether there are characters or
 * sounds, and they have to be written before the scene is loaded. The event named in the scene's
 * configuration tells that the story has gone on.
 */
#include "game/scene/template/CutScene.h"

#include "engine/components/Audio.h"
#include "engine/components/Children.h"
#include "engine/components/Display.h"
#include "game/components/input/Input.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/WordBalloon.h"
#include "game/scene/staging.h"
#include "game/util/SceneUtil.h"
#include "support/avatarLevel.h"

using namespace game;

namespace {

class Voyage : public CutScene {
public:
    Voyage() {
        configData("scenes/test/voyage/", "sailed");
        CUT_SCENE_RESOLUTION = {640, 480};
    }
    using CutScene::audioGroup, CutScene::scale, CutScene::sceneAudio, CutScene::screen;
    std::vector<std::string> labels;
    int endings = 0;

private:
    // Runs for films without a player or a captain too, so placeInside has to accept a missing
    // thing. The passengers are placed before the film starts.
    void setUpCharacters() override {
        placeInside(player(), sceneEntity, "boat", {10, 0});
        placeInside(character("captain"), sceneEntity, "bridge", {0, 0});
        start();
    }
    // Labels arrive from the film itself and from clips inside it, such as the boat's "rock". The
    // captain is looked up first because most descriptions here have none.
    void onLabelReached(const std::string& label) override {
        labels.push_back(label);
        if (label == "ahoy" && character("captain")) character("captain").say("ahoy");
    }
    void end() override {
        CutScene::end();
        ++endings;
    }
};

struct VoyageGame : AvatarLevel {
    explicit VoyageGame(Device device = MOUSE) : AvatarLevel(device, 60, {1136, 640}) {
        // Class data outlives a single game, so the class is registered just once however many
        // tests build this fixture.
        if (!classOf<Voyage>.data) ClassOf<Voyage>().named("game.scenes.test.voyage.Voyage").kind(Kind::Scene);
        // The film holds its first frame for 10 and "ahoy" for 22. The boat has its own 8 frames
        // and loops within that time, and the bridge is mirrored and doubled in size.
        draw("scenes/test/voyage/film.swf",
             "<rect width='640' height='480' fill='#0af'/><g data-frame='' data-hold='10'/>"
             "<g data-frame='ahoy' data-hold='22'/>"
             "<g id='boat' transform='translate(200 300)' data-frames='8' data-labels='4: rock'>"
             "<rect width='90' height='20' data-motion='8: y 5'/></g>"
             "<g id='bridge' transform='translate(600 200) scale(-2 2)'><rect width='9' height='9'/></g>");
    }
    // Waits until the scene is ready. The cast relies on the current scene being the one just
    // loaded.
    Ref<Voyage> watch(const std::string& description) {
        put(content / "data/scenes/test/voyage/scene.xml",
            "<scene><assets>film.swf</assets>" + description + "</scene>");
        shell->loadScene(&classOf<Voyage>, {.fadeIn = 0, .fadeOut = 0});
        REQUIRE(until([&] { return shell->currentScene() && shell->currentScene()->isReady(); }));
        return static_cast<Voyage*>(shell->currentScene().get());
    }
};

} // namespace

TEST_CASE("a cut scene plays its clips between black bars, keeps the input locked and ends once") {
    for (const auto device : {AvatarLevel::MOUSE, AvatarLevel::TOUCH}) {
        VoyageGame game(device);
        const Ref<Voyage> voyage = game.watch("");
        CHECK(voyage->scale == doctest::Approx(4.0 / 3));
        // The 640 by 480 picture is scaled by 640 / 480 = 4/3 to a width of 853.33 on a stage 1136
        // wide, which leaves (1136 - 853.33) / 2 = 141.33 for a bar on either side.
        CHECK(voyage->groupContainer->position().x == doctest::Approx(141.33).epsilon(0.01));
        CHECK_FALSE(voyage->audioGroup);
        CHECK_FALSE(game.shell->player);

        game.play(0.6);
        CHECK(SceneUtil::getInput(voyage)->lockInput);
        CHECK(std::ranges::count(voyage->labels, "ahoy") == 1);
        // The boat loops while the film plays, so its label comes repeatedly, unlike the film's
        // own.
        CHECK(std::ranges::count(voyage->labels, "rock") > 1);
        CHECK_FALSE(game.shell->checkEvent("sailed"));

        game.play(3);
        CHECK(voyage->endings == 1);
        CHECK(std::ranges::count(voyage->labels, "ahoy") == 1);
        CHECK(game.shell->checkEvent("sailed"));
    }
}

TEST_CASE("the story goes on without a film whose file is missing") {
    VoyageGame game;
    // The fixture's constructor has already drawn the film, so it is deleted here, before loading.
    std::filesystem::remove(game.content / "assets/scenes/test/voyage/film.swf");
    game.put(game.content / "data/scenes/test/voyage/scene.xml", "<scene><assets>film.swf</assets></scene>");
    game.shell->loadScene(&classOf<Voyage>, {.fadeIn = 0, .fadeOut = 0});
    CHECK(game.within(5, [&] { return game.shell->checkEvent("sailed"); }));
}

TEST_CASE("an event plays the sound that a cut scene lists for its screen") {
    VoyageGame game;
    game.put(game.content / "data/scenes/test/voyage/sounds.xml",
             "<sounds><group type='effects'>"
             "<sound id='cutscene_screen' triggeredByEvent='horn' loop='true'>ping01.mp3</sound></group></sounds>");
    const Ref<Voyage> voyage = game.watch("<data>sounds.xml</data>");
    REQUIRE(voyage->sceneAudio);
    CHECK_FALSE(voyage->sceneAudio->isPlaying("ping01"));
    game.shell->triggerEvent("horn");
    // The sound loops, so it is still playing whenever the condition is polled.
    CHECK(game.within(1, [&] { return voyage->sceneAudio->isPlaying("ping01"); }));
}

TEST_CASE("a cut scene's characters ride in its clips and speak") {
    VoyageGame game;
    const auto folder = game.content / "data/scenes/test/voyage";
    game.put(folder / "npcs.xml", "<npcs><npc id='captain'><position><x>400</x><y>300</y></position>"
                                  "<skin><gender>male</gender></skin></npc></npcs>");
    game.put(folder / "dialog.xml", "<dialogs><npc id='captain'><statement id='ahoy'>Ahoy, all of you down there in "
                                    "the boat!</statement></npc></dialogs>");
    const Ref<Voyage> voyage = game.watch("<data>npcs.xml,dialog.xml</data>"
                                          "<player><defaultPosition><x>50</x><y>60</y></defaultPosition></player>");
    game.play(0.6);
    REQUIRE(game.shell->player);
    CHECK(game.shell->player->get<Display>()->displayObject->parent() == voyage->screen->child<Container>("boat"));
    // This is the offset inside the boat, not the x of 50 that the description gives as the
    // default position.
    CHECK(game.position().x == 10);
    const Ref<Entity> captain = voyage->getEntityById("captain");
    CHECK(captain->get<Dialog>()->speaking);

    game.play(1.5);
    for (const Ref<Entity>& child : captain->get<Children>()->children)
        if (child->has<WordBalloon>()) {
            // The bridge is at x 600 of 640, on the stage 141.33 + 600 * 4/3 = 941.33, about 53
            // from the picture's right edge. A long line centred there would run into the bar
            // unless the balloon is moved. The limits leave about one pixel beyond the picture's
            // edges at 141.33 and 994.67.
            const Rectangle balloon = child->get<Display>()->displayObject->stageBounds();
            CHECK(balloon.left() > 140); // The picture lies between two bars.
            CHECK(balloon.right() < 996);
            CHECK(balloon.top() > -1);
        }
}
