/*
 * Drives the pointer and key input systems through a small stage and compares what their listeners
 * log. Events sent through the finger or the keys wait until the engine's next update, so the
 * tests act first, then call frame() and check the text it returns. The Room fixture owns stage,
 * engine and entities, and a shared diary collects a word for each callback. Reading the diary
 * empties it, so every expectation covers just the time since the last read.
 */
#include "engine/components/Display.h"
#include "game/systems/input/FollowInputSystem.h"
#include "game/systems/input/InteractionSystem.h"
#include "game/systems/input/MotionControlInputMapSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "platform/input/Keys.h"
#include "platform/input/Pointer.h"
#include "vessa/Engine.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

struct Diary : Object {
    std::string lines;
    Ref<Interaction> watched;
    void note(Entity&, std::string what) { lines += what + " "; }
    void pressed(Input&) { lines += "pressed "; }
    void released(Input&) { lines += "released "; }
    // Uses watched without a check, so a test must set it before a key can arrive.
    void key(Entity&) { lines += std::to_string(watched->keyIsDown()) + " "; }
    void hide(Entity& entity) { entity.remove<Interaction>(); }
    std::string read() { return std::exchange(lines, ""); }
};

Container* square(Container& in, double x, double size) {
    Container* box = in.add(make<Container>());
    box->setPosition({x, 0});
    box->drawing().beginFill(0).rectangle(0, 0, size, size).endFill();
    return box;
}

struct Room { // a floor that takes the pointer, and a door on it
    // Declared first, so it is built before all the other members and destroyed after them.
    Turn turn;
    Ref<Stage> stage = make<Stage>();
    Ref<Engine> engine = make<Engine>();
    Ref<Diary> diary = make<Diary>();
    // Both squares start at x 0 and the door is added later. So (50, 50) lies on both and (200,
    // 200) on the floor alone. The stage must be declared above them, as members are built in that
    // order.
    Container* floor = square(*stage, 0, 500);
    Container* door = square(*stage, 0, 100);
    Pointer finger{*stage, Pointer::Touch};
    Ref<Entity> inputEntity = make<Entity>("input"), entity = make<Entity>("door");
    Input* input = inputEntity->add<Input>();

    Room() {
        input->addInput(floor);
        input->inputDown.add(diary.get(), &Diary::pressed);
        input->inputUp.add(diary.get(), &Diary::released);
        engine->addEntity(inputEntity);
        entity->add<Display>(door);
        engine->addEntity(entity);
        engine->addSystem(make<InputMapSystem>(), 0);
        engine->addSystem(make<InteractionSystem>(), SystemPriorities::update);
    }
    std::string frame(double time = 1. / 60) {
        engine->update(time);
        return diary->read();
    }
};

} // namespace

TEST_CASE_FIXTURE(Room, "pointer events apply in the next unlocked frame") {
    finger.press({200, 200});
    CHECK(diary->lines.empty());
    CHECK(frame() == "pressed ");
    CHECK((input->inputActive && input->target == Point{200, 200}));
    // Release and press fall between two frames, so the release is never reported and the second
    // press is what the frame sees.
    finger.release();
    finger.press({300, 200});
    CHECK(frame() == "pressed "); // the last state only

    input->lockInput = input->lockPosition = true;
    finger.release();
    CHECK(frame() == "");
    CHECK((input->inputActive && input->target.x == 300));
    // The release made under the lock was held back, not dropped: the first frame after unlocking
    // reports it.
    input->lockInput = false;
    CHECK(frame() == "released ");
}

TEST_CASE_FIXTURE(Room, "without a pointer it is off the screen") {
    frame();
    CHECK(input->offscreen);
    finger.tap({5, 6});
    frame();
    CHECK_FALSE(input->offscreen);
}

TEST_CASE_FIXTURE(Room, "an entity receives a tap's events once, in order, and not while input is locked") {
    Ref<Interaction> interaction = InteractionCreator::addToEntity(entity);
    interaction->up.add(diary.get(), &Diary::note, "up");
    interaction->down.add(diary.get(), &Diary::note, "down");
    interaction->click.add(diary.get(), &Diary::note, "click");
    finger.tap({50, 50});
    finger.tap({50, 50});
    // Two taps within one frame give each word once. The listeners were added as up, down, click,
    // so the order of the words comes from the system and not from the order of adding.
    CHECK(frame() == "click down up ");
    CHECK((interaction->happens(InputKind::Click) && interaction->event(InputKind::Click).position == Point{50, 50}));
    CHECK(frame() == "");
    // The kinds of event stay readable after the frame that delivered them, and the next frame
    // clears them.
    CHECK_FALSE(interaction->happens(InputKind::Click));

    SUBCASE("no tap acts after a lock that has come in between") {
        finger.tap({50, 50});
        input->setLocked(true);
        CHECK(frame() == "");
        finger.tap({50, 50});
        input->setLocked(false);
        // The press was made under the lock, and so neither down nor click follows although the
        // lock is gone by the time of the frame. Only the release gets through.
        CHECK(frame() == "up ");
        CHECK(frame() == "");
        finger.press({50, 50});
        input->setLocked(true);
        input->setLocked(false);
        finger.release();
        // Lock and unlock both happen while the finger is down. Press and release are still told,
        // but they no longer make a click.
        CHECK(frame() == "down up ");
    }
    SUBCASE("locked by hand it stays locked") {
        interaction->lock = true;
        finger.tap({50, 50});
        CHECK(frame() == "");
        interaction->lock = false;
        finger.tap({50, 50});
        CHECK(frame() == "click down up ");
    }
    SUBCASE("a listener may end it") {
        // This listener is added after the one that notes the click, so "click" is logged before
        // the component goes. Down and up would follow in the same frame, but have nobody left to
        // go to.
        interaction->click.add(diary.get(), &Diary::hide);
        finger.tap({50, 50});
        CHECK(frame() == "click ");
        finger.tap({50, 50});
        CHECK(frame() == "released "); // the door lets the finger through now
    }
    SUBCASE("its art is replaced") {
        Container* other = square(*stage, 300, 100);
        EntityUtils::replaceDisplayObject(entity, other);
        // The new art covers x 300 to 400, so this tap hits it and misses the door. The listeners
        // have to move from the old art to the new one, and leave that too when the component is
        // removed.
        finger.tap({350, 50});
        CHECK(frame() == "click down up ");
        CHECK_FALSE(door->hasPointerListeners());
        entity->remove<Interaction>();
        CHECK_FALSE(other->hasPointerListeners());
    }
}

TEST_CASE_FIXTURE(Room, "keys come with their code; press callbacks run once or every time") {
    Ref<Interaction> interaction = InteractionCreator::addToEntity(entity, {InputKind::KeyDown});
    diary->watched = interaction;
    interaction->keyDown.add(diary.get(), &Diary::key);
    Keys(*stage).press(Key::Space);
    CHECK(frame() == "32 ");
    frame();
    CHECK(interaction->keyIsDown() == 0);

    EntityUtils::onPress(entity, {diary.get(), &Diary::note, "knock"});
    finger.tap({50, 50});
    CHECK(frame() == "knock ");
    finger.tap({50, 50});
    CHECK(frame() == "");
    // An entity without a Display has nothing to touch, and gets an empty reference instead of a
    // component.
    CHECK_FALSE(InteractionCreator::addToEntity(make<Entity>()));
}

TEST_CASE_FIXTURE(Room, "steerable entities get the pointer's state; followers ease after it") {
    engine->addSystem(make<MotionControlInputMapSystem>(), SystemPriorities::update);
    engine->addSystem(make<FollowInputSystem>(), SystemPriorities::moveControl);
    MotionControl *free = entity->add<MotionControl>(), *locked = inputEntity->add<MotionControl>();
    locked->lockInput = true;
    inputEntity->add<FollowInput>(0.25);
    Spatial* spatial = inputEntity->add<Spatial>(0., 0.);

    finger.press({400, 0});
    frame(1. / 20);
    CHECK((free->inputActive && free->inputStateChange && free->inputStateDown));
    CHECK_FALSE(locked->inputActive);
    // The rate 0.25 counts for a sixtieth of a second. A frame of 1/20 is three of them, so 0.75
    // of the 400 is covered and x is 300.
    CHECK(spatial->x == doctest::Approx(300));
    frame();
    CHECK_FALSE(free->inputStateChange);
    frame(1. / 10);
    // A frame of 1/10 would give 0.25 * 6 = 1.5 of the remaining way. The share stops at the whole
    // way, so x is exactly 400 and does not overshoot.
    CHECK(spatial->x == 400);
}
