/*
 * Drives drawn art and short stories through simulated time. The town draws a layer, clip() turns
 * its art into things, and stories or tests wait on the results of calls such as move() and
 * play(). Stepping the loop and the engine together carries everything on, and the log that comes
 * back shows which waits ended, and in what order. A story has to be started, and a tap made,
 * before the run that is to take it further.
 */
#include "game/scene/Thing.h"

#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Spatial.h"
#include "engine/components/Tween.h"
#include "engine/systems/CameraSystem.h"
#include "engine/systems/RenderSystem.h"
#include "game/components/timeline/Timeline.h"
#include "game/scene/staging.h"
#include "game/systems/entity/SleepSystem.h"
#include "game/util/EntityUtils.h"
#include "platform/base/Loop.h"
#include "platform/base/Story.h"
#include "platform/input/Pointer.h"
#include "support/drawn.h"
#include "support/game.h"
#include "support/traces.h"

#include <doctest/doctest.h>

using namespace game;
using doctest::Approx;

namespace {

// A lamp that a tap sends up and lights.
struct Street : Group {
    Container* layer = nullptr;
    std::string log;

    Story light() {
        Thing lamp = clip(this, layer, "lamp");
        await(lamp.clicked());
        log += "tapped ";
        await(lamp.move(0.5, {.y = lamp.y() - 100, .alpha = 0.5, .ease = Ease::Linear}));
        // An exact comparison, so await has to return after the tween's last step: one step
        // earlier alpha would not have reached 0.5.
        log += lamp->get<Display>()->alpha == 0.5 ? "up " : "still fading ";
        lamp.setAlpha(0.8); // Nothing of the tween is left to undo this.
        await(lamp.play("glow"));
        log += "lit ";
    }
    // The name is taken by value because the story goes on after this call has returned, when a
    // caller's temporary string is gone.
    Story leave(std::string who) {
        await(clip(this, layer, who).move(100, {.x = 5}));
        log += who + " gone ";
    }
    void tapped(Entity& entity) { log += EntityUtils::getIdName(&entity) + "! "; }
};

struct Town : TestGame {
    Ref<Street> street = shell->groupManager()->create<Street>();
    Pointer finger{*stage, Pointer::Touch};
    Town() {
        // Begins by closing the attribute that the text before it leaves open, so
        // "data-frame='dark" + square is a whole group holding one 40 by 40 box.
        const std::string square = "'><rect x='-20' y='-20' width='40' height='40'/></g>";
        street->layer = shell->screenManager()->sceneContainer->add(drawn(
            "<g id='lamp' transform='translate(100 200)'><g data-frame='dark" + square + "<g data-frame='glow" +
            square + "<g data-frame='stop,bright" + square + "</g><g id='post" + square +
            "<g id='torch' transform='translate(300 200)'><g id='flame' transform='scale(0.5)" + square + "</g>"));
    }
    // The number of steps is rounded up: run(0.25) makes 8 steps of 1/32 s, while run(0.1) makes 4
    // and so lasts 0.125 s.
    std::string run(double seconds) {
        for (int i = 0; i < seconds * 32; ++i) {
            Loop::runDue();
            engine->update(1. / 32);
        }
        return std::exchange(street->log, "");
    }
};

} // namespace

TEST_CASE_FIXTURE(Town, "a scene waits for its things, line by line") {
    street->light();
    CHECK(run(1) == "");
    finger.tap({100, 200});
    CHECK(run(0.25) == "tapped ");
    const Thing lamp = thing(street, "lamp");
    // Halfway through the 0.5 s move from 200 to 100. The tolerance is about 7.5, a little more
    // than the 6.25 that one step covers.
    CHECK(lamp.y() == Approx(150).epsilon(0.05));
    CHECK(run(1) == "up lit ");
    CHECK(lamp.y() == 100);
    CHECK(lamp->get<Display>()->alpha == 0.8);
}

TEST_CASE_FIXTURE(Town, "a missing thing accepts every call and never stops a scene") {
    Traces traces;
    const Thing nobody = thing(street, "nobody");
    CHECK_FALSE(nobody);
    nobody.put({5, 5});
    nobody.hide();
    // Neither wait has anything to wait for, so running the due callbacks is enough to end both,
    // without an engine update.
    const Done ordered = all(nobody.play("on"), nobody.clicked());
    Loop::runDue();
    CHECK(ordered.isOver());
    CHECK(traces.count() == 4);
    CHECK_THROWS_AS(nobody->get<Edge>(), Error);

    const Thing lamp = clip(street, street->layer, "lamp");
    // The lamp stands at x 100 already. A coordinate worked out from a missing thing leaves that
    // axis alone, while y still becomes 7.
    lamp.put({nobody.x() - 100, 7});
    CHECK((lamp.x() == 100 && lamp.y() == 7));
    lamp.put(nobody);
    CHECK(lamp.x() == 100);

    street->leave("nobody");
    // This move would take 100 seconds; what ends the wait below is the removal of the lamp.
    street->leave("lamp");
    CHECK(run(0.1) == "nobody gone ");
    street->removeEntity(lamp);
    CHECK_FALSE(lamp);
    CHECK(run(0.1) == "lamp gone ");
}

TEST_CASE_FIXTURE(Town, "a thing stays awake off screen while a scene waits for it") {
    shell->camera = make<CameraSystem>();
    shell->camera->camera = make<Camera>(shell->viewport(), Rectangle{0, 0, 9000, 640});
    street->addSystem<SleepSystem>();
    const Thing lamp = clip(street, street->layer, "lamp");
    lamp.put({5000, 200});
    run(0.2);
    REQUIRE(lamp->isSleeping());
    // Both waits begin while the lamp sleeps, so they can end only if waiting wakes it. Afterwards
    // it has to fall asleep again.
    const Done there = lamp.move(0.5, {.y = 100}), lit = lamp.play("glow");
    run(1);
    CHECK((there.isOver() && lit.isOver()));
    run(0.2);
    CHECK(lamp->isSleeping());
}

TEST_CASE_FIXTURE(Town, "waiting for art that has only one picture ends at once") {
    const Thing post = clip(street, street->layer, "post");
    REQUIRE(post.frameCount() == 1);
    const Done played = post.play(), ended = post.reaches("ending");
    run(0.1);
    CHECK((played.isOver() && ended.isOver()));
}

TEST_CASE_FIXTURE(Town, "an animation that stops stays as it is") {
    const Thing lamp = clip(street, street->layer, "lamp");
    const auto frame = [&] { return lamp->get<Timeline>()->currentIndex; };
    lamp.play();
    while (frame() != 1) run(1. / 32);
    lamp.stop();
    run(0.5);
    CHECK(frame() == 1);
    // With no step between play and stop, the jump to the label does not show: the index is still
    // 1.
    lamp.play("dark");
    lamp.stop();
    run(0.5);
    CHECK(frame() == 1);
    lamp.play();
    run(0.5);
    CHECK(frame() == 2);
}

TEST_CASE_FIXTURE(Town, "art that shrinks to nothing grows back as it was") {
    for (const double side : {1, -1}) {
        const Thing lamp = clip(street, street->layer, "lamp");
        lamp->get<Spatial>()->scaleX = side;
        // BackOut overshoots its target, so the scale passes through zero on the way. Growing back
        // must still restore the sign, which is -1 for mirrored art.
        lamp.move(0.5, {.scale = 0, .ease = Ease::BackOut});
        run(1);
        lamp.move(0.5, {.scale = 1});
        run(1);
        CHECK(lamp->get<Spatial>()->scaleX == side);
    }
}

TEST_CASE_FIXTURE(Town, "art inside other art hides, grows from the size at which it is drawn, and moves") {
    const Thing flame = nestedClip(clip(street, street->layer, "torch"), "flame");
    const Ref<DisplayObject> art = street->layer->child<DisplayObject>("torch.flame");
    flame.hide();
    run(0.1);
    CHECK_FALSE(art->visible());
    flame.show();
    flame.move(1, {.x = 10, .scale = 1, .ease = Ease::Linear});
    run(0.1);
    CHECK(art->visible());
    // After 4 steps the scale is 0.5 + 0.5 * 0.125 = 0.5625. A move that started from full size
    // would be far outside the tolerance.
    CHECK(art->scaleX() == Approx(0.55).epsilon(0.1));
    run(1);
    CHECK(art->scaleX() == 1);
    CHECK(art->x() == 10);
}

TEST_CASE_FIXTURE(Town, "things: clicks, order, look") {
    const Thing lamp = clip(street, street->layer, "lamp");
    lamp.onClick(street.get(), &Street::tapped);
    finger.tap({100, 200});
    finger.tap({100, 200});
    // Two taps without a step between them count as one click.
    CHECK(run(0.1) == "lamp! ");
    finger.tap({100, 200});
    CHECK(run(0.1) == "lamp! ");
    lamp.hide();
    run(0.1);
    finger.tap({100, 200});
    CHECK(run(0.1) == "");
    const Ref<DisplayObject> art = lamp->get<Display>()->displayObject;
    street->layer->add(make<Container>());
    lamp.toFront();
    CHECK(street->layer->indexOf(art) == street->layer->numChildren() - 1);
    lamp.toBack();
    CHECK(street->layer->indexOf(art) == 0);
}
