/*
 * Takes characters and clips out of ordinary play for a while: they float, leap, climb, switch on
 * and off, trail after somebody or flutter away. The public functions look up the scene through
 * the thing they are given, and the longer actions then run as coroutines that wait on the scene's
 * clock or on moves. When no scene is found, those that return a Done give back one for the next
 * frame, so a caller can await it either way. Floating, leaping and climbing share Flight, which
 * holds the character's collider while he moves; lifts go through floatTo and platform taps
 * through leapTo.
 */
#include "game/scene/mechanics.h"

#include "engine/ShellApi.h"
#include "engine/components/Motion.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/group/OwningGroup.h"
#include "engine/managers/ScreenManager.h"
#include "game/components/hit/colliders.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/WaveMotion.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/fsm/states/ClipWalker.h"
#include "game/group/CharacterGroup.h"
#include "game/scene/Scene.h"
#include "game/scene/staging.h"
#include "game/systems/motion/WaveMotionSystem.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/base/trace.h"
#include "platform/display/Stage.h"

namespace game {

namespace {

Ref<Scene> sceneFor(const Thing& thing, std::string_view purpose) {
    const Ref<Scene> scene = sceneOf(thing);
    if (!scene) warning("no \"{}\" in the scene {}", thing.name(), purpose);
    return scene;
}

// --- lifts

Story travel(Scene& scene, double y, double seconds) {
    // The lock lives in the coroutine's frame, so the controls stay locked through the half second
    // of waiting and the whole float.
    const auto locked = scene.lockControls();
    await(scene.wait(0.5));
    await(floatTo(scene.player(), y, seconds));
}

// Wires one direction of a lift. The handler captures nothing; the other end, height and duration
// are handed to onReached along with it. As y grows downwards, `above` is subtracted: with the
// other end at y 300 and `above` 40, the player is let go at 260.
void setUpLiftEnd(const Thing& end, const char* toolTip, const char* label, Point reach, const Thing& otherEnd,
                  double above, double seconds) {
    const auto depart = [](Entity&, Entity&, Thing& otherEnd, double& above, double& seconds) {
        if (const Ref<Scene> scene = sceneOf(otherEnd)) travel(*scene, otherEnd.y() - above, seconds);
    };
    ToolTipCreator::addToEntity(end, toolTip, {.label = label});
    end.onReached(end.operator->(), depart, otherEnd, above, seconds);
    end->get<SceneInteraction>()->minTargetDelta = reach;
}

// Lifts a character out of the solid world for as long as it exists.
class Flight {
public:
    // The order of the fields matters: flier_ is declared before feet_, so it is already set when
    // the collider is taken from it. The collider is kept, not made anew, so that the same one
    // goes back on; if there was none, feet_ is null and none is added at the end.
    explicit Flight(Character flier) : flier_(std::move(flier)), feet_(flier_->remove<PlatformCollider>()) {
        flier_->get<Motion>()->zeroMotion();
        EntityUtils::freeze(flier_);
    }
    ~Flight() {
        // The character may have gone while the coroutine was waiting.
        if (!flier_) return;
        if (feet_) flier_->add(feet_);
        EntityUtils::freeze(flier_, false);
        CharUtils::setState(flier_, "fall");
        // A mouse still points at what was clicked below, and would steer him off a narrow ledge.
        if (const auto steering = flier_->get<CharacterMotionControl>()) steering->allowAutoTarget = false;
    }
    Flight(const Flight&) = delete;
    Flight& operator=(const Flight&) = delete;

private:
    Character flier_;
    Ref<PlatformCollider> feet_;
};

// The Flight is a local of the coroutine, so its destructor runs before the returned Done
// completes. Whoever awaits it finds the collider back on and the character falling.
Story glide(Scene&, Character rider, double y, double seconds, Ease ease) {
    const Flight flight(rider);
    rider.animate(Anim::Fall);
    await(rider.move(seconds, {.y = y, .ease = ease}));
}

Story leap(Scene&, Character jumper, Place place) {
    constexpr double seconds = 0.8, height = 130;
    const Flight flight(jumper);
    jumper.face(place);
    jumper.animate(Anim::JumpSpin);
    // This move is not awaited: it runs for the full 0.8 seconds beside the two vertical halves of
    // 0.4 seconds each, and together they make the arc. The peak is 130 above the higher of the
    // two ends: from y 500 to y 400 it lies at 270.
    jumper.move(seconds, {.x = place.x});
    await(jumper.move(seconds / 2, {.y = std::min(jumper.y(), place.y) - height, .ease = Ease::QuadOut}));
    await(jumper.move(seconds / 2, {.y = place.y, .ease = Ease::QuadIn}));
}

// --- ladders and platforms

const Press& latestPress(const Scene& scene) { return scene.shellApi->screenManager()->stage()->press(); }

Story climbAlong(Scene& scene, Character climber, Thing ladder, double upTo) {
    constexpr double speed = 240, highestStep = 180, reach = 50;
    constexpr double floorAbove = 14, nearTop = 60;  // A ladder ends below the upper floor.
    const int presses = latestPress(scene).series(); // The second half of a double tap does not call him off.
    await(climber.walkTo({ladder.x(), notGiven}, {.minTargetDelta = Point{15, 100}, .interruptible = true}));
    // The walk can be interrupted, and the ladder can vanish during it. A press of a new series
    // means that the player wants something else.
    if (presses != latestPress(scene).series() || !ladder) co_return;
    // The walk may also end short of the ladder, and then he must not climb in mid-air.
    if (std::abs(climber.x() - ladder.x()) > reach) co_return;
    const DisplayObject* art = EntityUtils::getDisplayObject(ladder);
    const Rectangle box = art->bounds(art->parent());
    // Both ends are positions of the climber, not of his feet, so the distance from his origin to
    // his lower edge is taken off. With the ladder's top at 200 and a body of 40, `top` is 200 -
    // 14 - 40 = 146.
    const double body = CharUtils::getEdge(climber)->rectangle.bottom(), top = box.top() - floorAbove - body;
    const Ref<PlatformCollider> floor = climber->get<PlatformCollider>();
    // He climbs down only if no height was given and he stands on a floor within 60 of the upper
    // end. In all other cases he climbs up.
    const bool down = std::isnan(upTo) && floor && floor->isHit && std::abs(climber.y() - top) < nearTop;
    const double end = down ? box.bottom() - body : std::isnan(upTo) ? top : upTo;
    // The second test also rejects an end that lies the wrong way: climbing down needs an end
    // below him, climbing up one at his height or higher.
    if (climber.y() - box.bottom() > highestStep || down == (end <= climber.y())) co_return; // It is on another floor.
    const auto locked = scene.lockAvatar();
    const Flight hold(climber);
    climber.animate(down ? Anim::ClimbDown : Anim::Climb);
    climber.move(0.1, {.x = ladder.x()});
    // The duration follows from the distance, so the speed is the same on each ladder: 480 pixels
    // take 2 seconds.
    await(climber.move(std::abs(climber.y() - end) / speed, {.y = end, .ease = Ease::Linear}));
}

// He runs until he is near enough, or can't get any nearer.
Story jumpUp(Scene& scene, Thing platform) {
    constexpr double reach = 280, above = 60, flight = 0.8, interval = 0.2, standstill = 5;
    const Character jumper = scene.player();
    const int press = latestPress(scene).number();
    // The run ends 280 short of the platform, on the side he comes from.
    const double side = jumper.x() < platform.x() ? -reach : reach;
    if (std::abs(jumper.x() - platform.x()) > reach) {
        const Done run = jumper.walkTo({platform.x() + side, notGiven}, {.interruptible = true});
        // Starting from infinity lets the first comparison pass before there is an earlier
        // position. After that, 5 pixels or less in an interval of 0.2 seconds count as being
        // stuck, and he jumps from where he is.
        for (double x = INFINITY; !run.isOver() && std::abs(jumper.x() - x) > standstill;) {
            x = jumper.x();
            await(any(run, scene.wait(interval)));
        }
    }
    if (press != latestPress(scene).number() || !platform || standsOn(jumper, platform)) co_return;
    const auto locked = scene.lockControls();
    const Ref<Motion> motion = platform->get<Motion>();
    // Aims at the height the platform will have when he comes down: at a velocity of -50 it is 40
    // higher by then. `flight` must therefore equal the duration in leap.
    const double rise = motion ? motion->velocity.y * flight : 0;
    await(leapTo(jumper, {platform.x(), platform.y() + rise - above}));
    await(scene.wait(0.3)); // Until he has landed, the pointer must not steer him away.
}

// --- traps

Story alternate(Scene& scene, Thing hazard, std::vector<Thing> clips, double on, double off, double first) {
    double seconds = std::isnan(first) ? on : first;
    // The step flips `active` before it picks the duration. With 3 on and 1.75 off, the hazard is
    // solid until 3, harmless until 4.75, then solid again. The loop ends when the hazard is gone.
    for (bool active = true; hazard; active = !active, seconds = active ? on : off) {
        hazard.solid(active);
        for (const Thing& clip : clips) clip.show(active);
        await(scene.wait(seconds));
    }
}

// --- things that fly away

void flutter(const Thing& thing, int index, int count) {
    // Spreads the things evenly round a circle: eight of them are turned by 45 degrees each. The
    // phases below also grow with the index, so that neighbours don't sway in step.
    thing.setRotation(360.0 / count * index);
    thing->add<SpatialAddition>();
    thing->add<WaveMotion>()->data = {
        {.property = "x", .magnitude = 150 + 100 * randomUnit(), .rate = 2, .useTime = true, .radians = 0.5 * index},
        {.property = "y", .magnitude = 60, .rate = 1.25, .useTime = true, .radians = 0.25 * index}};
    runFor<WaveMotionSystem>(thing);
    Motion& motion = *thing->getOrAdd<Motion>();
    motion.velocity = {-80, -150};
    motion.rotationVelocity = 500;
}

// Needs at least one thing, as it waits for the last; scatter sees to that.
Story flyOff(Scene&, std::vector<Thing> things, Place from, Crossing end) {
    std::vector<Point> homes;
    for (const Thing& thing : things) {
        // The home is noted before the thing is moved. As it has just been added, the index is the
        // size less one.
        homes.push_back(Place(thing));
        thing.put(from);
        thing.show();
        flutter(thing, std::ssize(homes) - 1, std::ssize(things));
    }
    // Only the last thing is waited for. The others are put away at that moment, wherever they
    // are.
    await(things.back().passes(end));
    for (size_t index = 0; index < things.size(); ++index) {
        const Thing& thing = things[index];
        if (!thing) continue;
        // The wave and the speed must go before the thing is put back, or they would carry it off
        // again.
        thing->remove<WaveMotion>();
        thing->remove<SpatialAddition>();
        thing->get<Motion>()->zeroMotion();
        thing.hide();
        thing.setRotation(0);
        thing.put(homes[index]);
    }
}

} // namespace

void lift(const Thing& up, const Thing& down, const LiftOptions& options) {
    // Both ends are checked before either is set up, so there is no lift that goes one way only.
    if (!sceneFor(up, "for a lift") || !sceneFor(down, "for a lift")) return;
    setUpLiftEnd(up, ToolTipType::EXIT_UP, "UP", options.reach, down, options.above, options.upSeconds);
    setUpLiftEnd(down, ToolTipType::EXIT_DOWN, "DOWN", options.reach, up, 0, options.downSeconds);
}

Done floatTo(const Character& rider, double y, double seconds, Ease ease) {
    const Ref<Scene> scene = sceneFor(rider, "to float");
    return scene ? glide(*scene, rider, y, seconds, ease) : Done::nextFrame();
}

Done leapTo(const Character& jumper, const Place& place) {
    const Ref<Scene> scene = sceneFor(jumper, "to jump");
    return scene ? leap(*scene, jumper, place) : Done::nextFrame();
}

Done climb(const Character& climber, const Thing& ladder, double upTo) {
    const Ref<Scene> scene = sceneFor(ladder, "to climb");
    return scene && climber ? climbAlong(*scene, climber, ladder, upTo) : Done::nextFrame();
}

void walkToTapsIn(const Character& player, const Rectangle& area) {
    if (const auto steering = player ? player->get<CharacterMotionControl>() : nullptr) steering->tapsWalkIn = area;
}

void softenGround(const Character& player) {
    constexpr double takeOffSpeed = 780;
    const auto steering = player ? player->get<CharacterMotionControl>() : nullptr;
    if (!steering) return;
    // Upwards is negative for the first speed, while the second takes the same amount as a
    // positive number.
    steering->jumpVelocity = -takeOffSpeed;
    steering->jumpTargetVelocity = takeOffSpeed;
}

void jumpOnTap(const Thing& platform) {
    const Ref<Scene> scene = sceneFor(platform, "to jump onto");
    if (!scene) return;
    const auto tapped = [](Entity&, Thing& platform) { jumpUp(*sceneOf(platform), platform); };
    platform.onClick(platform.operator->(), tapped, platform);
}

// `first` is not asserted, because it may be notGiven, which alternate replaces by `on`.
Done pulse(const Thing& hazard, std::vector<Thing> clips, double on, double off, double first) {
    assert(on > 0 && off > 0);
    const Ref<Scene> scene = sceneFor(hazard, "to switch on and off");
    return scene ? alternate(*scene, hazard, std::move(clips), on, off, first) : Done::nextFrame();
}

void walker(const Thing& animal, const Thing& leader, const WalkerOptions& options) {
    const Ref<Scene> scene = sceneFor(animal, "to walk");
    if (!scene || !leader) return;
    EntityUtils::turnOffSleep(animal);
    animal->getOrAdd<MotionTarget>()->setTargetSpatial(leader->get<Spatial>());
    CharacterGroup::of(*scene)->addTimelineFSM(
        *animal.operator->(),
        {.states = ClipWalker{options.distance, options.speed, options.facesRight}.states(), .startState = "walk"});
}

// A missing original gives an empty list, which scatter accepts, so the two can be chained without
// a check.
std::vector<Thing> copies(const Thing& original, int count) {
    const Ref<Scene> scene = sceneFor(original, "to copy");
    Container* art = scene ? EntityUtils::getDisplayObject(original) : nullptr;
    std::vector<Thing> copies;
    while (art && std::ssize(copies) < count) {
        const Ref<BitmapWrapper> copy = scene->convertToBitmapSprite(art, {.swap = false});
        // The copies fly across the hit layer and must not catch taps meant for what lies under
        // them.
        copy->sprite->setPointerEnabled(false);
        copies.emplace_back(EntityUtils::createMovingEntity(scene, copy->sprite, scene->hitContainer()));
        copies.back().hide();
    }
    return copies;
}

Done scatter(std::vector<Thing> things, const Place& from, const Crossing& end) {
    // Missing things go first: the scene is taken from the front one, and flyOff uses each of them
    // without asking.
    std::erase_if(things, [](const Thing& thing) { return !thing; });
    const Ref<Scene> scene = things.empty() ? nullptr : sceneOf(things.front());
    return scene ? flyOff(*scene, std::move(things), from, end) : Done::nextFrame();
}

} // namespace game
