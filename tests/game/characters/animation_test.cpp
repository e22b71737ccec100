/*
 * Checks how animations are parsed, requested, played and ended, and what follows them: limbs,
 * hair, tears and breath. Two cases call the parser and the limb formula directly, the others
 * drive a character in a running game. A request may first have to load its file, so cases wait
 * until RigAnimation reports the new id and only then count steps. The position within an
 * animation is read from the Timeline, which the joints share with the entity that drives them.
 */
#include "game/components/Emitter.h"
#include "game/components/character/Cold.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/timeline/Timeline.h"
#include "game/data/animation/RigAnimationParser.h"
#include "game/data/animation/animationTable.h"
#include "game/fsm/FSMControl.h"
#include "game/group/character/AnimationSlotCreator.h"
#include "game/systems/animation/DrawLimbSystem.h"
#include "game/util/EntityUtils.h"
#include "support/characterGame.h"

#include <doctest/doctest.h>

#include <algorithm>
#include <cmath>

using namespace game;

namespace {

// Adds a loaded character and its RigAnimation to the game. The member rita hides the base
// function of that name, which is why the call is qualified, and it must be declared before
// rigAnim, which is initialised from it.
struct Animated : CharacterGame {
    Character rita = CharacterGame::rita();
    Ref<RigAnimation> rigAnim = rita->get<RigAnimation>();

    // Runs a frame before each comparison, since the id changes only as the game runs, and ends
    // the test case if the animation does not start in time.
    void untilPlaying(Anim animation) {
        REQUIRE(waitUntil([&] { return frame(), rigAnim->currentId() == animation; }, 20));
    }
    // Returns the names of the next animations that start.
    std::string nextAnimations(int count) {
        std::string names;
        for (; count > 0; --count) {
            // Only a change of the id counts, so an animation that starts again directly after
            // itself is not listed. A space follows each name, also the last one.
            const Anim before = rigAnim->currentId();
            REQUIRE(waitUntil([&] { return steps(1), rigAnim->currentId() != before; }, 20));
            names += std::string(animationEntry(rigAnim->currentId()).name) + " ";
        }
        return names;
    }
    // A joint holds a reference to the timeline of the entity that drives it, so comparing
    // references tells which slot controls it.
    Ref<Timeline> driverOf(const char* joint) const { return CharUtils::getJoint(rita, joint)->get<Timeline>(); }
};

} // namespace

TEST_CASE("an animation file: whole base values, offsets that carry over, and events within the duration") {
    const auto data = RigAnimationParser::parse(Xml::read(R"(<Animation name="a"><events>
        <FrameData index="1" label="up"><FrameEvent method="gotoAndPlay"><param>5</param></FrameEvent></FrameData>
        <FrameData index="9" label="outside"/></events>
        <parts><Motion duration="4"><source><Source instanceName="body" x="27.45" y="-32.7" rotation="10"/></source>
        <Keyframe index="0" x="50"/><Keyframe index="1" x="0.5" y="1" rotation="-152"/><Keyframe index="2" x="2"/>
        </Motion></parts></Animation>)"));
    REQUIRE(data);
    const Ref<PartAnimationData> body = data->getPart("body");
    // The base is cut towards zero, 27.45 to 27 and -32.7 to -32, and an index before the first
    // keyframe gives the bare base.
    CHECK(body->poseAt(-1).position == Point{27, -32});
    // Keyframe offsets are added to the base and keep their fractions: 27 + 0.5 and -32 + 1.
    CHECK(body->poseAt(1).position == Point{27.5, -31});
    // After the last keyframe its pose stays: x is 27 + 2, while y and rotation, which keyframe 2
    // does not name, carry over from keyframe 1 as -32 + 1 and 10 - 152 = -142.
    CHECK(body->poseAt(3).position == Point{29, -31});
    CHECK(body->poseAt(3).rotation == -142);
    CHECK(data->timeline->frames[1].events[0]->target() == Value(5));
    // The label sits at index 9, beyond the duration of 4, so it is dropped.
    CHECK(data->getLabelIndex("outside") == -1);
    // An absurd duration makes the parser return nothing.
    CHECK_FALSE(
        RigAnimationParser::parse(Xml::read("<Animation><parts><Motion duration='1e12'/></parts></Animation>")));
}

TEST_CASE("a limb is straight when stretched, and arms and legs bend to opposite sides") {
    const LimbStyle arm{.maxDist = 80, .offset = -36}, leg{.maxDist = 80, .offset = -36, .isBendForward = true};
    // A distance of 100 exceeds maxDist, so the limb is stretched and the control point lies 36,
    // the size of the offset, along it.
    CHECK(DrawLimbSystem::controlPoint(arm, {0, 100}).y == doctest::Approx(36));
    // At 40, half of maxDist, the limb bends sideways by 36 * sqrt(0.5) = 25.456; isBendForward
    // only turns the sign round.
    CHECK(DrawLimbSystem::controlPoint(arm, {0, 40}).x == doctest::Approx(25.456).epsilon(0.001));
    CHECK(DrawLimbSystem::controlPoint(leg, {0, 40}).x == doctest::Approx(-25.456).epsilon(0.001));
}

TEST_CASE_FIXTURE(Animated, "every animation plays to its end") {
    for (const AnimationEntry& animation : allAnimations()) {
        if (animation.file.empty()) continue;
        CAPTURE(animation.name);
        // A climb pauses unless the character moves, so it would never reach its end. The flag is
        // set again for each animation and is false for all others.
        rita->getOrAdd<CharacterMotionControl>()->climbingUp = animation.id == Anim::Climb;
        const Done done = rita.animate(animation.id);
        untilPlaying(animation.id);
        CHECK(rigAnim->current()->data.parts.size() == 10);
        // Steps at most 1000 times, so that an animation which never ends fails in finish()
        // instead of looping forever.
        for (int left = 1000; left > 0 && !done.isOver(); --left) steps(1);
        finish(done);
    }
}

TEST_CASE_FIXTURE(Animated, "a wait for a label begins with the new animation, however long that takes to load") {
    rita.animate(Anim::Place);
    // The wait is requested while Place may still be loading, so it must not be bound to the
    // animation that is playing at that moment.
    finish(rita.reaches("trigger"));
    CHECK(rigAnim->currentId() == Anim::Place);
    CHECK(rita->get<Timeline>()->currentIndex == rigAnim->getLabelIndex("trigger"));

    const Done interrupted = rita.reaches("ending");
    rita.animate(Anim::Sit);
    // The label is never reached, because Sit replaces Place. The wait has to end with that
    // change, and the index below 2 shows that it did not last into the new animation.
    finish(interrupted);
    CHECK(rita->get<Timeline>()->currentIndex < 2);
}

TEST_CASE_FIXTURE(Animated, "after its animations a character returns to what it was doing") {
    SUBCASE("two in a row do not alternate") {
        finish(rita.animate(Anim::Sit));
        rita.animate({Anim::Laugh, Anim::Proud});
        // Sit was playing before, so it comes back after the pair. If Proud returned to its
        // predecessor, the third name would be Laugh.
        CHECK(nextAnimations(3) == "Laugh Proud Sit ");
    }
    SUBCASE("a sequence is played once") {
        CharUtils::setAnimSequence(rita, {Anim::Laugh, Anim::Proud});
        CHECK(nextAnimations(3) == "Laugh Proud Stand ");
        steps(100);
        CHECK(rigAnim->currentId() == Anim::Stand);
    }
    SUBCASE("the same one twice plays twice") {
        finish(rita.animate(Anim::Proud));
        const Done again = rita.animate(Anim::Proud);
        // The first Proud has already ended, so a second request that was taken as done would be
        // over by now.
        steps(5);
        CHECK_FALSE(again.isOver());
        CHECK(nextAnimations(1) == "Stand ");
    }
    SUBCASE("a missing file ends at once") {
        std::filesystem::remove(characterData("animation/human/proud.xml"));
        finish(rita.animate(Anim::Proud));
        untilPlaying(Anim::Stand);
    }
    SUBCASE("a celebration hops and lands") {
        const double ground = rita.y();
        CharUtils::setAnim(rita, Anim::Celebrate);
        CHECK(nextAnimations(3) == "Celebrate Land Stand ");
        CHECK(rita.y() == doctest::Approx(ground));
    }
    SUBCASE("the state machine gets it back") {
        const FSMControl* machine = rita->add<FSMControl>();
        CharUtils::setAnimSequence(rita, {Anim::Wave, Anim::Think});
        CHECK(nextAnimations(2) == "Wave Think ");
        CHECK_FALSE(machine->active());
        // nextAnimations() returns as Think starts, so its whole duration still has to pass before
        // the state machine becomes active again.
        steps(rigAnim->current()->data.duration() + 2);
        CHECK(machine->active());
    }
}

TEST_CASE_FIXTURE(Animated, "a request can wait for the end of the current animation, and limit its own length") {
    CharUtils::setAnim(rita, Anim::Run, {.duration = 40});
    untilPlaying(Anim::Run);
    CharUtils::setAnim(rita, Anim::Walk, {.waitForEnd = true});
    // Run is limited to 40 steps: after 38 it must still play although Walk is waiting, and three
    // more, 41 in all, take it past its end.
    steps(38);
    CHECK(rigAnim->currentId() == Anim::Run);
    steps(3);
    untilPlaying(Anim::Walk);
}

TEST_CASE_FIXTURE(CharacterGame, "a default sequence loops, and goes on after a scene's animation") {
    populate(R"(<npc id="rita"><animations loop="true">
        <animation duration="10">game.data.animation.entity.character.Walk</animation>
        <animation>game.data.animation.entity.character.NoSuch</animation>
        <animation duration="10">game.data.animation.entity.character.Run</animation></animations></npc>)");
    const Ref<RigAnimation> rigAnim = character("rita")->get<RigAnimation>();
    // Passes over whatever plays in between, so the checks below test that each animation comes in
    // turn, not that they follow directly.
    const auto plays = [&](Anim animation) {
        return waitUntil([&] { return frame(), rigAnim->currentId() == animation; }, 20);
    };
    // The entry with the unknown class is skipped and does not stop the sequence.
    CHECK(plays(Anim::Run));
    CHECK(plays(Anim::Walk));
    character("rita").animate(Anim::Proud);
    CHECK(plays(Anim::Proud));
    CHECK(plays(Anim::Run));
    CHECK(plays(Anim::Walk));
}

TEST_CASE_FIXTURE(Animated, "a higher slot takes its joints, and gives them back when it ends") {
    const Ref<Entity> layer =
        AnimationSlotCreator::create(rita, make<RigAnimation>(Anim::Wave, std::vector<std::string>{"hand1"}));
    // The layer's file must have arrived first, as the layer cannot take the hand before it has an
    // animation to play.
    REQUIRE(until([&] { return layer->get<RigAnimation>()->current(); }));
    rita.animate(Anim::Run);
    untilPlaying(Anim::Run);
    CHECK(driverOf("hand1") == layer->get<Timeline>());
    CHECK(driverOf("foot1") == rita->get<Timeline>());
    // Ends the layer without waiting for its animation; one step later the hand follows the body's
    // timeline again.
    layer->get<RigAnimation>()->manualEnd = true;
    steps(1);
    CHECK(driverOf("hand1") == rita->get<Timeline>());
}

TEST_CASE_FIXTURE(Animated, "an interrupted cry gives the face back, and a second one takes its tears over") {
    rita.animate(Anim::Cry);
    finish(rita.reaches("startParticles"));
    // Lets the tears run for a while, so that the interruption falls in the middle of the crying
    // face.
    steps(16);
    const Ref<Entity> tears = EntityUtils::getChildById(rita, "leftEyeTears");
    CHECK_FALSE(SkinUtils::hasSkinValue(rita, "mouth", "1"));
    rita.animate(Anim::Stand);
    steps(3);
    CHECK(SkinUtils::hasSkinValue(rita, "mouth", "1"));
    // The tears are only marked for removal and still exist. The second cry therefore finds the
    // same entity and has to clear the mark, or the tears would vanish while it plays.
    CHECK(tears->get<Emitter>()->remove);
    rita.animate(Anim::Cry);
    steps(1);
    CHECK(EntityUtils::getChildById(rita, "leftEyeTears") == tears);
    CHECK_FALSE(tears->get<Emitter>()->remove);
}

TEST_CASE_FIXTURE(Animated, "hair trails the head, and comes to rest on it") {
    const auto lag = [&] {
        const Point distance = CharUtils::getJoint(rita, "hair")->get<Spatial>()->position() -
                               CharUtils::getJoint(rita, "head")->get<Spatial>()->position();
        return std::hypot(distance.x, distance.y);
    };
    rita.animate(Anim::Jump);
    untilPlaying(Anim::Jump);
    double largest = 0;
    // Measures before each frame and keeps the largest distance, since hair and head drift apart
    // only briefly during the jump.
    for (int i = 0; i < 30; ++i, frame()) largest = std::max(largest, lag());
    CHECK(largest > 2);
    CHECK(largest < 20); // Any further, and it would slip off the head.
    CharUtils::freeze(rita);
    // The hair has to settle although the character is frozen, so freezing must not stop its
    // spring.
    frames(120);
    CHECK(lag() < 0.01);
}

TEST_CASE_FIXTURE(Animated, "a cold character's breath shows while it stands") {
    rita->add<Cold>();
    REQUIRE(until([&] { return EntityUtils::getChildById(rita, "breath"); }));
    rita.animate(Anim::Walk);
    CHECK(until([&] { return !EntityUtils::getChildById(rita, "breath"); }));
}

TEST_CASE_FIXTURE(Animated, "a climb pauses while the character hangs still") {
    CharacterMotionControl* control = rita->add<CharacterMotionControl>();
    rita.animate(Anim::Climb);
    // No climbing flag is set yet, so the timeline pauses by itself. The index must then stand
    // still for five steps and move once climbingUp is true.
    REQUIRE(until([&] { return rita->get<Timeline>()->paused(); }));
    const int frame = rita->get<Timeline>()->currentIndex;
    steps(5);
    CHECK(rita->get<Timeline>()->currentIndex == frame);
    control->climbingUp = true;
    steps(3);
    CHECK(rita->get<Timeline>()->currentIndex != frame);
}
