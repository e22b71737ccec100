/*
 * Runs scripted stories in a small scene and checks when they start, wait and finish. Stories and
 * awaited actions advance with the frames that the tests play, so what a test sees depends on how
 * many frames it lets pass. Locks on input, controls and camera are objects whose release gives
 * back what they took. Missing clips, sounds and scenes must let a story go on instead of leaving
 * it waiting.
 */
#include "game/scene/ScriptedGroup.h"

#include "engine/components/Id.h"
#include "engine/components/Spatial.h"
#include "engine/managers/SoundFiles.h"
#include "engine/systems/AudioSystem.h"
#include "game/components/input/Input.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/timeline/Timeline.h"
#include "game/group/CameraGroup.h"
#include "game/util/AudioUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "support/drawn.h"
#include "support/scenes.h"
#include "support/traces.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

// The using declarations open the scene's scripting calls to the tests, which act from outside the
// class.
struct Theatre : Scene {
    using Scene::announce, Scene::clip, Scene::event, Scene::lockCamera, Scene::lockControls, Scene::sound,
        Scene::speak, Scene::store;
    std::string log;
    int chirps = 0;

    void load() override {
        // The star's text becomes the first argument of `use` and the 1 its number of seconds.
        on("use_*", &Theatre::use, 1);
        loaded();
    }
    Story use(std::string event, int seconds) {
        log += event + ' ';
        // "use_again" matches the same pattern, so this call starts a story for "again". That one
        // announces it once more, which is ignored because a story for "again" is already running.
        announce("use_again");
        await(wait(seconds));
    }
    Story chirp() {
        // The count rises only after the clip's play is over. If a missing clip were over at once,
        // this loop would never give control back.
        for (;; ++chirps) await(clip("bird").play());
    }
};

struct Curtain : ScriptedGroup {
    Story fall() {
        // The lock lives in the suspended story, so it is released when the story ends or is
        // destroyed with its group.
        const auto locked = blockInput();
        await(wait(100));
    }
};

struct TheatreGame : SceneGame {
    Ref<Theatre> scene = make<Theatre>();
    TheatreGame() {
        shell->island = "test";
        scene->groupPrefix = "theatre/";
        scenes->loadScene(Ref<Object>(scene), {.fadeIn = 0});
        REQUIRE(until([&] { return scene->isReady(); }));
    }
    bool inputLocked() const { return SceneUtil::getInput(scene)->lockInput; }
    // The Spatial is there so that the camera can follow the actor.
    Ref<Entity> addActor() const {
        const auto actor = make<Entity>();
        actor->add<Spatial>();
        scene->addEntity(actor);
        return actor;
    }
};

} // namespace

TEST_CASE_FIXTURE(TheatreGame, "`on` hands over what the star stands for, and starts one story for each") {
    // "user" lacks the underscore and does not match. The second "use_key" comes while the first
    // story still waits, so the log gets "key again map" and no second "key".
    for (const char* event : {"user", "use_key", "use_key", "use_map"}) scene->announce(event);
    // This outlasts the one-second wait, so "use_key" can start a story again.
    frames(70);
    scene->announce("use_key");
    CHECK(scene->log == "key again map key again ");
    CHECK_FALSE(shell->checkEvent("use_key"));
}

TEST_CASE_FIXTURE(TheatreGame, "an awaited event completes when it happens, not when it is replayed") {
    // An event stored before the wait begins must not complete it; only the later announcement
    // does.
    scene->store("right");
    scene->store("other");
    const Done right = scene->event("right");
    shell->removeEvent("other");
    CHECK_FALSE(right.isOver());
    scene->announce("right");
    CHECK(right.isOver());
}

TEST_CASE_FIXTURE(TheatreGame, "overlapping locks hold until the last is released, even by a popup that closes") {
    shell->player = addActor();
    const MotionControl* control = shell->player->add<MotionControl>();
    const auto curtain = scene->addChildGroup(make<Curtain>());
    // The story waits 100 seconds, far longer than the test plays, so its input lock can end only
    // through the removal of the group.
    curtain->fall();
    // These two locks act on the player's MotionControl, while the curtain's acts on the scene's
    // Input; each is checked separately.
    ScopedLock first = scene->lockControls(), second = scene->lockControls();
    first.release();
    CHECK(control->lockInput);
    second.release();
    CHECK_FALSE(control->lockInput);
    CHECK(inputLocked());
    curtain->remove();
    frames(2);
    CHECK_FALSE(inputLocked());
}

TEST_CASE_FIXTURE(TheatreGame, "the camera returns to its own target, in whichever order its locks are released") {
    const auto view = scene->addChildGroup(make<CameraGroup>());
    view->create({0, 0, 2000, 2000});
    const Ref<Entity> hero = addActor(), boat = addActor(), gull = addActor();
    view->setTarget(hero->get<Spatial>());
    ScopedLock first = scene->lockCamera(boat), second = scene->lockCamera(gull);
    // The boat's lock lies beneath the gull's, so releasing it must not move the camera, nor may
    // the boat return when the gull's lock goes.
    first.release();
    CHECK(view->target() == gull->get<Spatial>());
    {
        // A lock can also hold the camera on a bare point; leaving the block returns it to the
        // gull, not to the hero.
        const ScopedLock stage = scene->lockCamera(Point{700, 300});
        CHECK(view->target()->position() == Point{700, 300});
    }
    CHECK(view->target() == gull->get<Spatial>());
    second.release();
    CHECK(view->target() == hero->get<Spatial>());
}

TEST_CASE_FIXTURE(TheatreGame, "whoever goes to a scene that does not exist stays, and his story goes on") {
    const Done stays = scene->goTo(SceneTarget("game.scenes.nowhere.Nowhere"));
    frames(3);
    CHECK(stays.isOver());
    CHECK(scene->isReady());
}

TEST_CASE_FIXTURE(TheatreGame, "new art lies on the scene's layer, unless it lies somewhere already") {
    const auto shelf = make<Container>();
    // `book` already lies on the shelf and must stay there, while `loose` has no parent and goes
    // to the scene's own container.
    const Ref<Container> book = shelf->add(make<Container>()), loose = make<Container>();
    CHECK(scene->addArt(book).art() == book);
    scene->addArt(loose);
    CHECK(book->parent() == shelf);
    CHECK(loose->parent() == scene->groupContainer);
    Traces traces;
    // A missing clip still yields art, an empty container, so it can be used like any other.
    CHECK(scene->clip("missing").art()->children().empty());
}

TEST_CASE_FIXTURE(TheatreGame, "a sound completes when it ends, is stopped or is missing") {
    const auto files = make<SoundFiles>();
    shell->getManager<SoundManager>()->files = {files.get(), &SoundFiles::load};
    scene->addSystem<AudioSystem>();
    const Done spoken = scene->speak("cat.mp3"), stopped = scene->sound("effects/bell.mp3");
    const Done missing = scene->sound("effects/missing.mp3");
    frame();
    CHECK(files->requests.back().path == "sound/speech/" + shell->preferredLanguage() + "/cat.mp3");
    Traces traces;
    // Only the delivery shows that a file is missing, so the warning is expected here and not at
    // the request.
    files->arrive();
    CHECK(traces.last() == "warning: no sound \"effects/missing.mp3\"");
    // Part of the file name is enough to find the sound to stop. Three frames later the speech
    // must still be playing, which shows that the stop did not reach it.
    AudioUtils::stop(scene, "bell");
    frames(3);
    CHECK(missing.isOver());
    CHECK(stopped.isOver());
    CHECK_FALSE(spoken.isOver());
    frames(30);
    CHECK(spoken.isOver());
}

TEST_CASE_FIXTURE(TheatreGame, "a loop over a missing clip takes a frame per round and warns once") {
    Traces traces;
    scene->chirp();
    // Counted before any frame passes, so the later rounds must add no warning to those of the
    // first.
    const size_t warnings = traces.count();
    frames(5);
    CHECK(scene->chirps == 5);
    CHECK(warnings > 0);
    CHECK(traces.count() == warnings);
}

TEST_CASE_FIXTURE(TheatreGame, "a clip that already is an entity can be played") {
    const Ref<Entity> hit = EntityUtils::createSpatialEntity(scene, scene->groupContainer->add(film(5)));
    hit->add<Id>("bridge");
    // The wait for "ending" is set up before the clip plays, so the label cannot be passed
    // unnoticed.
    const Done played = scene->clip("bridge").reaches("ending");
    scene->clip("bridge").play();
    frame();
    CHECK(hit->has<Timeline>());
    CHECK_FALSE(played.isOver());
    frames(20);
    CHECK(played.isOver());
}
