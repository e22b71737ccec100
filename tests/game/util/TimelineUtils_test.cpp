/*
 * Checks how labels on the frames of a clip become commands, and how a tree of clips becomes
 * entities that play and steer each other. A label is parsed into events plus a name, and the
 * events are carried out as the engine steps through the frames. The cases compare the frame that
 * the art shows after a counted number of steps, so the step size matters.
 */
#include "game/util/TimelineUtils.h"

#include "engine/ShellApi.h"
#include "engine/components/Children.h"
#include "engine/components/Id.h"
#include "engine/components/Sleep.h"
#include "engine/managers/GroupManager.h"
#include "engine/util/MovieClipUtils.h"
#include "game/components/timeline/TimelineMaster.h"
#include "game/util/EntityUtils.h"
#include "support/drawn.h"
#include "support/traces.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

struct Meadow {
    Turn turn;
    Ref<Engine> engine = make<Engine>();
    Ref<ShellApi> shell = make<ShellApi>();
    Ref<Group> scene = shell->addManager(make<GroupManager>(engine))->create<Group>();
    // 1/32 is exact in binary, so repeated steps add up without rounding errors and the frame
    // counts below stay predictable.
    void step(int times = 1) {
        for (; times; --times) engine->update(1. / 32);
    }
};

// Writes an event as text so that a whole parse can be compared at once. Numbers are marked with
// "#", which tells a frame number from a label, and an event inside another goes in brackets, by
// recursion.
std::string described(const FrameEvent& event) {
    std::string text = event.type;
    for (const Value& value : event.args) {
        const auto* inner = value.as<FrameEvent>();
        text += " " + (inner                                 ? "(" + described(*inner) + ")"
                       : value.kind() == Value::Kind::Number ? "#" + value.text()
                                                             : value.text());
    }
    return text;
}

} // namespace

TEST_CASE("frame labels: commands, and the frame's own name") {
    struct Case {
        const char *text, *events, *label;
    };
    Traces traces;
    // Commands turn into events, and of several plain names the last becomes the label. Names
    // before a dot address a child, and what follows the last dot is the command for it.
    for (const Case& c : {
             Case{"idle", "", "idle"},
             {"stop,idle", "stop ", "idle"},
             {"one,two", "", "two"},
             {"stop(),play", "stop play ", ""},
             {"gotoAndPlay(5)", "gotoAndPlay #5 ", ""},
             {"gotoAndStop(start)", "gotoAndStop start ", ""},
             {"gotoAndStop()", "gotoAndStop #0 ", ""},
             {"gotoAndPlay)5(", "gotoAndPlay ", ""},
             {"arm.hand.stop", "child arm,hand (stop) ", ""},
             {"gotoAndPlay(2.5)", "child gotoAndPlay(2  ", ""},
             {",stop", "", ",stop"},
             {"gotoAndRun(5)", "", "gotoAndRun(5)"},
         }) {
        CAPTURE(c.text);
        FrameData frame;
        TimelineUtils::parseLabel(frame, c.text);
        std::string events;
        for (auto& event : frame.events) events += described(*event) + " ";
        CHECK(events == c.events);
        CHECK(frame.label == c.label);
    }
    CHECK(traces.count() == 1);
}

TEST_CASE_FIXTURE(Meadow,
                  "each clip in a tree becomes the child of the nearest one around it, and they command each other") {
    const Ref<Clip> sheet = drawn(R"svg(
        <g id="mill"><rect width="9" height="9"/>
          <g id="wheel" data-frames="4" data-labels="3: mouse . play"><rect width="9" height="9"/>
            <g id="mouse" data-frames="3" data-labels="1: stop; 3: parent.gotoAndStop(0)"><rect width="9" height="9"/></g>
          </g>
        </g>
        <g id="flag" data-frames="2"><rect width="9" height="9"/></g>)svg");
    CHECK_FALSE(
        TimelineUtils::convertAllClips(sheet->child<Clip>("mill"), {.group = scene})); // its backmost is a shape
    // No entity is returned for the mill, yet the clips inside it have been converted and are in
    // the group.
    const Ref<Entity> wheel = scene->getEntityById("wheel");
    REQUIRE(wheel);
    CHECK(wheel->has<Sleep>());
    const Ref<Entity> mouse = TimelineUtils::getChildClip(wheel, "mouse");
    REQUIRE(mouse);
    // The mouse goes without a Sleep because it is a child of the wheel, and would otherwise sleep
    // and wake on its own.
    CHECK_FALSE(mouse->has<Sleep>());

    const auto frames = [&] {
        return std::pair(sheet->child<Clip>("mill.wheel")->currentFrame(),
                         sheet->child<Clip>("mill.wheel.mouse")->currentFrame());
    };
    step(3);
    // The mouse has been held at its first frame by "stop". The wheel reaches frame 3, whose label
    // sets the mouse going.
    CHECK(frames() == std::pair(3, 1));
    step(2);
    // The wheel has gone from 3 over 4 back to 1, while the mouse has played on to its frame 3,
    // which commands the wheel to stop at index 0, its first frame.
    CHECK(frames() == std::pair(1, 3));
    step(2);
    CHECK(frames() == std::pair(1, 1)); // the mouse has sent the wheel home, and rests

    TimelineUtils::resetAll(wheel);
    step(2);
    CHECK(frames().first == 2);
    TimelineUtils::stopAll(wheel);
    step(2);
    CHECK(frames().first == 2);

    CHECK_FALSE(TimelineUtils::convertAllClips(sheet->child<Clip>("mill"))); // No group is given.
    // The sheet and the mill have no frames to play, so the first timeline found is the wheel's.
    CHECK(TimelineUtils::convertFirstTimeline(sheet, make<Entity>())->get<Id>()->id == "wheel");
}

TEST_CASE_FIXTURE(Meadow, "a clip converted again keeps its entity and changes its rate") {
    const Ref<Clip> flag = film(12, "3: up");
    const Ref<Entity> entity = EntityUtils::createMovingTimelineEntity(scene, flag, nullptr, true, 24);
    // A rate of its own calls for the variable master in place of the common one. Converting again
    // without a rate swaps them back, and the entity never has both.
    CHECK_FALSE(entity->has<TimelineMaster>());
    CHECK(entity->get<TimelineMasterVariable>()->frameRate == 24);
    TimelineUtils::convertClip(film(5), {.entity = entity, .play = false});
    CHECK(entity->has<TimelineMaster>());
    CHECK_FALSE(entity->has<TimelineMasterVariable>());
    CHECK(entity->get<Timeline>()->totalFrames() == 5);
    step(5);
    // The new clip was converted with play off, so five steps leave it at the start.
    CHECK(entity->get<Timeline>()->currentIndex == 0);

    const Ref<Clip> other = film(5);
    EntityUtils::replaceDisplayObject(entity, other);
    TimelineUtils::playAll(entity);
    step(3);
    // The timeline belongs to the entity, so after the exchange it drives the new art.
    CHECK(other->currentFrame() == 3);

    CHECK(MovieClipUtils::hasLabel(*flag, "up"));
    // Labels are compared exactly, spaces included.
    CHECK_FALSE(MovieClipUtils::hasLabel(*flag, " up"));
    CHECK(TimelineUtils::convertClip(nullptr, {.group = scene})->get<Timeline>()->totalFrames() == 1); // art is missing
}
