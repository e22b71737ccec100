/*
 * Takes a player through small scenes and checks what remains of each journey: the current scene,
 * the way back, the profile and the fades. Scenes are requested by registered name, so Journeys
 * registers the classes before anything loads. Its go() makes a request and runs the game until
 * the Diary has counted one more arrival, and that count also shows which scenes were passed
 * through without being announced. Two tests compare the living objects before and after long
 * runs.
 */
#include "game/managers/SceneManager.h"

#include "engine/components/Display.h"
#include "engine/components/Interaction.h"
#include "engine/components/Sleep.h"
#include "engine/systems/AudioSystem.h"
#include "engine/systems/PerformanceMonitorSystem.h"
#include "engine/util/ScreenEffects.h"
#include "game/components/input/Input.h"
#include "game/data/ProxyUtils.h"
#include "game/data/island/IslandEvents.h"
#include "game/data/scene/SceneData.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "platform/base/Error.h"
#include "platform/base/census.h"
#include "support/box.h"
#include "support/scenes.h"
#include "support/traces.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

// A scene with a ball and a timer, at which the player can be again.
class Meadow : public Scene {
public:
    // Scene::loaded() comes last, when data, entity, listener and timer are in place. The start
    // position fills in what an Arrival leaves open: a request with x alone gets y 500 from here.
    void loaded() override {
        sceneData = make<SceneData>();
        sceneData->startPosition = Point{300, 500};
        sceneData->startDirection = "left";
        EntityUtils::createMovingEntity(this, nullptr, groupContainer);
        on("rain", &Meadow::rain);
        wait(100);
        Scene::loaded();
    }
    void rain() { ++rains; }
    int rains = 0;
};
class Street : public Meadow {};
class Shop : public Meadow {}; // where nobody can stay
class Gate : public Scene {    // sends the player on
public:
    // Requests the next scene instead of loading, and does not call loaded(), so the gate itself
    // never becomes ready.
    void load() override { shellApi->loadScene(onwards); }
    // Static, because the scene is made from its name and the test has no object to set it on.
    static inline std::string onwards;
};

class Detour : public Meadow { // Sends the player on, and then finishes loading.
public:
    void loaded() override {
        shellApi->loadScene("game.scenes.test.shop.Shop", {.x = 77});
        Meadow::loaded();
    }
};
class Dawdler : public Scene { // Takes five seconds to load, during which something else throws.
public:
    void load() override {
        // The error comes from a later callback and not from load() itself, so it must not count
        // as a failure of this scene.
        later({this, [] { throw Error("unrelated"); }});
        after(5, {this, &Dawdler::loaded});
    }
};
// Scenes are requested by these names. The third part is the island, test or family, which puts
// Street on another island than Meadow. In the profile the last dot is written as two colons.
void describe(ClassOf<Detour>& c) { c.named("game.scenes.test.detour.Detour").kind(Kind::Scene); }
void describe(ClassOf<Dawdler>& c) { c.named("game.scenes.test.dawdler.Dawdler").kind(Kind::Scene); }
class Trap : public Scene {
public:
    void loaded() override { throw Error("the floor is missing"); }
};

class Atlas : public Scene { // Its art is damaged until it is copied anew.
public:
    void loaded() override {
        if (++tries == 1) throw Error("the sea is missing");
        Scene::loaded();
    }
    // Static, so that the count outlives the scene object that threw.
    static inline int tries = 0;
};
void describe(ClassOf<Atlas>& c) { c.named("game.scenes.test.atlas.Atlas").kind(Kind::Scene); }

void describe(ClassOf<Meadow>& c) { c.named("game.scenes.test.meadow.Meadow").kind(Kind::Scene); }
void describe(ClassOf<Street>& c) { c.named("game.scenes.family.street.Street").kind(Kind::Scene); }
void describe(ClassOf<Shop>& c) { c.named("game.scenes.test.shop.Shop").kind(Kind::Scene); }
void describe(ClassOf<Gate>& c) { c.named("game.scenes.test.gate.Gate").kind(Kind::Scene); }

void describe(ClassOf<Trap>& c) { c.named("game.scenes.test.trap.Trap").kind(Kind::Scene); }

struct StandInEvents : IslandEvents {};
void describe(ClassOf<StandInEvents>& c) { c.named("game.scenes.family.StandInEvents").kind(Kind::IslandEvents); }

constexpr char meadow[] = "game.scenes.test.meadow.Meadow", street[] = "game.scenes.family.street.Street",
               shop[] = "game.scenes.test.shop.Shop", gate[] = "game.scenes.test.gate.Gate",
               trap[] = "game.scenes.test.trap.Trap";

struct Diary : Object {
    int arrivals = 0, failures = 0;
    void arrived() { ++arrivals; }
    bool heardEvent = false;
    void eventHeard() { heardEvent = true; }
    void failed() { ++failures; }
};

struct Journeys : SceneGame {
    Ref<Diary> diary = make<Diary>();

    Journeys() {
        registerClasses<Meadow, Street, Shop, Gate, Detour, Dawdler, Trap, Atlas, StandInEvents>();
        scenes->sceneLoaded.add(diary.get(), &Diary::arrived);
    }
    std::string here() const { return scenes->currentScene() ? shortName(scenes->currentScene()->exactClass()) : ""; }
    // Null when the current scene is not a Meadow or derived from it, such as Dawdler or Trap.
    Ref<Meadow> scene() const { return dynamic_cast<Meadow*>(scenes->currentScene().get()); }
    // The count is taken when the call begins, so an earlier arrival does not satisfy it. Call it
    // after the request, before running frames that might finish the load.
    bool arrives() {
        return until([&, before = diary->arrivals] { return diary->arrivals > before; });
    }
    bool go(const char* to, Arrival arrival = {}) {
        shell->loadScene(to, std::move(arrival));
        return arrives();
    }
    Ref<ProfileData> player() const { return shell->currentProfile(); }
};

} // namespace

TEST_CASE("from scene to scene: the old one fades out and goes, the next one fades in, and the way back is known") {
    Journeys game;
    // What is given here comes back as the previous scene below: x 120.7 as 120, without its
    // fraction, and right instead of the scene's own left. No y is given, so it is the 500 of the
    // scene data.
    REQUIRE(game.go(meadow, {.x = 120.7, .direction = "right"}));
    CHECK((game.player()->scene == "game.scenes.test.meadow::Meadow" && game.player()->island == "test"));
    CHECK(game.player()->lastScene["test"] == "game.scenes.test.meadow::Meadow");
    CHECK(game.scenes->previousScene.empty());
    const Ref<Container> cover = game.scene()->screenEffects->box();
    game.frames(20);
    CHECK((cover->alpha() > 0.2 && cover->alpha() < 0.8));
    game.frames(30);
    CHECK(!cover->visible());

    // A weak reference, so that the test does not keep the old scene alive. The check on it after
    // the arrival shows that the scene was really deleted.
    const Weak<Scene> old = game.scenes->currentScene();
    game.shell->loadScene(shop, {.fadeOut = 0.2});
    game.frames(9);
    CHECK((cover->alpha() > 0.5 && game.here() == "Meadow"));
    REQUIRE(game.arrives());
    CHECK((!old && game.here() == "Shop"));
    CHECK(game.shell->screenManager()->sceneContainer->numChildren() == 4); // three layers, and where the pointer is
    CHECK((game.scenes->previousScene == "game.scenes.test.meadow::Meadow" && game.scenes->previousSceneX == 120));
    CHECK((game.scenes->previousSceneY == 500 && game.scenes->previousSceneDirection == "right"));

    // With saveLocation off, the shop is not remembered on leaving, so the meadow stays the
    // previous scene although the player has just come from the shop.
    game.scene()->sceneData->saveLocation = false;
    REQUIRE(game.go(meadow));
    CHECK(game.scenes->previousScene == "game.scenes.test.meadow::Meadow"); // nobody comes back to the shop

    game.shell->profileManager()->create("another child", true);
    CHECK(game.scenes->previousScene.empty());
}

TEST_CASE("a new request replaces the pending one") {
    Journeys game;
    REQUIRE(game.go(meadow));
    game.frames(60);
    game.shell->loadScene(shop);
    game.frames(5);
    game.shell->loadScene(street); // while the meadow fades out
    REQUIRE(game.arrives());
    CHECK((game.here() == "Street" && game.shell->island == "family"));

    Gate::onwards = meadow; // a scene that sends the player on while it loads
    REQUIRE(game.go(gate));
    // The arrivals so far are meadow, street and meadow again. The gate added none, and neither
    // did the shop, whose request was replaced.
    CHECK((game.here() == "Meadow" && game.diary->arrivals == 3));
    CHECK(game.scenes->previousScene == "game.scenes.family.street::Street"); // he never was at the gate
    Gate::onwards = street;                                                   // on another island
    REQUIRE(game.go(gate));
    CHECK((game.here() == "Street" && game.diary->arrivals == 4));
    game.frames(60);
    CHECK((game.here() == "Street" && game.diary->arrivals == 4));
}

TEST_CASE("an unknown scene changes nothing") {
    Journeys game;
    REQUIRE(game.go(meadow));
    Arrival arrival;
    arrival.onFailure = {game.diary.get(), &Diary::failed};
    game.shell->loadScene("game.scenes.family.cave.Cave", std::move(arrival));
    // The failure is not reported from within loadScene() but during later frames. The island
    // stays test, although the name asked for lies on family.
    CHECK(game.diary->failures == 0);
    game.frames(60);
    CHECK((game.diary->failures == 1 && game.here() == "Meadow" && game.shell->island == "test"));
}

TEST_CASE("a scene that throws while loading does not trap the player") {
    Journeys game;
    game.data->defaultScene = meadow;
    REQUIRE(game.go(street));
    REQUIRE(game.go(trap));
    CHECK(game.here() == "Meadow");
    // Now the fallback fails as well. The journey still has to end: an arrival is announced, and
    // the scene that threw stays the current one.
    game.data->defaultScene = trap; // there is nowhere else to go
    REQUIRE(game.go(trap));
    CHECK(game.here() == "Trap");
}

TEST_CASE("a map that can't be made gets its files anew, and another try") {
    Journeys game;
    const std::string system = std::exchange(AppConfig::mobileOS, AppConfig::ANDROID);
    // The fallback is the failing scene itself: the first try throws, and the second one, counted
    // by tries, succeeds.
    game.data->defaultScene = "game.scenes.test.atlas.Atlas";
    REQUIRE(game.go("game.scenes.test.atlas.Atlas"));
    CHECK(Atlas::tries == 2);
    AppConfig::mobileOS = system;
}

TEST_CASE("during an island change the old scene is paused and gets no events") {
    Journeys game;
    const std::string folder = "data/scenes/family/";
    Disk::put(game.content / folder / "island.xml",
              R"(<island><name>Family</name><eventsClass>game.scenes.family.StandInEvents</eventsClass>
                 <itemIdMap><item id="net">7</item></itemIdMap><permanentEvents><event>met_rita</event></permanentEvents>
                 <firstScene><scene>game.scenes.family.street.Street</scene><x>40</x></firstScene></island>)");
    // Rain follows from clouds and is only announced, not stored. The player already has clouds on
    // family, so the change of island can set off the very event that the old meadow listens for.
    // Its count must stay at 1.
    Disk::put(game.content / folder / "eventGroups.xml",
              R"(<groups><group event="rain" onlyTrigger="true"><event type="clouds"/></group></groups>)");
    Disk::put(game.content / "data/languages/en/islands/family/language.xml",
              "<language><island><hello>Hello</hello></island></language>");
    game.player()->events["family"] = {"clouds"};

    REQUIRE(game.go(meadow));
    game.shell->triggerEvent("rain");
    // Held here, so that the old scene can still be asked for its count after the player has left
    // it.
    const Ref<Meadow> old = game.scene();
    CHECK(old->rains == 1);
    game.shell->eventTriggered().addOnce(game.diary.get(), &Diary::eventHeard);
    game.shell->loadScene(street);
    // This holds as soon as loadScene() returns, well before the arrival: the shell is already on
    // the new island.
    CHECK((old->paused() && game.shell->inputEntity->get<Input>()->lockInput && game.shell->island == "family"));
    game.shell->getItem("shell"); // a late gift of the old scene
    REQUIRE(game.arrives());
    CHECK(old->rains == 1);
    // The shell was given when the island was already family, yet it is stored under test, where
    // the scene that gave it belongs.
    CHECK(game.player()->items["test"] == ProfileData::Names{"shell"});

    CHECK(game.diary->heardEvent); // It does not belong to the old scene.
    CHECK(game.shell->islandName == "Family");
    CHECK(dynamic_cast<StandInEvents*>(game.shell->islandEvents.get()));
    CHECK(game.shell->islandEvents->sceneEntrance->destinationSceneX == 40);
    CHECK(game.shell->languageManager()->get("island.hello") == "Hello");
    CHECK(ProxyUtils::itemToIdMap["family"]["net"] == 7);
    CHECK(!game.shell->getItem("shell")); // is none of this island
    CHECK(game.shell->getItem("net"));

    // The start is the firstScene of island.xml, with x 40. The clouds and the net are gone
    // afterwards.
    game.shell->resetIsland(); // and the player begins where it begins
    REQUIRE(game.arrives());
    CHECK((game.here() == "Street" && game.player()->lastX == 40));
    CHECK((game.player()->events["family"].empty() && game.player()->items["family"].empty()));

    REQUIRE(game.go(meadow)); // has no data: any item is welcome
    CHECK(game.shell->getItem("pearl"));
    CHECK(game.shell->islandName == "Family");
}

// Counts the live objects by class, and the listeners.
static std::string living(const Journeys& game) {
    std::string all;
    // One line for each class, so that when two results differ, the text shows which class has
    // grown.
    for (const auto& [of, live] : census()) all += readableName(*of->type) + " " + std::to_string(live) + "\n";
    for (const size_t count : {game.engine->entities().size(), game.engine->systems().size(),
                               game.shell->eventTriggered().numListeners(), game.engine->updateComplete.numListeners()})
        all += std::to_string(count) + " ";
    return all;
}

TEST_CASE("two hundred scenes leave nothing behind") {
    Journeys game;
    const auto travel = [&](int scenes) {
        // Both trips have an even number of scenes, so they end with an odd i in the meadow, and
        // the counts are taken in the same kind of scene. The first 20 scenes give things that are
        // made just once the time to appear before the first count.
        for (int i = 0; i < scenes; ++i) REQUIRE(game.go(i % 2 ? meadow : street));
        game.frames(60); // it has faded in
    };
    travel(20);
    const std::string before = living(game);
    travel(200);
    CHECK(living(game) == before);
}

TEST_CASE("a thousand panels leave nothing behind") {
    struct Panel : DisplayGroup {
        using DisplayGroup::DisplayGroup;
        void loaded() override {
            // These are things a panel has to let go of when it is removed: entities with click
            // listeners, a drawing, a bitmap, and a listener on the shell's signal, which lives
            // longer than the panel.
            for (int i = 0; i < 50; ++i) {
                const Ref<Entity> entity = EntityUtils::createMovingEntity(this, nullptr, groupContainer);
                InteractionCreator::addToEntity(entity)->click.add(this, &Panel::picked);
                entity->add<Sleep>();
            }
            groupContainer->drawing().beginFill(0xFF).rectangle(0, 0, 20, 20).endFill();
            convertToBitmapSprite(groupContainer->add(box(30, 30)));
            shellApi->eventTriggered().add(this, &Panel::picked);
            DisplayGroup::loaded();
        }
        void picked() {}
    };
    Journeys game;
    REQUIRE(game.go(meadow));
    game.frames(60);
    std::string before;
    for (int i = 0; i < 1020; ++i) {
        // Twenty panels come before the first count, and a thousand after it.
        if (i == 20) before = living(game);
        const auto panel = game.scene()->addChildGroup(make<Panel>(game.scene()->overlayContainer));
        panel->loaded();
        // Every hundredth panel lives through a frame before it goes; the others are removed right
        // after loading. Neither way may leave anything behind.
        if (i % 100 == 0) game.frame();
        panel->remove();
        game.frame();
    }
    CHECK(living(game) == before);
}

TEST_CASE("a slow load survives an unrelated exception") {
    Journeys game;
    // If the unrelated error were taken for a failed load, the player would land in this default
    // scene, and here() would say Meadow.
    game.data->defaultScene = meadow;
    REQUIRE(game.go("game.scenes.test.dawdler.Dawdler"));
    CHECK(game.here() == "Dawdler");
}

TEST_CASE("a scene that redirects the player before it is ready is never announced or recorded") {
    Journeys game;
    REQUIRE(game.go(meadow));
    REQUIRE(game.go("game.scenes.test.detour.Detour"));
    CHECK(game.here() == "Shop");
    // The two arrivals are the first meadow and the shop. Although the detour finished its loading
    // after the request, it is neither counted nor the previous scene, and the x of 77 given with
    // the request still reaches the shop.
    CHECK(game.diary->arrivals == 2);
    CHECK(game.scenes->previousScene == "game.scenes.test.meadow::Meadow");
    CHECK(game.player()->lastScene["test"] == "game.scenes.test.shop::Shop");
    CHECK(game.player()->lastX == 77);
}
