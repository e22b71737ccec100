/*
 * Runs whole scenes from files written on the spot, to test loading, doors, interactions and solid
 * things. The scene classes share one implementation, whose player is a plain box, and differ in
 * name and folder. A test writes the doors, loads the yard, taps or moves the player, and waits
 * until the expected scene has arrived. Files must be in place before the scene that reads them is
 * loaded, but a destination's doors may still be written while the yard is open.
 */
#include "art-compiler/writer/writer.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionControlBase.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/scene/template/PlatformerGameScene.h"
#include "game/systems/motion/MotionControlBaseSystem.h"
#include "game/systems/motion/MoveToTargetSystem.h"
#include "game/util/InteractionCreator.h"
#include "platform/data/classes.h"
#include "platform/input/Pointer.h"
#include "support/avatarLevel.h"
#include "support/level.h"
#include "support/scenes.h"
#include "support/traces.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

// A scene whose player is a box that flies to its targets.
class Yard : public PlatformerGameScene {
public:
    using GameScene::clip, GameScene::door, GameScene::store;
    int timesLoaded = 0, calls = 0;
    void count() { ++calls; }

    // Counts before handing on to the base class, so a second call would show even if the base
    // ignored it.
    void loaded() override {
        ++timesLoaded;
        PlatformerGameScene::loaded();
    }

private:
    // Stands in for the loading of real characters. The box becomes the shell's player before
    // allCharactersLoaded() reports that the characters are there, since what follows may look for
    // him.
    void addCharacters() override {
        const auto art = make<Clip>();
        art->drawing().beginFill(0).rectangle(-10, -20, 20, 40).endFill();
        art->setPosition({100, 300});
        const Ref<Entity> box = EntityUtils::createMovingEntity(this, art, hitContainer());
        box->add<Id>("player");
        box->add<MotionControlBase>(2000, true)->minDistanceMultiplier = 0;
        box->get<Motion>()->maxVelocity = {400, 400};
        MotionUtils::addColliders<MotionControl, MotionTarget, ZoneCollider>(box);
        MotionUtils::addColliders(box);
        addSystem<MotionControlBaseSystem>();
        addSystem<MoveToTargetSystem>();
        shellApi->player = box;
        allCharactersLoaded();
    }
};
// A separate type for each destination gives it its own registered name, by which doors and
// arrivesIn() tell the scenes apart.
class Shed : public Yard {};
class Cellar : public Yard {};

struct Estate : SceneGame {
    Pointer finger{*stage, Pointer::Touch};

    Estate() {
        if (!classOf<Yard>.data) {
            ClassOf<Yard>().named("game.scenes.test.yard.Yard").kind(Kind::Scene);
            ClassOf<Shed>().named("game.scenes.test.shed.Shed").kind(Kind::Scene);
            ClassOf<Cellar>().named("game.scenes.test.cellar.Cellar").kind(Kind::Scene);
        }
        put(content / "data/scenes/shared/dialog.xml", "<dialogs/>");
        // Doors may lead to any of the three scenes, so each folder gets a complete set of files
        // at once.
        for (const char* folder : {"yard", "shed", "cellar"}) write(folder, "");
    }

    void file(const std::string& path, const std::string& text) { put(content / "data/scenes/test" / path, text); }
    // Puts the same gate, lever and wall into any folder and replaces its doors and description,
    // so a later call undoes special files written before.
    void write(const std::string& folder, const std::string& doors) {
        const std::string art = hitClip("gate", 600, 300, 80, 120) + hitClip("lever", 400, 300, 40, 40) +
                                hitClip("wall1", 800, 300, 40, 600);
        put(content / "assets/scenes/test" / folder / "interactive.swf",
            art::writeClip(
                *art::readSvg("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 960 640'>" + art + "</svg>")));
        file(folder + "/doors.xml", "<doors>" + doors + "</doors>");
        file(folder + "/scene.xml", std::string("<scene><data>doors.xml</data><player/>") + layers + "</scene>");
    }
    static constexpr char layers[] =
        "<cameraLimits><left>0</left><top>0</top><right>960</right><bottom>640</bottom></cameraLimits>"
        "<layers><layer hit='true'><asset>interactive.swf</asset><rate>1</rate></layer></layers>";

    static std::string gate(const std::string& scene, const std::string& attributes = "",
                            const std::string& more = "") {
        return fmt::format("<door id='gate' {}><scene>{}</scene>{}</door>", attributes, scene, more);
    }
    // Look the scene up again after a change of scenes, as the reference belongs to the one that
    // was current. The cast throws if that is not a yard.
    Yard& scene() const { return dynamic_cast<Yard&>(*scenes->currentScene()); }
    // A scene that is about to be removed does not count. Otherwise loading the yard from the yard
    // would seem finished while the old one is still fading out. The extra 60 frames let the new
    // scene settle before the test goes on.
    bool arrivesIn(std::string_view name) {
        const bool arrived = until([&] {
            const Ref<Scene>& scene = scenes->currentScene();
            return scene && scene->isReady() && !scene->removalPending && shortName(scene->exactClass()) == name;
        });
        frames(60);
        return arrived;
    }
    void enterYard(const std::string& doors) {
        write("yard", doors);
        shell->loadScene("game.scenes.test.yard.Yard");
        REQUIRE(arrivesIn("Yard"));
    }
    // Frames pass between press and release, so that the engine sees the pointer in both states.
    void tap(Point position) {
        finger.press(position);
        frames(2);
        finger.release();
        frames(2);
    }
    void tapGate() { tap({600, 300}); }
};

const std::string toShed = "game.scenes.test.shed.Shed", toCellar = "game.scenes.test.cellar.Cellar";

} // namespace

TEST_CASE_FIXTURE(Estate, "a scene loads exactly once with any combination of optional files") {
    // The hits file is broken on purpose: a scene has to finish loading even when one of its files
    // cannot be parsed.
    const std::pair<const char*, const char*> files[] = {
        {"doors.xml", "<doors/>"}, {"hits.xml", "<hits><broken"}, {"sounds.xml", "<sounds/>"}};
    for (const auto& [name, text] : files) file(std::string("yard/") + name, text);
    // Bits 0 to 2 list the files, bit 3 adds the layers and bit 4 the player. Mask 13, for
    // example, is 1 + 4 + 8: doors.xml and sounds.xml with layers, but no player.
    for (int mask = 0; mask < 32; ++mask) {
        CAPTURE(mask);
        std::string listed;
        for (int i = 0; i < 3; ++i)
            if (mask >> i & 1) listed += (listed.empty() ? "" : ",") + std::string(files[i].first);
        file("yard/scene.xml", fmt::format("<scene><data>{}</data>{}{}</scene>", listed, mask & 8 ? layers : "",
                                           mask & 16 ? "<player/>" : ""));
        shell->loadScene("game.scenes.test.yard.Yard", {.fadeIn = 0, .fadeOut = 0});
        REQUIRE(arrivesIn("Yard"));
        CHECK(scene().timesLoaded == 1);
        // doors.xml is on disk in every round, so the group must depend on the listing and not on
        // the file's existence.
        CHECK(bool(scene().getGroupById("doorGroup")) == bool(mask & 1));
        CHECK(shell->defaultCursor() == "navigationArrow");
    }
}

TEST_CASE_FIXTURE(Estate, "a door leads elsewhere once an event is stored, and previousScene leads back") {
    write("shed", gate("previousScene"));
    // Both entries have the id "gate". The first holds until "flooded" is stored; then the second
    // takes its place, without the scene being loaded again.
    enterYard(gate(toShed, "", "<x>70</x>") + gate(toCellar, "event='flooded'"));
    tapGate();
    REQUIRE(arrivesIn("Shed"));
    CHECK(shell->currentProfile()->lastX == 70);
    tapGate();
    REQUIRE(arrivesIn("Yard"));
    scene().store("flooded");
    tapGate();
    CHECK(arrivesIn("Cellar"));
}

TEST_CASE_FIXTURE(Estate, "a door that is reached while the scene fades out leads nowhere") {
    enterYard(gate(toShed, "", "<openOnHit>true</openOnHit>"));
    shell->loadScene(toCellar, {.fadeOut = 1});
    frames(5);
    // The box lands on a door that opens on touch while the way to the cellar is already under
    // way. The first request has to win.
    Thing(shell->player).put({600, 300});
    CHECK(arrivesIn("Cellar"));
}

TEST_CASE_FIXTURE(Estate, "a door appears when its event is announced, and skips a connecting scene") {
    enterYard(gate(toShed, "triggeredByEvent='dug'",
                   "<connectingSceneDoors>" + gate("game.scenes.test.yard.Yard") + "</connectingSceneDoors>"));
    CHECK_FALSE(scene().door("gate"));
    shell->triggerEvent("dug");
    // The shed's own file sends its gate to the cellar, so an arrival in the yard can come only
    // from the list handed over.
    write("shed", gate(toCellar));
    tapGate();
    REQUIRE(arrivesIn("Shed"));
    tapGate(); // The list that was handed over redirects this door.
    CHECK(arrivesIn("Yard"));
}

TEST_CASE_FIXTURE(Estate, "a door that leads nowhere traces once, and leaves the player free") {
    for (const char* destination : {"", "previousScene", "game.scenes.test.nowhere.Nowhere"}) {
        CAPTURE(destination);
        enterYard(gate(destination, "", "<openOnHit>true</openOnHit>"));
        // Cleared after entering, because the later rounds load the yard from another yard and
        // would have somewhere to go back to.
        scenes->previousScene.clear();
        // Starts counting after the scene has loaded. The player then stays on the door for 60
        // frames, and the single trace shows that it is not tried again and again.
        const Traces traces;
        Thing(shell->player).put({600, 300});
        frames(60);
        CHECK(traces.count() == 1);
        CHECK_FALSE(shell->player->get<MotionControl>()->lockInput);
    }
}

TEST_CASE_FIXTURE(Estate, "a scene takes a door over, and gives it back") {
    enterYard(gate(toShed));
    // Reaching the gate now calls the scene instead of leaving it, and the scene must still be
    // there 60 frames later.
    scene().door("gate").onReached(&scene(), &Yard::count);
    tapGate();
    REQUIRE(until([&] { return scene().calls == 1; }));
    frames(60);
    CHECK_FALSE(scene().removalPending);
    // The case is run anew from the start for each subcase. After restore() the gate needs another
    // tap, while open() leads to the shed by itself.
    SUBCASE("restore") {
        scene().door("gate").restore();
        tapGate();
    }
    SUBCASE("open") { scene().door("gate").open(); }
    CHECK(arrivesIn("Shed"));
}

TEST_CASE_FIXTURE(Estate, "the player approaches from the near side; a tap while disabled waits") {
    enterYard("");
    const Thing lever = scene().clip("lever");
    lever.onReached(&scene(), &Yard::count);
    SceneInteraction& interaction = *lever->get<SceneInteraction>();
    interaction.offsetX = 50;
    interaction.disabled = true;
    tap({400, 300});
    frames(120);
    CHECK(scene().calls == 0);
    interaction.disabled = false;
    // No second tap is made: the one from the time of being disabled is carried out now.
    REQUIRE(until([&] { return scene().calls == 1; }));
    // The player comes from x 100, left of the lever at 400, so the offset of 50 is taken to the
    // left: 400 - 50 = 350.
    CHECK(interaction.targetX == 350);
    CHECK(shell->player->get<Spatial>()->scaleX < 0);
}

TEST_CASE_FIXTURE(Estate, "a tap on somebody in a popup does not send the scene's player off") {
    enterYard("");
    const auto popup = make<Group>();
    scene().addChildGroup(popup);
    const auto art = make<Clip>();
    art->setPosition({700, 300});
    const Ref<Entity> figure = EntityUtils::createSpatialEntity(popup, art);
    InteractionCreator::addToEntity(figure, {InputKind::Click});
    // Set directly, as a tap would leave it. The figure belongs to the popup's group, so the
    // scene's player must not set out for it.
    figure->add<SceneInteraction>()->activated = true;
    const double x = shell->player->get<Spatial>()->x;
    frames(60);
    CHECK(shell->player->get<Spatial>()->x == x);
}

TEST_CASE_FIXTURE(Estate, "things signal touches and crossings, and stop being solid") {
    enterYard("");
    const Thing player = shell->player, wall = scene().clip("wall1");
    const Done lever = scene().clip("lever").touched(), bump = wall.touched();
    const Done near = player.passes({.rightOf = 200}), beyond = player.passes({.rightOf = 850});
    MotionUtils::moveToTarget(player, {900, 300}, {.minTargetDelta = Point{10, 10}});
    frames(240);
    CHECK(lever.isOver());
    CHECK(bump.isOver());
    CHECK(near.isOver());
    // The wall at 800 stops the flight to 900, so 200 has been passed but 850 has not. The order
    // to move stays in force and takes him on once the wall gives way.
    CHECK_FALSE(beyond.isOver());
    wall.solid(false);
    CHECK(until([&] { return beyond.isOver(); }));
    wall.solid();
    // Made solid again, the wall gets back the kind of hit it had and does not turn into a
    // platform.
    CHECK(wall->has<hit::Wall>());
    CHECK_FALSE(wall->has<hit::Platform>());
}

TEST_CASE("what is absent carries nobody, takes no taps and comes back as it was") {
    AvatarLevel level;
    level.enter("<g id='plank' transform='translate(500 450)'><rect x='-90' width='180' height='9'/></g>");
    const Thing plank = clip(level.scene(), level.scene()->hitContainer(), "plank");
    plank.solid();
    const Done clicked = plank.clicked();
    const auto drop = [&] {
        level.player().put({500, 400});
        level.play(1.5);
        return level.position().y;
    };
    CHECK(drop() < 460);
    plank.setPresent(false);
    CHECK(drop() > 550);
    // The point lies on the plank, which covers 410 to 590 across and 450 to 459 down, and is 60
    // to the side of the player.
    level.tap({560, 454});
    CHECK_FALSE(clicked.isOver());
    plank.setPresent(true);
    // Repeating the call must change nothing. The wait made before the plank was taken away is
    // still the one that the last tap ends.
    plank.setPresent(true);
    CHECK(drop() < 460);
    level.tap({560, 454});
    CHECK(level.ends(clicked, 1));
}
