/*
 * Plays small clips through the timeline systems and checks which labels are heard, which frame
 * shows and when waiting ends. show() swaps in a clip, converts it to an entity of the scene and
 * connects the listener, so it has to come before any use of the timeline. step() then runs the
 * engine and returns what was heard since the last reading. Indices count from 0 and clip frames
 * from 1, so index 3 goes with frame 4.
 */
#include "game/components/timeline/Timeline.h"

#include "engine/ShellApi.h"
#include "engine/managers/GroupManager.h"
#include "game/components/timeline/TimelineMaster.h"
#include "game/util/EntityUtils.h"
#include "game/util/TimelineUtils.h"
#include "platform/base/Loop.h"
#include "support/drawn.h"
#include "support/traces.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

struct Listener : Object {
    std::string heard;
    Timeline* timeline = nullptr;
    void label(const std::string& label) { heard += label + " "; }
    void note(std::string what) { heard += what + " "; }
    void hold() { timeline->setPlaying(false); }
    std::string read() { return std::exchange(heard, ""); }
};

struct TimelineFixture {
    Turn turn;
    Ref<Engine> engine = make<Engine>();
    Ref<ShellApi> shell = make<ShellApi>();
    Ref<Group> scene = shell->addManager(make<GroupManager>(engine))->create<Group>();
    Ref<Listener> listener = make<Listener>();
    Ref<Clip> clip;
    Ref<Entity> entity;
    Timeline* timeline = nullptr;

    void show(Ref<Clip> art, TimelineUtils::ClipOptions how = {}) {
        // The old timeline would otherwise stay in the scene and go on reporting its labels to the
        // same listener, which matters where a table shows one film per row.
        if (entity) scene->removeEntity(entity);
        clip = std::move(art);
        how.group = scene;
        entity = TimelineUtils::convertClip(clip, how);
        timeline = listener->timeline = entity->get<Timeline>();
        timeline->labelReached.add(listener.get(), &Listener::label);
    }
    // A film without a rate of its own advances one frame per 1/32 s, so a default step is one
    // frame. The fraction is exact in binary, so no rounding error builds up over many steps.
    std::string step(int times = 1, double time = 1. / 32) {
        for (; times; --times) engine->update(time);
        return listener->read();
    }
};

} // namespace

TEST_CASE_FIXTURE(TimelineFixture, "a label loops its clip, and the frame that jumps is never seen") {
    show(film(34, "10: loop; 34: gotoAndPlay(loop)"));
    CHECK(step() == "beginning ");
    CHECK(step(32) == "loop ");
    CHECK(clip->currentFrame() == 33);
    // Frame 34 is entered, so its ending is heard, but its jump is carried out in the same step
    // and the clip goes straight from 33 to 10.
    CHECK(step() == "ending loop ");
    CHECK((timeline->looped && timeline->currentIndex == 9 && timeline->nextIndex == 10));
    CHECK(clip->currentFrame() == 10);
    step();
    CHECK_FALSE(timeline->looped);
    CHECK(clip->currentFrame() == 11);
    CHECK(step(2, 5. / 32) == ""); // A slow frame catches up on the missed steps.
    CHECK(clip->currentFrame() == 21);
}

TEST_CASE_FIXTURE(TimelineFixture, "commands: the position of a ten-frame clip two steps after its fourth frame") {
    struct Case {
        const char* what;
        void (*order)(Timeline&);
        int index;
        bool playing;
        const char* heard;
    };
    // Index 2 is labelled three and index 4 four. A plain play() spends its first step on index 3
    // and reaches 4 with the second, while nextFrame() gains a step and ends on 5. Numbers outside
    // 0 to 9 and unknown labels change nothing, and 2.9 is cut to 2. Going back from index 0 wraps
    // to 9, then 8. After nextFrame(), stop() still lets the move to 4 happen, but
    // setPlaying(false) prevents it.
    for (const Case& c : {
             Case{"nothing", [](Timeline&) {}, 3, false, ""},
             {"play", [](Timeline& t) { t.play(); }, 4, true, "four "},
             {"a number is an index", [](Timeline& t) { t.gotoAndPlay(2.9); }, 3, true, "three "},
             {"text is a label", [](Timeline& t) { t.gotoAndPlay("3"); }, 3, false, ""},
             {"here it may be an index", [](Timeline& t) { t.gotoAndStop(" 5 "); }, 5, false, ""},
             {"where it is already", [](Timeline& t) { t.gotoAndStop(3); }, 3, false, ""},
             {"nothing given", [](Timeline& t) { t.gotoAndStop(""); }, 0, false, "beginning "},
             {"a label", [](Timeline& t) { t.gotoAndStop("four"); }, 4, false, "four "},
             {"beyond the end", [](Timeline& t) { t.gotoAndPlay(10); }, 3, false, ""},
             {"before the beginning", [](Timeline& t) { t.gotoAndPlay(-1); }, 3, false, ""},
             {"no number", [](Timeline& t) { t.gotoAndPlay(notGiven); }, 3, false, ""},
             {"the last one counts", [](Timeline& t) { t.gotoAndPlay(7), t.gotoAndStop(8), t.gotoAndPlay(7); }, 8, true,
              ""},
             {"a frame of its own", [](Timeline& t) { t.nextIndex = 7; }, 3, false, ""},
             {"one further", [](Timeline& t) { t.nextFrame(); }, 5, true, "four "},
             {"back from the first to the last", [](Timeline& t) { t.reset(false), t.reverse = true, t.nextFrame(); },
              8, true, "ending "},
             {"from the start", [](Timeline& t) { t.reset(); }, 1, true, "beginning "},
             {"to the start", [](Timeline& t) { t.reset(false); }, 0, false, ""},
             {"stop while it plays", [](Timeline& t) { t.nextFrame(), t.stop(); }, 4, false, "four "},
             {"hold", [](Timeline& t) { t.nextFrame(), t.setPlaying(false); }, 3, false, ""},
             {"a written next frame survives a hold",
              [](Timeline& t) { t.play(), t.nextIndex = 4, t.setPlaying(false), t.play(); }, 5, true, "four "},
             {"paused, it enters again", [](Timeline& t) { t.gotoAndStop(4), t.setPaused(true); }, 4, false,
              "four four "},
             {"locked, orders wait", [](Timeline& t) { t.gotoAndPlay(7), t.lock = true; }, 3, false, ""},
         }) {
        CAPTURE(c.what);
        show(film(10, "3: three; 5: four"));
        timeline->gotoAndStop(3);
        // Two steps bring the clip to rest on index 3. Their words are dropped here, so that only
        // what the order causes is compared.
        step(2);
        c.order(*timeline);
        CHECK(step(2) == c.heard);
        CHECK(timeline->currentIndex == c.index);
        CHECK(timeline->playing() == c.playing);
        CHECK(clip->currentFrame() == c.index + 1);
    }
}

TEST_CASE_FIXTURE(TimelineFixture, "handlers are called at their label, once or always, and may do anything") {
    show(film(3, "2: mid"));
    timeline->labelReached.removeAll();
    Listener* own = listener;
    timeline->handleLabel("mid", {own, &Listener::note, "once"});
    timeline->handleLabel("mid", {own, &Listener::note, "always"}, Timeline::ALWAYS);
    // Six steps go twice through the three frames, and the first handler is gone after its first
    // call. The clip now stands on frame 3, where each subcase starts.
    CHECK(step(6) == "once always always ");

    SUBCASE("one that holds it on its last frame") {
        timeline->handleLabel(Timeline::ENDING, {own, &Listener::hold});
        step(5);
        CHECK(clip->currentFrame() == 3);
        timeline->play();
        step();
        CHECK(clip->currentFrame() == 1);
    }
    SUBCASE("one that stops it lets it come to the next") {
        timeline->handleLabel(Timeline::ENDING, {timeline, &Timeline::stop});
        step(5);
        // The third step reaches frame 3 and stops it, the fourth still moves on to 1, and the
        // fifth changes nothing. A clip that kept running would be on 2.
        CHECK(clip->currentFrame() == 1);
    }
    SUBCASE("they can be removed") {
        timeline->handleLabel(Timeline::BEGINNING, {own, &Listener::hold}, Timeline::ALWAYS);
        timeline->removeLabelHandler({own, &Listener::hold});
        step(5);
        CHECK(timeline->playing());
    }
    SUBCASE("they are removed with the entity") {
        // Taking the component off drops even the ALWAYS handler, so nothing is noted once it is
        // back.
        entity->remove<TimelineMaster>();
        entity->add<TimelineMaster>();
        CHECK(step(6) == "");
    }
}

TEST_CASE_FIXTURE(TimelineFixture, "waiting for a timeline always completes, whatever happens to it") {
    show(film(10, "4: open; 6: stop,shut"));
    Done opens = timeline->reaches("open"), rests = timeline->rests();
    step(4);
    CHECK(opens.isOver());
    CHECK_FALSE(rests.isOver());
    step(2);
    CHECK(rests.isOver());
    // No frame carries this label, so playing could not complete it. It is over once the due work
    // of the loop has run, without an engine update.
    const Done nowhere = timeline->reaches("nowhere");
    Loop::runDue();
    CHECK(nowhere.isOver());

    timeline->gotoAndPlay("nowhere");
    rests = timeline->rests();
    step();
    CHECK(rests.isOver());

    timeline->gotoAndPlay("open");
    opens = timeline->reaches("open");
    // The label has not been reached again at this point, so it is the removal that ends the wait.
    scene->removeEntity(entity);
    Loop::runDue();
    CHECK(opens.isOver());
}

TEST_CASE_FIXTURE(TimelineFixture, "a rate of its own") {
    struct Case {
        int rate;
        bool precise;
        double update;
        int updates, index;
    };
    // The index starts at -1. At 24 a second, 0.1 s holds 2.4 frames, so two are played: index 1.
    // An update of 1/30 s is shorter than a frame of 1/24 s. Without precise the remainder is lost
    // at each frame, so a frame takes two updates and 30 updates give 15 frames, index 14. With
    // precise it is kept and all 24 frames come, index 23. Half a frame, or a rate of 0, plays
    // nothing.
    for (const Case& c : {Case{24, false, 0.1, 1, 1},
                          {24, false, 1. / 30, 30, 14},
                          {24, true, 1. / 30, 30, 23},
                          {10, false, 0.05, 1, -1},
                          {0, false, 1, 1, -1}}) {
        CAPTURE(c.rate);
        show(film(40), {.frameRate = c.rate});
        entity->get<TimelineMasterVariable>()->precise = c.precise;
        step(c.updates, c.update);
        CHECK(timeline->currentIndex == c.index);
    }
}

TEST_CASE_FIXTURE(TimelineFixture, "it freezes while its group is paused") {
    show(film(10));
    step(2);
    scene->pause();
    step(3);
    CHECK(clip->currentFrame() == 2);
    scene->unpause();
    step();
    CHECK(clip->currentFrame() == 3);
}

TEST_CASE_FIXTURE(TimelineFixture, "jump cycles and commands without a target never hang, and are logged once") {
    Traces traces;
    SUBCASE("a circle") {
        show(film(5, "2: a,gotoAndPlay(b); 4: b,gotoAndPlay(a)"));
        step(200);
        CHECK(traces.count() == 1);
        timeline->gotoAndStop(4);
        step();
        CHECK(clip->currentFrame() == 5);
    }
    SUBCASE("a missing child") {
        show(film(5, "2: mouse.play"));
        step(200);
        // In 200 steps the five frames are played forty times, yet the missing child is logged
        // once and does not stop the clip.
        CHECK(traces.count() == 1);
        CHECK(timeline->playing());
    }
    SUBCASE("an unhandled event is queued only once") {
        show(film(5));
        // Index 2 is the third frame. Nothing here handles setPart, so the event is still queued
        // when the clip comes by again, and must not be added a second time.
        timeline->data->frames[2].events.push_back(make<FrameEvent>("setPart", Value::List{"mouth", "open"}));
        step(200);
        CHECK(timeline->events.size() == 1);
    }
}
