/*
 * Changes how the things of a scene look, collide, move and speak by adding, removing and
 * adjusting components on their entities. Most functions first put their things through one check,
 * which warns and lets the order lapse. Those that return a Done then give one for the next frame,
 * so that a story awaiting it goes on. Longer actions are coroutines that wait for walking, speech
 * or stillness. Boarding a vehicle and getting off share a component on the rider, which holds the
 * colliders taken from him.
 */
#include "game/scene/staging.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Motion.h"
#include "engine/group/OwningGroup.h"
#include "game/components/hit/ValidHit.h"
#include "game/components/hit/colliders.h"
#include "game/components/hit/hits.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/Mass.h"
#include "game/creators/motion/SceneObjectCreator.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/Talk.h"
#include "game/group/walking.h"
#include "game/scene/Scene.h"
#include "game/scene/afterwards.h"
#include "game/scene/tapping.h"
#include "game/systems/hit/SceneObjectHitRectSystem.h"
#include "game/systems/hit/ZoneHitSystem.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/TimelineUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"

namespace game {

namespace {

// Warns as well as tests, so that a caller only has to return. A Thing keeps its name even without
// an entity, and the warning can therefore say what was sought.
bool isOnStage(const Thing& thing) {
    if (!thing) warning("cannot set up \"{}\": it does not exist", thing.name());
    return static_cast<bool>(thing);
}

void limitHits(const Character& character, std::initializer_list<std::string_view> hits, bool refuse) {
    if (!isOnStage(character)) return;
    // Starts from a new component, for ids from an earlier call must not linger in the list.
    ValidHit& limit = *character->add<ValidHit>();
    // The flag and the entries turn together: passing through "wall1" sets inverse to true and
    // marks "wall1" false, while colliding only with "wall1" sets inverse to false and marks it
    // true.
    limit.inverse = refuse;
    for (const std::string_view hit : hits) limit.setHitValidState(hit, !refuse);
}

hit::Zone* zoneOf(const Thing& thing) {
    // An Id that is already there stays. Only an entity without one takes the thing's name.
    if (!thing->has<Id>()) thing->add<Id>(thing->name());
    runFor<ZoneHitSystem>(thing);
    // An existing zone is reused, so asZone and onLeft may be called for the same thing in either
    // order without losing a listener or the choice of test.
    return thing->getOrAdd<hit::Zone>();
}

// What a rider lays aside, or floors, walls and the scene's bounds would pull him off his seat.
class Ride : public Component {
public:
    // The removed components themselves, not copies, so that getOff gives them back with the
    // settings they had.
    std::vector<Ref<Component>> collisions;
};

template <class... Kinds> void layAside(Entity& rider) {
    // Whoever changes vehicles without getting off has laid his colliders aside already. A second
    // Ride would start empty, and the first one must survive until getOff.
    if (rider.has<Ride>()) return;
    Ride& ride = *rider.add<Ride>();
    // Kinds that the rider lacks are skipped, so he later gets back only what he had.
    for (Class* kind : {&classOf<Kinds>...})
        if (rider.find(*kind)) ride.collisions.push_back(rider.take(*kind));
}

// The person, path and options are taken by value, because the coroutine goes on after its caller
// has returned.
Story leave(Scene& scene, Character person, std::vector<Point> path, WalkOptions options) {
    setTappable(person, false);
    EntityUtils::turnOffSleep(person); // He may be speaking on his way out of the view.
    person.stopFollowing();
    await(person.walkPath(std::move(path), options));
    // Speech is awaited after the walk and not before it. He may talk as he goes, but does not
    // fade in the middle of a sentence.
    await(silence(scene, person));
    await(person.move(0.3, {.alpha = 0}));
    scene.remove(person);
}

// Looks at the character's state frame by frame. No state at all counts as rest, just as standing,
// climbing and swimming do.
Story settle(Scene& scene, Thing character) {
    const auto isMoving = [&] {
        const std::string state = CharUtils::getStateType(character);
        return !state.empty() && state != "stand" && state != "climb" && state != "swim";
    };
    // Whoever is at rest already completes this at once, without the closing pause.
    if (!isMoving()) co_return;
    // Ends when he rests, when wait(3) is over or when his entity has gone. The entity is tested
    // first, since isMoving reads its state. A runner who never stops thus holds the story up for
    // about 3 + 0.35 = 3.35.
    for (const Done timeout = scene.wait(3); character && isMoving() && !timeout.isOver();) await(Done::nextFrame());
    await(scene.wait(0.35));
}

} // namespace

void maskWith(const Thing& thing, const Thing& mask) {
    if (!isOnStage(thing) || !isOnStage(mask)) return;
    if (Container* art = EntityUtils::getDisplayObject(thing)) art->setMask(EntityUtils::getDisplayObject(mask));
}

void placeInside(const Thing& thing, const Thing& holder, std::string_view path, const Place& place) {
    if (!isOnStage(thing) || !isOnStage(holder)) return;
    Ref<Container> art = EntityUtils::getDisplayObject(holder);
    // An empty path means the holder's own art. A path that leads nowhere makes art null, which
    // the next line reports.
    if (art && !path.empty()) art = art->child<Container>(path);
    if (!art) return warning("no clip \"{}\" in \"{}\" to hold \"{}\"", path, holder.name(), thing.name());
    // A dialog has a container of its own. Without this the balloons would stay behind on the old
    // layer.
    if (const Ref<Dialog> dialog = thing->get<Dialog>()) dialog->container = art;
    thing->get<Display>()->setContainer(art);
    thing.put(place);
}

void putOnLayer(const Thing& thing, Container* layer) {
    if (isOnStage(thing)) thing->get<Display>()->setContainer(layer);
}

Thing nestedClip(const Thing& holder, std::string_view path) {
    const Container* art = isOnStage(holder) ? EntityUtils::getDisplayObject(holder) : nullptr;
    const Ref<Clip> nested = art ? art->child<Clip>(path) : nullptr;
    // The new entity joins the group that owns the holder. If there is no such clip, the result
    // still carries the path as its name, so that later warnings can tell what was wanted.
    if (nested)
        return {TimelineUtils::convertClip(nested, {.group = EntityUtils::getOwningGroup(holder), .play = false}),
                path};
    // Only an unknown clip is reported here, for isOnStage has already warned of an absent holder.
    if (art) warning("no clip \"{}\" in \"{}\"", path, holder.name());
    return {nullptr, path};
}

void collideOnlyWith(const Character& character, std::initializer_list<std::string_view> hits) {
    limitHits(character, hits, false);
}

void passThrough(const Character& character, std::initializer_list<std::string_view> hits) {
    limitHits(character, hits, true);
}

Thing asZone(const Thing& thing, ZoneTest test) {
    // The test is set on an existing zone, too: a later call without a test turns Position back
    // into Body.
    if (isOnStage(thing)) zoneOf(thing)->pointHit = test == ZoneTest::Position;
    return thing;
}

void onLeft(const Thing& zone, Callback<> callback) {
    if (!isOnStage(zone)) return;
    // The zone tells of whatever collider leaves it, so the player has to be picked out by his id.
    const auto left = [](const std::string&, const std::string& colliderId, Callback<>& callback) {
        if (colliderId == "player") callback();
    };
    hit::Zone* area = zoneOf(zone);
    area->exitted.add(area, left, std::move(callback));
}

// Compares entities, not ids. An absent rider or platform simply gives false, without a warning,
// so this can be asked again and again.
bool standsOn(const Character& rider, const Thing& platform) {
    const bool stands = rider && rider->has<PlatformCollider>() && rider->get<PlatformCollider>()->isHit;
    return stands && platform && rider->get<CurrentHit>()->hit.get() == platform.operator->();
}

Done rideOn(const Character& rider, const Thing& vehicle, Point seat) {
    if (!isOnStage(rider) || !isOnStage(vehicle)) return Done::nextFrame();
    // Speed from his last steps could otherwise still be there when getOff unfreezes him.
    rider->get<Motion>()->zeroMotion();
    EntityUtils::freeze(rider);
    layAside<MotionBounds, BitmapCollider, SceneCollider, PlatformCollider, WallCollider, ClimbCollider, WaterCollider,
             HazardCollider, BounceWireCollider>(*rider.operator->());
    EntityUtils::followTarget(rider, vehicle, {.offset = seat});
    rider.setRotation(0);
    return rider.animate(Anim::Sit);
}

void getOff(const Character& rider) {
    if (!isOnStage(rider)) return;
    EntityUtils::stopFollowTarget(rider);
    EntityUtils::freeze(rider, false);
    // Taking the Ride off also lets the next rideOn collect his colliders anew. Somebody who was
    // not riding has none, and nothing is added to him.
    if (const Ref<Ride> ride = rider->remove<Ride>())
        for (const Ref<Component>& collision : ride->collisions) rider->add(collision);
    CharUtils::stateDrivenOn(rider); // He would go on sitting in the air.
}

Thing pushable(Scene* scene, std::string_view clip, const Rectangle& area, double mass) {
    const Ref<Clip> art = scene->hitContainer()->child<Clip>(clip);
    if (!art) {
        warning("no clip \"{}\" to push", clip);
        return {nullptr, clip};
    }
    // The crate gets platform and wall colliders of its own, so that floors carry it and walls
    // stop it.
    const Thing crate(
        SceneObjectCreator::createBox(
            art.get(), scene,
            {.bounds = area, .mass = mass, .colliders = SceneObjectCreator::colliders<PlatformCollider, WallCollider>}),
        clip);
    crate->add<Id>(std::string(clip));
    EntityUtils::turnOffSleep(crate);
    // Pushing needs components on both sides, so the player is fitted out here as well. What he
    // already has is kept, which lets several crates share one scene.
    const Ref<Entity> pusher = scene->shellApi->player;
    pusher->getOrAdd<SceneObjectCollider>();
    pusher->getOrAdd<RectangularCollider>();
    // A mass that the scene has chosen for him stands. Otherwise he has 100 against the crate's
    // default 200.
    if (!pusher->has<Mass>()) pusher->add<Mass>(100);
    scene->addSystem<SceneObjectHitRectSystem>();
    return crate;
}

Done walkOff(const Character& person, const Place& exit, const WalkOptions& options) {
    // A coordinate that is NaN means the person's own. From (300, 500), an exit of {900, NaN}
    // gives (900, 500), a level walk.
    const Point end{std::isnan(exit.x) ? person.x() : exit.x, std::isnan(exit.y) ? person.y() : exit.y};
    return walkOff(person, std::vector{end}, options);
}

Done walkOff(const Character& person, std::vector<Point> path, const WalkOptions& options) {
    return isOnStage(person) ? leave(*sceneOf(person), person, std::move(path), options) : Done::nextFrame();
}

Done comesToRest(const Thing& character) {
    return isOnStage(character) ? settle(*sceneOf(character), character) : Done::nextFrame();
}

void patrol(const Character& walker, std::vector<Point> path, double speed) {
    // A single point makes no round, and without speed nobody gets along it. The caller must see
    // to both, since a build without assertions does not check them.
    assert(path.size() > 1 && speed > 0);
    if (!isOnStage(walker)) return;
    EntityUtils::turnOffSleep(walker);
    CharUtils::followPath(walker, std::move(path), {.loop = true});
    // Comes after followPath, so that the speed given here is the one that stands.
    if (const auto motion = walker->get<CharacterMotionControl>()) motion->maxVelocityX = speed;
}

void attachHazard(const Thing& hazard, const Character& bearer) {
    if (!isOnStage(hazard) || !isOnStage(bearer)) return;
    // The hazard will lie right on its bearer and would otherwise strike him all the time. The
    // collider is not kept for later.
    bearer->remove<HazardCollider>();
    EntityUtils::turnOffSleep(hazard);
    hazard.setAlpha(0);
    hazard.put(bearer);
    EntityUtils::followTarget(hazard, bearer);
}

void keepDoing(const Character& person, Anim animation) {
    if (isOnStage(person)) CharUtils::setAnimSequence(person, {animation}, true);
}

void talkAsleep(const Character& sleeper, bool asleep) {
    if (isOnStage(sleeper)) sleeper->get<Talk>()->adjustEyes = !asleep;
}

void onLineEnd(const Character& speaker, std::string line, Callback<> callback) {
    if (!isOnStage(speaker)) return;
    // The dialog reports whatever line has ended, so the id is compared here. Listeners for
    // different lines can share one speaker.
    const auto ended = [](DialogData& spoken, std::string& line, Callback<>& callback) {
        if (spoken.id == line) callback();
    };
    // Creates the dialog if he has none yet, so that a scene may listen before he is given
    // anything to say.
    Dialog* dialog = speaker->getOrAdd<Dialog>();
    dialog->complete.add(dialog, ended, std::move(line), std::move(callback));
}

} // namespace game
