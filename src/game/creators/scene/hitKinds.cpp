/*
 * Holds the table that maps a kind word to a build function, its systems and the inputs it
 * requires. HitCreator finds a row, checks needsClip and needsData, and only then calls build, so
 * a builder may use the clip or the record without a test if its row demands it. The builder adds
 * components to the source's entity and returns whether that made it a hit. Builders that return
 * false on success, such as those for moving hits, emitters and animations, contribute to an
 * entity that another kind must complete.
 */
#include "game/creators/scene/hitKinds.h"

#include "engine/components/Sleep.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/util/DataUtils.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/PerformanceUtils.h"
#include "game/components/motion/Looper.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/data/scene/hit/HitType.h"
#include "game/systems/ParticleSystem.h"
#include "game/systems/ReflectionSystem.h"
#include "game/systems/hit/BounceHitSystem.h"
#include "game/systems/hit/BounceWireSystem.h"
#include "game/systems/hit/CeilingHitSystem.h"
#include "game/systems/hit/ClimbHitSystem.h"
#include "game/systems/hit/HazardHitSystem.h"
#include "game/systems/hit/MoverHitSystem.h"
#include "game/systems/hit/MovingHitSystem.h"
#include "game/systems/hit/PlatformHitSystem.h"
#include "game/systems/hit/PlatformReboundHitSystem.h"
#include "game/systems/hit/RadialHitSystem.h"
#include "game/systems/hit/WallHitSystem.h"
#include "game/systems/hit/WaterHitSystem.h"
#include "game/systems/hit/ZoneHitSystem.h"
#include "game/util/InteractionCreator.h"
#include "game/util/ToolTipCreator.h"
#include "platform/display/Bitmap.h"

namespace game {

namespace {

// Gives null both for a missing record and for one of another type, so most builders keep their
// defaults in either case.
template <class Data> Data* recordOf(const HitSource& source) { return dynamic_cast<Data*>(source.data); }

// Measured in the clip's own coordinates, so that a rotation does not enlarge it, and then scaled.
// A height of 40 at a scaleY of -1.5 gives 40 * 1.5 / 2 = 30; the absolute value keeps a flipped
// clip from yielding a negative height. A colour hit has no clip and gets NaN.
double halfUnrotatedHeight(const DisplayObject* clip) {
    return clip ? clip->localBounds().box().height * std::abs(clip->scaleY()) / 2 : notGiven;
}

void showClip(const HitSource& source) { source.entity->get<Display>()->visible = true; }

// Lets the clip move, and shows it unless another clip stands in for it.
void makeDynamic(const HitSource& source) {
    source.entity->get<Display>()->isStatic = false;
    if (!source.data || source.data->visible.empty()) showClip(source);
}

// The pointer from add converts to true, so a marker makes the entity a hit by its mere presence.
template <class Marker> bool buildMarker(const HitSource& source) { return source.entity->add<Marker>(); }

// Friction can come from either type of record. The bounce is taken only from a MoverHitData whose
// friction tests false: a record that sets both uses its friction, and the surface keeps its own
// bounce.
template <class Surface, bool top = false> bool buildSurface(const HitSource& source) {
    hit::Ground& ground = *source.entity->add<Surface>();
    ground.top = top;
    ground.height = halfUnrotatedHeight(source.clip);
    if (const auto* path = recordOf<MovingHitData>(source)) ground.friction = path->friction;
    if (const auto* data = recordOf<MoverHitData>(source)) {
        ground.friction = data->friction;
        if (!data->friction) ground.bounce = data->bounce;
    }
    return true;
}

// Returns false even on success, because a path alone is nothing to collide with. An entry
// therefore pairs it with another kind, such as a wall, whose result counts.
bool buildMovingHit(const HitSource& source) {
    if (!recordOf<MovingHitData>(source)) return false;
    // The hit has to keep travelling while it is offscreen, so it is woken and exempted from
    // offscreen sleep. An entity that came through makeHit may not have a Sleep yet.
    Sleep* sleep = source.entity->getOrAdd<Sleep>();
    sleep->sleeping = false;
    sleep->ignoreOffscreenSleep = true;
    makeDynamic(source);
    // The record itself becomes a component, so the path stays with the entity.
    source.entity->add(source.data);
    source.entity->add<Motion>();
    return false;
}

bool buildMovingPlatform(const HitSource& source) {
    // The result is dropped, since the Platform makes the entity a hit. With a record of another
    // type this step adds nothing, and the platform stands still.
    buildMovingHit(source);
    return buildSurface<hit::Platform>(source);
}

bool buildBounce(const HitSource& source) {
    hit::Bounce& pad = *source.entity->add<hit::Bounce>();
    if (const auto* data = recordOf<MoverHitData>(source)) {
        // A record without a velocity keeps the default of the pad; one with {0, -1200} replaces
        // it.
        pad.velocity = data->velocity.value_or(pad.velocity);
        pad.animate = data->animate;
        pad.timeline = data->timeline;
    }
    return true;
}

bool buildMover(const HitSource& source) {
    const auto* data = recordOf<MoverHitData>(source);
    // needsData guarantees a record but not its type. With the wrong type there is nothing to
    // apply, so the entity does not become a hit through this kind.
    if (!data) return false;
    hit::Mover& mover = *source.entity->add<hit::Mover>();
    mover.velocity = data->velocity;
    mover.acceleration = data->acceleration;
    mover.friction = data->friction;
    mover.rotationVelocity = data->rotationVelocity;
    mover.stickToPlatforms = data->stickToPlatforms;
    mover.overrideVelocity = data->overrideVelocity;
    return true;
}

bool buildWater(const HitSource& source) {
    hit::Water& water = *source.entity->add<hit::Water>();
    const auto* data = recordOf<WaterHitData>(source);
    water.splashColor1 = data ? data->splashColor1 : 0xFF66CCFF;
    water.splashColor2 = data ? data->splashColor2 : 0x330099FF;
    // Without a record the water keeps its own density and viscosity. With one, each of them is
    // replaced only if it was given, that is, if it is not NaN.
    if (!data) return true;
    if (!std::isnan(data->density)) water.density = data->density;
    if (!std::isnan(data->viscosity)) water.viscosity = data->viscosity;
    water.sceneWide = data->sceneWide;
    return true;
}

bool buildHazard(const HitSource& source) {
    hit::Hazard& hazard = *source.entity->add<hit::Hazard>(200, 200);
    if (const auto* data = recordOf<HazardHitData>(source)) {
        hazard.velocity = data->knockBackVelocity;
        hazard.coolDown = data->knockBackCoolDown;
        hazard.interval = data->knockBackInterval;
        hazard.velocityByHitAngle = data->velocityByHitAngle;
        // A hazard painted in a colour has no Display to change. A hazard clip without a record
        // skips this too, and stays static.
        if (source.clip) makeDynamic(source);
    }
    return true;
}

bool buildRadial(const HitSource& source) {
    hit::Radial& radial = *source.entity->add<hit::Radial>();
    radial.height = halfUnrotatedHeight(source.clip);
    const auto* data = recordOf<RadialHitData>(source);
    // The sign is dropped, so -0.5 and 0.5 both give a rebound of 0.5. NaN keeps the default.
    if (data && !std::isnan(data->rebound)) radial.rebound = std::abs(data->rebound);
    return true;
}

bool buildWire(const HitSource& source) {
    hit::BounceWire& wire = *source.entity->add<hit::BounceWire>();
    // Hit clips are hidden unless showHits is set, but a wire has to be seen.
    showClip(source);
    if (const auto* data = recordOf<BounceWireHitData>(source)) {
        wire.hitChild = data->hitChild;
        wire.radius = data->radius;
        wire.lineColor = data->lineColor;
        wire.lineSize = data->lineSize;
    }
    return true;
}

bool buildInteraction(const HitSource& source) {
    const Ref<Entity>& entity = source.entity;
    showClip(source);
    entity->get<Display>()->alpha = 1;
    InteractionCreator::addToEntity(entity, {InputKind::Click});
    // The tool tip is not added to a group by its creator, because the hit itself may not be in
    // one yet; it joins the source's group here unless it already has one. Without a group no tool
    // tip is made.
    if (source.group) {
        const Ref<Entity> toolTip = ToolTipCreator::addToEntity(
            entity, ToolTipType::CLICK, {.offset = ToolTipCreator::lowOn(*source.clip), .addToGroup = false});
        if (!toolTip->group) source.group->addEntity(toolTip);
    }
    return entity->add<SceneInteraction>();
}

// The painter caches rasterised art by itself, so an animation needs nothing but to stay visible.
bool buildAnimation(const HitSource& source) {
    showClip(source);
    return false;
}

// The SCENE row lists no systems, so this adds components alone. They have an effect only if the
// group gets the systems for motion and collisions elsewhere.
bool buildFallingProp(const HitSource& source) {
    Motion& motion = *source.entity->add<Motion>();
    motion.acceleration = {0, 1320};
    motion.maxVelocity = {700, 900};
    motion.minVelocity = {32, 32};
    source.entity->add<WaterCollider>();
    source.entity->add<BitmapCollider>();
    source.entity->add<CurrentHit>();
    makeDynamic(source);
    return source.entity->add<SceneCollider>();
}

bool buildEmitter(const HitSource& source) {
    // A record of another type is ignored rather than stored on the entity.
    if (recordOf<EmitterHitData>(source)) source.entity->add(source.data);
    return false;
}

bool buildReflective(const HitSource& source) {
    const Xml& values = source.data->xml;
    // A number that the XML leaves out counts as 0. For alpha this means that the bitmap is fully
    // transparent although it is set visible.
    const auto number = [&](std::string_view name) { return DataUtils::useNumber(values.child(name), 0); };
    Display& display = *source.entity->get<Display>();
    display.displayObject = DisplayUtils::convertToBitmap(source.clip)->bitmap;
    display.visible = true;
    display.alpha = number("alpha");
    return source.entity->add<Reflective>(toInt(number("surface")), DataUtils::getString(values.child("type")),
                                          number("offsetX"), number("offsetY"));
}

bool buildLooper(const HitSource& source) {
    // Cleared directly rather than through makeDynamic, so the clip may move but its visibility
    // does not change.
    source.entity->get<Display>()->isStatic = false;
    source.entity->add<Sleep>(true, true);
    source.entity->add<Motion>();
    return source.entity->add<Looper>();
}

// Yields one function per system type, and so one pointer to compare. PLATFORM and PLATFORM_TOP
// share run<PlatformHitSystem>, which a batch therefore collects once.
template <class S> void run(Group& group) { group.addSystem<S>(); }
// Separate from run because the particle system is given an explicit priority.
void runSplashes(Group& group) { group.addSystem<ParticleSystem>(SystemPriorities::update); }
// The quality is tested when the system is added, not when the hit is built. At medium quality or
// below the entity still gets its bitmap and its Reflective component, but this adds no system for
// them.
void runReflections(Group& group) {
    if (PerformanceUtils::qualityLevel > PerformanceUtils::QUALITY_MEDIUM) group.addSystem<ReflectionSystem>();
}

using namespace HitType;

// Flags that a row omits are false, and unused system slots are null. The systems of a row are
// added in the order listed, so MOVING_PLATFORM adds the MovingHitSystem ahead of the
// PlatformHitSystem. A row must set needsClip or needsData if its builder uses that input without
// a test.
constexpr HitKind hitKindTable[] = {
    {.word = PLATFORM, .build = buildSurface<hit::Platform>, .systems = {run<PlatformHitSystem>}, .carries = true},
    {.word = PLATFORM_TOP,
     .build = buildSurface<hit::Platform, true>,
     .systems = {run<PlatformHitSystem>},
     .carries = true},
    {.word = PLATFORM_REBOUND,
     .build = buildSurface<hit::PlatformRebound>,
     .systems = {run<PlatformReboundHitSystem>},
     .carries = true},
    {WALL, buildMarker<hit::Wall>, {run<WallHitSystem>}},
    {CEILING, buildMarker<hit::Ceiling>, {run<CeilingHitSystem>}},
    {CLIMB, buildMarker<hit::Climb>, {run<ClimbHitSystem>}},
    {ZONE, buildMarker<hit::Zone>, {run<ZoneHitSystem>}},
    {.word = BOUNCE, .build = buildBounce, .systems = {run<BounceHitSystem>}, .carries = true},
    {HAZARD, buildHazard, {run<HazardHitSystem>}},
    {WATER, buildWater, {run<WaterHitSystem>, runSplashes}},
    {RADIAL, buildRadial, {run<RadialHitSystem>}},
    {.word = MOVER, .build = buildMover, .systems = {run<MoverHitSystem>}, .needsData = true},
    {.word = EMITTER, .build = buildEmitter, .needsData = true},
    {.word = WIRE_BOUNCE, .build = buildWire, .systems = {run<BounceWireSystem>}, .needsClip = true},
    {.word = INTERACTION, .build = buildInteraction, .needsClip = true},
    {.word = ANIMATION, .build = buildAnimation, .needsClip = true},
    {.word = LOOPER, .build = buildLooper, .needsClip = true},
    {.word = REFLECTIVE, .build = buildReflective, .systems = {runReflections}, .needsClip = true, .needsData = true},
    {.word = SCENE, .build = buildFallingProp, .needsClip = true},
    {.word = MOVING_HIT,
     .build = buildMovingHit,
     .systems = {run<MovingHitSystem>},
     .needsClip = true,
     .needsData = true},
    {.word = MOVING_PLATFORM,
     .build = buildMovingPlatform,
     .systems = {run<MovingHitSystem>, run<PlatformHitSystem>},
     .needsClip = true,
     .needsData = true},
};

} // namespace

// Matches the whole word and returns the first such row, so a second row with the same word would
// never be reached. The pointer refers to the constant table and stays valid.
const HitKind* findHitKind(std::string_view word) {
    const auto* kind = std::ranges::find(hitKindTable, word, &HitKind::word);
    return kind == std::end(hitKindTable) ? nullptr : kind;
}

} // namespace game
