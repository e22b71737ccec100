// The operations of CharacterGroup that equip a character to move under a state machine.

#include "engine/ShellApi.h"
#include "engine/components/Audio.h"
#include "engine/components/Id.h"
#include "engine/group/OwningGroup.h"
#include "engine/systems/CameraSystem.h"
#include "engine/util/DataUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/components/character/Creature.h"
#include "game/components/character/Player.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/hit/EmitterCollider.h"
#include "game/components/hit/HitAudio.h"
#include "game/components/motion/JumpTargetIndicator.h"
#include "game/data/scene/SceneData.h"
#include "game/fsm/FSMSystem.h"
#include "game/fsm/states/CharacterState.h"
#include "game/fsm/states/stateSets.h"
#include "game/group/CharacterGroup.h"
#include "game/systems/character/CharacterJumpAssistSystem.h"
#include "game/systems/character/CharacterMotionControlSystem.h"
#include "game/systems/character/CharacterMovementSystem.h"
#include "game/systems/character/CharacterWanderSystem.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/TimelineUtils.h"
#include "platform/display/Clip.h"
#include "platform/files/Content.h"

namespace game {

namespace {

// Sets density, resistance and floating for any entity, but the surface offset only for a rig
// character that has look data. A clip character leaves at the early return and keeps the
// component's own offset.
void addFloatingCollider(Entity& entity) {
    WaterCollider& water = *entity.add<WaterCollider>();
    water.density = CharUtils::DENSITY;
    water.surfaceResistance = CharUtils::SURFACE_RESISTANCE;
    water.floatAtSurface = true;
    const Ref<RigCharacter> character = entity.get<RigCharacter>();
    if (!character || !character->nextCharData) return;
    const std::string_view variant = character->variant();
    // The offset follows the body: a human gets -10, a creature 16, an ape 6, and any other
    // variant 0.
    water.surfaceOffset = variant == CharacterVariant::HUMAN      ? -10
                          : variant == CharacterVariant::CREATURE ? 16
                          : variant == CharacterVariant::APE      ? 6
                                                                  : 0;
}

// Both state machine set-ups call this first, so they can rely on a Motion being there. Existing
// components are kept, but the friction is reset even on a Motion that the character already had.
void addSteering(Entity& entity) {
    entity.getOrAdd<MotionControl>();
    entity.getOrAdd<MotionTarget>();
    entity.getOrAdd<Motion>()->friction = {};
}

// Callers check that the entity has no FSMControl yet, since this adds one unconditionally. The
// states are registered before setState, which has to find the start state among them.
FSMControl* addMachine(Entity& entity, const FSMStateSet& states, std::string_view startState) {
    FSMControl* machine = entity.add<FSMControl>();
    // removeFSM leaves this component behind, so a character that is equipped again may still have
    // it.
    entity.getOrAdd<FSMMaster>();
    for (const Ref<FSMState>& state : states) FSMStateCreator::addState(entity, state);
    machine->setState(DataUtils::validString(startState) ? startState : CharacterState::STAND);
    runFor<FSMSystem>(&entity);
    return machine;
}

// Others may walk out of the picture, but the player must always see himself.
std::optional<Rectangle> placeForPlayer(const SceneData& scene) {
    constexpr double elbowRoom = 20;
    // With only one of the two rectangles there is nothing to intersect, so the scene's bounds are
    // returned as they are, even when absent.
    if (!scene.bounds || !scene.cameraLimits) return scene.bounds;
    const Rectangle &room = *scene.bounds, &view = *scene.cameraLimits;
    // Only the sides are narrowed. With a room from 0 to 2000 and camera limits from 0 to 1500,
    // the player may move from 20 to 1480; a room from 50 to 1400 would stay as it is.
    return Rectangle::ofEdges(std::max(room.left(), view.left() + elbowRoom), room.top(),
                              std::min(room.right(), view.right() - elbowRoom), room.bottom());
}

// Expands to one getOrAdd per listed type, from left to right. Components that exist keep their
// values, which is what allows the equipping methods to be called repeatedly.
template <class... C> void addMissing(Entity& entity) { (entity.getOrAdd<C>(), ...); }
template <class... C> void removeEach(Entity& entity) { (entity.remove<C>(), ...); }

} // namespace

// May be called on a character that is already equipped: the viewport, velocity limits and scene
// bounds are then refreshed, while an existing machine stays and the states and start state in the
// options are ignored.
Ref<FSMControl> CharacterGroup::addFSM(Entity& entity, const FSMOptions& options) {
    addSteering(entity);
    addMissing<CharacterMovement, EmitterCollider>(entity);
    CharacterMotionControl* tuning = entity.getOrAdd<CharacterMotionControl>();
    if (PlatformUtils::onTouchDevice()) tuning->allowAutoTarget = false;
    // Connected before the dimensions are set below, so that the tuning does not miss that first
    // change.
    entity.getOrAdd<Viewport>()->changed.add(tuning, &CharacterMotionControl::viewportChanged);
    // A viewport 960 wide at a camera scale of 2 shows 480 scene units. Without a camera the scale
    // counts as 1.
    const double zoom = shellApi->camera ? shellApi->camera->scale() : 1; // Targets are measured in the scene's units.
    entity.get<Viewport>()->setDimensions(shellApi->viewportWidth / zoom, shellApi->viewportHeight / zoom);
    entity.get<Motion>()->maxVelocity = {tuning->maxVelocityX, tuning->maxVelocityY};
    entity.get<Motion>()->minVelocity = {};
    addColliders(entity);

    if (!entity.has<FSMControl>()) {
        // Picks a function, which is called only if the options bring no states. The creature test
        // comes first, so a creature gets its own set on touch devices too.
        const auto defaults = entity.has<Creature>()           ? creatureStateSet
                              : PlatformUtils::onTouchDevice() ? charTouchStateSet
                                                               : charStateSet;
        addMachine(entity, options.states.empty() ? defaults() : options.states, options.startState);
    }
    // Outside the check above, so a repeated call can also switch an existing machine on or off.
    if (options.stateDriven) CharUtils::stateDrivenOn(&entity);
    else CharUtils::stateDrivenOff(&entity);
    if (options.withAudio) addAudio(entity);
    return entity.get<FSMControl>();
}

// Unlike addFSM, this adds no motion control, viewport or velocity limits, and it has no default
// states: the caller must supply those of the clip. The options' states count only if the
// character has no machine yet.
Ref<FSMControl> CharacterGroup::addTimelineFSM(Entity& entity, const FSMOptions& options, bool withColliders) {
    addSteering(entity);
    if (withColliders) addColliders(entity);
    if (!entity.has<FSMControl>()) addMachine(entity, options.states, options.startState);
    entity.get<FSMControl>()->setActive(options.stateDriven);
    if (options.withAudio) addAudio(entity);
    return entity.get<FSMControl>();
}

void CharacterGroup::removeFSM(Entity& entity) {
    removeEach<CharacterMotionControl, Viewport>(entity);
    removeColliders(entity);
    entity.remove<FSMControl>();
}

// CurrentHit is also added with the colliders. As only missing components are added, the two calls
// can come in either order.
void CharacterGroup::addAudio(Entity& entity) { addMissing<Audio, HitAudio, CurrentHit>(entity); }

// The water collider is handled apart because it needs values that depend on the character. One
// that exists is left alone, so a caller can add a specially tuned one beforehand.
void CharacterGroup::addColliders(Entity& entity) {
    if (!entity.has<WaterCollider>()) addFloatingCollider(entity);
    addMissing<SceneCollider, PlatformCollider, ClimbCollider, BitmapCollider, ZoneCollider, CurrentHit, HazardCollider,
               BounceWireCollider, WallCollider>(entity);
    // The Player component must be on the entity by now, or the player gets the full scene bounds
    // instead of the narrowed ones. The box is overwritten at each call; without scene data no
    // bounds are set.
    if (const Ref<SceneData> scene = ShellApi::dataOfScene(targetGroup_.get()))
        entity.getOrAdd<MotionBounds>()->box = entity.has<Player>() ? placeForPlayer(*scene) : scene->bounds;
}

void CharacterGroup::removeColliders(Entity& entity) {
    removeEach<SceneCollider, PlatformCollider, ClimbCollider, BitmapCollider, ZoneCollider, CurrentHit, HazardCollider,
               WaterCollider, BounceWireCollider, MotionBounds>(entity);
}

// At equal priority, systems run in the order in which they are added, so motion control comes
// before movement. Jump assistance is added on touch devices only.
void CharacterGroup::addMovementSystems(Group& scene) {
    scene.addSystem<CharacterMotionControlSystem>();
    scene.addSystem<CharacterMovementSystem>();
    scene.addSystem<CharacterWanderSystem>();
    if (PlatformUtils::onTouchDevice()) scene.addSystem<CharacterJumpAssistSystem>();
}

// The entity is built in the callback that receives the file, so callers must not expect it to
// exist as soon as this returns.
void CharacterGroup::addJumpTargetIndicator(Container* layer) {
    const auto arrived = [this](const Content& file, const Ref<Container>& parent) {
        const Ref<Clip> art = file.clip();
        // A file without a clip yields no indicator, and the game goes on without one.
        if (!art) return;
        const Ref<Entity> indicator = EntityUtils::createSpatialEntity(this, art, parent);
        TimelineUtils::convertClip(art, {.entity = indicator, .play = false});
        indicator->add<JumpTargetIndicator>();
        indicator->add<Id>("jumpTargetIndicator");
        // The marker appears where the player taps, so it must not catch input meant for what lies
        // beneath it.
        indicator->get<Display>()->disableMouse();
        EntityUtils::visible(indicator, false, true);
    };
    shellApi->loadFile(shellApi->assetPrefix() + "ui/toolTip/jumpTargetIndicator.swf", {this, arrived, layer});
}

} // namespace game
