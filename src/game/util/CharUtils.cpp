/*
 * Helpers that act on a character through its components: parts, animation, state machine,
 * walking, collisions, placement and eyes. Animation goes through slots, of which slot 0 is the
 * primary one and competes with the state machine, so `setAnim` switches the machine off before
 * using it. `stateDrivenOn` and `stateDrivenOff` pass control between the two. Many helpers do
 * nothing if the character lacks the component concerned, but the placement helpers need a
 * Spatial.
 */
#include "game/util/CharUtils.h"

#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Spatial.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/util/DisplayUtils.h"
#include "game/components/animation/AnimationControl.h"
#include "game/components/animation/AnimationSequencer.h"
#include "game/components/hit/HitAudio.h"
#include "game/components/hit/colliders.h"
#include "game/components/hit/hits.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/CharacterMovement.h"
#include "game/components/motion/Destination.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/TargetEntity.h"
#include "game/components/rig/Part.h"
#include "game/components/rig/PartLayer.h"
#include "game/components/rig/Rig.h"
#include "game/components/skin/ColorSet.h"
#include "game/components/skin/Eyes.h"
#include "game/components/skin/MetaPart.h"
#include "game/components/skin/Skin.h"
#include "game/components/timeline/Timeline.h"
#include "game/fsm/FSMControl.h"
#include "game/fsm/characterStates.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"

namespace game::CharUtils {

namespace {

template <class... T> void removeAll(Entity& entity) { (entity.remove<T>(), ...); }

// Null if the character has no rig, the rig lacks the part, or the part lacks the component, so
// callers need a single test.
template <class T> Ref<T> partComponent(const Ref<Entity>& character, std::string_view partId) {
    const Ref<Entity> part = getPart(character, partId);
    return part ? part->get<T>() : nullptr;
}

// Logs a warning for a character without AnimationControl; `primarySequencer` checks beforehand to
// avoid it.
Ref<Entity> slotEntity(const Ref<Entity>& character, int slot) {
    if (const Ref<AnimationControl> control = character->get<AnimationControl>()) return control->getEntityAt(slot);
    warning("\"{}\" has no animation slots", EntityUtils::getIdName(character));
    return nullptr;
}

template <class T> Ref<T> slotComponent(const Ref<Entity>& character, int slot) {
    const Ref<Entity> entity = slotEntity(character, slot);
    return entity ? entity->get<T>() : nullptr;
}

// Returns null for a character that is not a rig, without logging.
Ref<AnimationSequencer> primarySequencer(const Ref<Entity>& character) {
    return character->has<AnimationControl>() ? slotComponent<AnimationSequencer>(character, 0) : nullptr;
}

} // namespace

// --- Parts and colours

Ref<Entity> getPart(const Ref<Entity>& character, std::string_view partId) {
    return character->has<Rig>() ? character->get<Rig>()->getPart(partId) : nullptr;
}

Ref<Entity> getJoint(const Ref<Entity>& character, std::string_view jointId) {
    return character->has<Rig>() ? character->get<Rig>()->getJoint(jointId) : nullptr;
}

Ref<PartLayer> getPartLayer(const Ref<Entity>& character, std::string_view partId) {
    return partComponent<PartLayer>(character, partId);
}

// A part without a ColorSet is left as it is, without a message.
void setPartColor(const Ref<Entity>& character, std::string_view partId, Color color, std::string_view aspectId) {
    if (const auto colors = partComponent<ColorSet>(character, partId))
        colors->addColorAspect({std::string(partId), std::string(partId)}, aspectId, color);
}

double getPartColor(const Ref<Entity>& character, std::string_view partId, std::string_view aspectId) {
    const auto colors = partComponent<ColorSet>(character, partId);
    const Ref<ColorAspectData> aspect = colors ? colors->namedOrLast(aspectId) : nullptr;
    // `notGiven` stands for a missing part, ColorSet or aspect alike.
    return aspect ? aspect->value() : notGiven;
}

void bitmapPart(const Ref<Entity>& character, std::string_view partId) {
    const Ref<Entity> part = getPart(character, partId);
    if (!part)
        return trace("ERROR: CharUtils :: bitmapPart : No displayObject for {}:: the rig has no such part", partId);
    // Removed first, so that rig, skin and colours no longer act on the part. This holds even if
    // the conversion below yields nothing and the part keeps its present art.
    removeAll<Rig, Skin, ColorSet, MetaPart, Part, PartLayer, SkinPart>(*part);
    Display& display = *part->get<Display>();
    if (const Ref<BitmapWrapper> bitmap = DisplayUtils::convertToBitmapSprite(display.displayObject)) {
        display.bitmapWrapper = bitmap;
        display.refresh(bitmap->sprite);
    }
}

// --- Animation

void setAnim(const Ref<Entity>& character, Anim animation, const AnimOptions& options) {
    const Ref<Entity> slot = slotEntity(character, options.slot);
    if (!slot) return;
    RigAnimation& rigAnim = *slot->get<RigAnimation>();
    AnimationSequencer& sequencer = *slot->get<AnimationSequencer>();
    Timeline& timeline = *slot->get<Timeline>();
    // Only the primary slot takes the character away from the state machine; animations in other
    // slots run beside it.
    if (options.slot == 0) takeOverFromStateMachine(character);
    // Must precede the test of `active` below: a stopped sequencer no longer takes the request,
    // which then goes to the RigAnimation.
    if (options.stopSequencer) sequencer.active = false;

    const bool playing = animation == rigAnim.currentId();
    // With a running sequencer, waiting is left to it: the animation becomes a sequence of one.
    if (options.waitForEnd && sequencer.active) sequencer.setCurrentSequence(AnimationSequence::create({animation}));
    else if (playing) rigAnim.setNext(Anim::None); // The last request wins over one that has not started yet.
    else {
        rigAnim.setNext(animation);
        rigAnim.waitForEnd = options.waitForEnd;
        timeline.expectFrames();
        if (!options.waitForEnd) {
            sequencer.interrupt = sequencer.active && sequencer.start; // The sequence goes on afterwards.
            timeline.lock = true;                                      // Nothing more of the old animation is shown.
        }
    }
    (playing ? rigAnim.duration : rigAnim.nextDuration) = options.duration;
}

// Chooses what follows a sequence that ends. A state machine or a running sequencer decides for
// itself, so the queue is emptied; otherwise a looping animation is resumed, and Stand is the
// fallback if nothing is queued.
void queueRestingAnimation(const Ref<Entity>& character) {
    RigAnimation& rigAnim = *character->get<RigAnimation>();
    const Ref<AnimationSequencer> sequencer = primarySequencer(character);
    if (character->has<FSMControl>() || (sequencer && sequencer->active)) rigAnim.queue.clear();
    else if (rigAnim.current() && rigAnim.current()->data.loops()) rigAnim.queue = {rigAnim.currentId()};
    else if (rigAnim.queue.empty()) rigAnim.queue = {Anim::Stand};
}

void setAnimSequence(const Ref<Entity>& character, const std::vector<Anim>& animations, bool loop) {
    const Ref<Entity> slot = slotEntity(character, 0);
    if (!slot) return;
    // Has to run before the new sequence is set, as it looks at the animation and the sequencer as
    // they are now. A looping sequence has no end and needs nothing to rest in.
    if (!loop) queueRestingAnimation(character);
    AnimationSequencer& sequencer = *slot->get<AnimationSequencer>();
    sequencer.setCurrentSequence(AnimationSequence::create(animations, loop));
    sequencer.start = true;
    sequencer.interrupt = false;
    slot->get<Timeline>()->expectFrames();
}

Ref<Timeline> getTimeline(const Ref<Entity>& character, int slot) { return slotComponent<Timeline>(character, slot); }

Ref<RigAnimation> getRigAnim(const Ref<Entity>& character, int slot) {
    return slotComponent<RigAnimation>(character, slot);
}

bool animAtLastFrame(const Ref<Entity>& character, Anim animation) {
    const Ref<RigAnimation> rigAnim = character->get<RigAnimation>();
    if (!rigAnim || rigAnim->currentId() != animation) return false;
    const Timeline& timeline = *character->get<Timeline>();
    // Indices start at 0, so a timeline of 20 frames is at its end at 19.
    return timeline.currentIndex == timeline.totalFrames() - 1;
}

void freeze(const Ref<Entity>& character, bool freeze) {
    if (const auto control = character->get<AnimationControl>()) control->pause(freeze);
    EntityUtils::freeze(character, freeze);
    const auto eyes = partComponent<Eyes>(character, EYES_PART);
    if (!eyes) return;
    // Stored before the eyes are locked, and applied again only after the lock is lifted. Freezing
    // twice in a row stores twice.
    if (freeze) eyes->previousStore();
    eyes->locked = freeze;
    if (!freeze) eyes->previousApply();
}

// --- The state machine

void setState(const Ref<Entity>& character, std::string_view stateType) {
    // Done first, since a character under the control of `setAnim` has its machine switched off.
    stateDrivenOn(character);
    if (const auto machine = character->get<FSMControl>()) machine->setState(stateType);
}

std::string getStateType(const Ref<Entity>& character) {
    const auto machine = character->get<FSMControl>();
    return machine ? std::string(machine->stateType()) : "";
}

void stateDrivenOn(const Ref<Entity>& character, bool interruptSequence, int duration) {
    const auto machine = character->get<FSMControl>();
    // A machine that is already active is left alone, so neither a sequence nor the current
    // duration is disturbed.
    if (!machine || machine->active()) return;
    if (!interruptSequence) machine->setActive(true);
    else if (const auto sequencer = primarySequencer(character); sequencer && sequencer->active)
        sequencer->interruptSequence();
    if (const auto rigAnim = character->get<RigAnimation>()) rigAnim->duration = duration;
}

void stateDrivenOff(const Ref<Entity>& character, int duration) {
    const auto machine = character->get<FSMControl>();
    // Nothing to hand over if the machine is off already; the animation and its duration then stay
    // as they are.
    if (!machine || !machine->active()) return;
    takeOverFromStateMachine(character);
    if (const auto rigAnim = character->get<RigAnimation>()) rigAnim->duration = duration;
    // Only a sequencer with a default sequence is reset; others leave the current animation in
    // place.
    if (const auto sequencer = primarySequencer(character); sequencer && sequencer->defaultSequence())
        sequencer->reset();
}

// A character that is on its way finishes its jump and stops, since nobody steers it any more.
void takeOverFromStateMachine(const Ref<Entity>& character) {
    if (const auto machine = character->get<FSMControl>()) {
        // An inactive machine counts as having no state, so calling this again neither stops the
        // motion nor changes the state.
        const std::string_view state = machine->active() ? machine->stateType() : "";
        // On a ladder and in water nothing else would brake it.
        if (state == CharacterStates::CLIMB || state == CharacterStates::SWIM || state == CharacterStates::DIVE)
            character->get<Motion>()->zeroMotion();
        // The current state starts again when the machine takes over, and a jump must not be repeated.
        if (state == CharacterStates::JUMP || state == CharacterStates::LAND) machine->setState(CharacterStates::STAND);
        machine->setActive(false);
    }
    if (const auto tuning = character->get<CharacterMotionControl>(); tuning && tuning->spinning())
        tuning->spinEnd = true;
    if (const auto movement = character->get<CharacterMovement>()) {
        using enum CharacterMovement::Mode;
        // Read before it is overwritten. COME_TO_REST maps to itself, so repeated calls, as from
        // `setAnim`, do not cut the braking short, while modes other than the three named end in
        // NONE.
        const auto mode = movement->state();
        movement->setState(mode == AIR || mode == GROUND || mode == COME_TO_REST ? COME_TO_REST : NONE);
    }
}

// --- Walking

void stopFollowEntity(const Ref<Entity>& character) {
    // Ends the following and the walk, but does not itself touch `lockInput`.
    character->remove<TargetEntity>();
    character->remove<Destination>();
}

void lockControls(const Ref<Entity>& character, bool lock, bool stopTarget) {
    if (const auto control = character->get<MotionControl>()) {
        control->lockInput = lock;
        control->lockPasses = false;
        // Cleared on locking and unlocking alike, so that movement asked for before the call does
        // not carry over.
        control->moveToTarget = control->inputActive = false;
    }
    const Ref<Destination> order = character->get<Destination>();
    if (order && lock) order->ownsLock = false; // This lock outlasts the walk that is under way.
    const bool followsPath = order && order->useType() == Destination::Use::PATH; // Then the pointer does not lead.
    // During a walk along a path the target stays off even if `stopTarget` is false.
    if (const auto target = character->get<TargetEntity>()) target->active = !stopTarget && !followsPath;
}

// --- Collisions

void removeCollisions(const Ref<Entity>& character) {
    // CurrentHit is not among these, so `getFriction` can still find the last platform.
    removeAll<SceneCollider, PlatformCollider, ClimbCollider, WaterCollider, HazardCollider, BitmapCollider,
              ZoneCollider, MotionBounds, WallCollider, BounceWireCollider>(*character);
}

// Empty if the character stands on nothing, if what it touches is not a platform, or if the
// platform sets no friction.
std::optional<Point> getFriction(const Ref<Entity>& character) {
    const Ref<CurrentHit> current = character->get<CurrentHit>();
    const Ref<hit::Platform> platform = current && current->hit ? current->hit->get<hit::Platform>() : nullptr;
    return platform ? platform->friction : std::nullopt;
}

void playImpactAudio(const Ref<Entity>& character) {
    // Accepts a null character, and ignores one without HitAudio.
    if (character && character->has<HitAudio>()) character->get<HitAudio>()->request("impact");
}

// --- Placement

void setDirection(const Ref<Entity>& character, bool faceRight) {
    Spatial& spatial = *character->get<Spatial>();
    // A negative `scaleX` faces right. With 0.36, asking for right gives -0.36, and asking again
    // changes nothing, so the size is kept.
    if (faceRight ? spatial.scaleX > 0 : spatial.scaleX < 0) spatial.scaleX = -spatial.scaleX;
}

void faceTargetEntity(const Ref<Entity>& character, const Ref<Entity>& target) {
    // At equal x the character faces left.
    setDirection(character, character->get<Spatial>()->position().x < target->get<Spatial>()->position().x);
}

void setScale(const Ref<Entity>& character, double scale) {
    Spatial& spatial = *character->get<Spatial>();
    spatial.setScale(scale);
    if (const auto edge = character->get<Edge>()) {
        const double oldBottom = edge->rectangle.bottom();
        edge->setScaleX(spatial.scaleX);
        edge->setScaleY(scale);
        // Keeps the feet where they were: if the bottom edge moves from 50 to 100 below the
        // origin, y goes up the screen by 50. A character without an Edge is scaled about its
        // origin instead.
        spatial.y = spatial.y - (edge->rectangle.bottom() - oldBottom);
    }
}

void position(const Ref<Entity>& character, double x, double y) {
    Spatial& spatial = *character->get<Spatial>();
    if (std::isfinite(x)) spatial.x = x;
    // The given y is where the feet go: 600 with a bottom edge of 90 puts the origin at 510. A
    // coordinate that is not finite leaves its axis unchanged.
    if (std::isfinite(y)) spatial.y = y - getEdge(character)->rectangle.bottom();
}

Ref<Edge> getEdge(const Ref<Entity>& character) {
    // The substitute is not added to the character, so changes made to it are lost.
    return character->has<Edge>() ? character->get<Edge>() : make<Edge>();
}

void setAlpha(const Ref<Entity>& character, double alpha) { character->get<Display>()->alpha = alpha; }

// --- Eyes

void eyesFollowTarget(const Ref<Entity>& character, const Ref<Entity>& target) {
    if (!target)
        return trace(
            "Error :: CharUtils : eyesFollowTarget : Either target entity or a targetDisplay must be specified.");
    const Ref<Display> display = target->get<Display>();
    // A target without a Display arrives as null and is reported there.
    eyesFollowDisplay(character, display ? display->displayObject.get() : nullptr);
}

void eyesFollowDisplay(const Ref<Entity>& character, DisplayObject* target) {
    // Null is refused because in `targetDisplay` it means the pointer, as `eyesFollowMouse` sets
    // it.
    if (!target) return trace("Error :: CharUtils : eyesFollowTarget : targetDisplay is null.");
    if (const auto eyes = partComponent<Eyes>(character, EYES_PART)) eyes->targetDisplay = target;
}

void eyesFollowMouse(const Ref<Entity>& character) {
    if (const auto eyes = partComponent<Eyes>(character, EYES_PART)) eyes->targetDisplay = nullptr;
}

} // namespace game::CharUtils
