/*
 * Timeline clips are tested with small films built in code: which children a frame shows, how
 * changes made by code hold against the timeline, playback by the clock, and masks by depth. The
 * helpers turn lists of placements into shared definitions, from which clips are made. Most tests
 * stop the clip and jump between frames; the playback test holds the clock and steps it by hand.
 */
#include "platform/base/Clock.h"
#include "platform/display/Clip.h"
#include "platform/display/Drawing.h"
#include "platform/display/Stage.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {
// The first two values are the same for each definition, so they can't tell dot from box.
SharedCharacter character(decltype(CharacterDefinition::content) is) {
    return std::make_shared<CharacterDefinition>(CharacterDefinition{1, "", std::move(is)});
}
const SharedCharacter dot = character(Drawing().beginFill(0).circle(0, 0, 5).art());
const SharedCharacter box = character(Drawing().beginFill(0).rectangle(0, 0, 10, 10).art());

// Frames written out as lists of what stands in them.
SharedCharacter film(std::vector<std::vector<Placement>> frames, std::vector<FrameLabel> labels = {}) {
    TimelineDefinition timeline;
    timeline.labels = std::move(labels);
    for (auto& frame : frames) {
        // A frame is a start and a count in shown, whose entries are indices into placements. The
        // start must be taken before the frame's own entries are added: frames of 2 and 3
        // placements become {0, 2} and {2, 3}.
        timeline.frames.push_back({uint32_t(timeline.shown.size()), uint32_t(frame.size())});
        for (Placement& placement : frame) {
            timeline.shown.push_back(uint32_t(timeline.placements.size()));
            timeline.placements.push_back(std::move(placement));
        }
    }
    return character(std::move(timeline));
}
Placement at(SharedCharacter what, int depth, std::string name, double x = 0) {
    return {.character = std::move(what), .depth = depth, .name = std::move(name), .matrix = Matrix::moved(x, 0)};
}
// Joins the children's names in child order, so "acb" means that c stands between a and b.
std::string order(const Container& clip) {
    std::string names;
    for (auto& child : clip.children()) names += child->name();
    return names;
}
} // namespace

TEST_CASE("a frame's children are there at once; one that stays is the same object") {
    Turn turn;
    // From frame 1 to 2, a keeps its depth, name and definition and is only moved, while b changes
    // from box to dot. In frame 3 only the name differs, which is enough for a new object.
    auto clip = make<Clip>(film({{at(dot, 1, "a"), at(box, 3, "b")},
                                 {at(dot, 1, "a", 20), at(dot, 2, "c"), at(dot, 3, "b")},
                                 {at(dot, 1, "A")}},
                                {{2, " go "}, {3, "end"}}));
    clip->stop();
    const Ref<DisplayObject> a = clip->getChildByName("a"), b = clip->getChildByName("b");
    clip->gotoAndStop(" go ");
    CHECK(clip->currentFrame() == 2);
    CHECK(order(*clip) == "acb");
    CHECK(clip->childAt(0) == a);
    CHECK(a->x() == 20);
    CHECK(clip->getChildByName("b") != b); // of another definition
    // Frame numbers count from 1 and are clamped: 99 leads to the last frame, 3, and -5 below to
    // the first.
    clip->gotoAndStop(99);
    CHECK(clip->currentFrame() == 3);
    CHECK(clip->childAt(0) != a); // of another name
    // An unknown label neither moves the clip nor starts it.
    clip->gotoAndPlay("nowhere");
    CHECK(clip->currentFrame() == 3);
    CHECK_FALSE(clip->playing());
    clip->gotoAndStop(-5);
    CHECK(order(*clip) == "ab");
}

TEST_CASE("changes made by code win over the timeline") {
    Turn turn;
    auto clip = make<Clip>(film({{at(dot, 1, "a"), at(dot, 2, "b"), at(dot, 3, "c")},
                                 {at(dot, 1, "a", 20), at(dot, 2, "b", 20), at(dot, 3, "c", 20)},
                                 {at(dot, 4, "d")},
                                 {at(dot, 1, "a"), at(dot, 2, "b"), at(dot, 3, "c")}}));
    clip->stop();
    // Once code has changed a, the timeline no longer moves it: in frame 2 it stays at 0, while
    // the untouched c goes to 20.
    clip->getChildByName("a")->setAlpha(0.5);
    const Ref<DisplayObject> b = clip->getChildByName("b");
    const Ref<Container> own = make<Container>();
    own->setName("own");
    clip->remove(b);
    clip->add(own);

    clip->gotoAndStop(2);
    CHECK(order(*clip) == "acown"); // not put back
    CHECK(clip->getChildByName("a")->x() == 0);
    CHECK(clip->getChildByName("c")->x() == 20);
    CHECK(b->x() == 0);
    clip->gotoAndStop(3);
    // Frame 3 holds just d, so a and c are gone, while the child added by code stays, above d.
    CHECK(order(*clip) == "down");
    clip->gotoAndStop(4);
    CHECK(order(*clip) == "abcown"); // its span was over: made again
}

TEST_CASE("clips on the stage play by themselves at 32 frames a second, until they are stopped") {
    // From here time moves only by step, which makes the frame numbers below exact.
    Clock::hold();
    Clock::step(1000 - Clock::milliseconds() % 1000); // a frame begins with each full second
    Turn turn;
    auto frames = film({{at(dot, 1, "a")}, {at(dot, 1, "b")}, {at(dot, 1, "c")}, {at(dot, 1, "d")}});
    auto nested = film({{at(frames, 1, "inner")}});
    auto stage = make<Stage>();
    auto clip = make<Clip>(nested), stopped = make<Clip>(frames), away = make<Clip>(frames);
    const auto pass = [](int milliseconds) {
        Clock::step(milliseconds);
        Clip::playAll();
    };
    pass(1000); // off the stage nothing moves, and no time is made up later
    stage->add(clip);
    stage->add(stopped)->stop();
    auto inner = clip->child<Clip>("inner");
    // A second is 32 frames, or 8 rounds of the 4-frame film, so inner is back at frame 1.
    pass(1000);
    CHECK(inner->currentFrame() == 1);
    for (int i = 0; i < 4; ++i) pass(250); // a second in steps that fit no frame: 8 rounds
    CHECK(inner->currentFrame() == 1);
    // A frame lasts 31.25 ms, so 32 ms are just enough for the next one.
    pass(32);
    CHECK(inner->currentFrame() == 2);
    // With the 32 ms before, 1126 ms have passed, a little over 36 frames: 9 full rounds, so frame
    // 1 again.
    pass(1000 + 94); // late, but in time
    CHECK(inner->currentFrame() == 1);
    CHECK(stopped->currentFrame() == 1);
    CHECK(away->currentFrame() == 1);
    inner->gotoAndStop(3);
    pass(500);
    CHECK(inner->currentFrame() == 3);
    // The clock is shared, so the hold must end here or other tests would find time standing
    // still.
    Clock::release();
}

TEST_CASE("a timeline mask clips the depths up to its end, and nested masks combine") {
    Turn turn;
    Placement outer = at(box, 1, "outer"), inner = at(box, 3, "inner");
    // The end depth is included: outer covers depths 2 to 5, so c at 5 is clipped and d at 6 is
    // not.
    outer.maskUpTo = 5;
    inner.maskUpTo = 4;
    auto clip = make<Clip>(film({{outer, at(dot, 2, "a"), inner, at(dot, 4, "b"), at(dot, 5, "c"), at(dot, 6, "d")},
                                 {at(box, 1, "outer"), at(dot, 2, "a")}}));
    clip->stop();
    const auto child = [&](const char* name) { return clip->getChildByName(name); };
    CHECK(child("a")->mask() == child("outer"));
    // b lies within both masks but gets just the inner one. The outer still applies to it, because
    // inner is itself masked by outer.
    CHECK(child("b")->mask() == child("inner"));
    CHECK(child("inner")->mask() == child("outer"));
    CHECK(child("c")->mask() == child("outer"));
    CHECK(child("d")->mask() == nullptr);
    // Here outer is placed without an end depth, so it must turn back into an ordinary child and
    // release a.
    clip->gotoAndStop(2);
    CHECK(child("a")->mask() == nullptr);
    CHECK_FALSE(child("outer")->isMask());
}
