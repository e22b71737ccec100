/*
 * Gives certain animations side effects on the character that plays them: particles, sounds, item
 * motion and a hop. The loader system calls addComponentsTo when an animation starts and remove
 * when it stops, and TimelineRigSystem calls reachedFrameLabel in between. One Animation object
 * serves many characters, so what differs between them is kept in their components and in child
 * entities found by id. createAnimation at the end picks the class for an id.
 */
#include "game/systems/animation/animationBehaviours.h"

#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Spatial.h"
#include "engine/group/Group.h"
#include "engine/util/PerformanceUtils.h"
#include "engine/util/TweenUtils.h"
#include "game/components/Emitter.h"
#include "game/components/animation/RigAnimation.h"
#include "game/components/character/Cold.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/hit/EmitterCollider.h"
#include "game/components/hit/HitAudio.h"
#include "game/components/hit/colliders.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/Hop.h"
#include "game/components/skin/partBehaviours.h"
#include "game/components/timeline/Timeline.h"
#include "game/data/scene/hit/HitData.h"
#include "game/effects/Breath.h"
#include "game/effects/Dust.h"
#include "game/effects/Steam.h"
#include "game/effects/Sweat.h"
#include "game/effects/Tears.h"
#include "game/fsm/FSMControl.h"
#include "game/util/CharUtils.h"
#include "game/util/EmitterCreator.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Container.h"

namespace game::animations {

namespace {

// Effects are children of the character, so the id is enough to find one again and no pointer has
// to be stored. The result is null if the child or its Emitter is missing.
Ref<Emitter> findEmitter(Entity& character, std::string_view id) {
    const Ref<Entity> child = EntityUtils::getChildById(&character, id, false);
    return child ? child->get<Emitter>() : nullptr;
}

// Keeps an effect that is fading out, and lets it emit again. Returns false if there is none.
bool takeOver(Entity& character, std::string_view id) {
    const Ref<Emitter> emitter = findEmitter(character, id);
    if (!emitter) return false;
    // This takes back the request made by fadeOut. Resuming alone would leave the emitter marked
    // for removal.
    emitter->remove = false;
    emitter->emitter->counter->resume();
    return true;
}

// This only marks the emitter. While it can still be found, takeOver can revive it, so a quick
// restart of the animation does not create a second effect with the same id.
void fadeOut(Entity& character, std::string_view id) {
    if (const Ref<Emitter> emitter = findEmitter(character, id)) emitter->remove = true;
}

// Unlike fadeOut, this keeps the effect, so emission can be switched on and off repeatedly during
// one animation.
void setEmitting(Entity& character, std::string_view id, bool emitting) {
    const Ref<Emitter> emitter = findEmitter(character, id);
    if (!emitter) return;
    if (emitting) emitter->emitter->counter->resume();
    else emitter->emitter->counter->stop();
}

// The effect lies inside the character's display, and follows its head.
void emitAtHead(Entity& character, std::string_view id, ParticleEmitter* effect, double offsetX = 0) {
    const Ref<Entity> head = CharUtils::getJoint(&character, CharUtils::HEAD_JOINT);
    EmitterCreator::create(EntityUtils::getOwningGroup(&character), EntityUtils::getDisplayObject(&character), effect,
                           {.offset = {offsetX, 0},
                            .parent = &character,
                            .id = std::string(id),
                            .follow = head ? head->get<Spatial>().get() : nullptr});
}

// The effect lies beside the character in its container, so that particles stay behind when it moves.
void emitBeside(Entity& character, std::string_view id, ParticleEmitter* effect, double offsetY) {
    // Without a container there is nowhere to put the effect, and none is created.
    if (Container* container = character.get<Display>()->container)
        EmitterCreator::create(
            EntityUtils::getOwningGroup(&character), container, effect,
            {.offset = {0, offsetY}, .parent = &character, .id = std::string(id), .follow = character.get<Spatial>()});
}

void continueClimb(Entity& character, bool moving, std::string_view sound) {
    Timeline& timeline = *character.get<Timeline>();
    if (moving) timeline.setPlaying(true);
    else timeline.setPaused(true);
    // A pause marks the sound inactive. On resuming it is requested only if inactive, so a sound
    // that is already active is not requested again at each label.
    const Ref<HitAudio> audio = character.get<HitAudio>();
    if (audio && !moving) audio->active = false;
    else if (audio && !audio->active) audio->request(sound);
}

// Records the step effect of the surface on which the character stands, or else the default one.
void recordStep(const Entity& character, Class* defaultPreset) {
    const Ref<EmitterCollider> collider = character.get<EmitterCollider>();
    if (!collider) return;
    // The surface is null when the character stands on nothing or on something without emitter
    // data; then defaultPreset decides. Walk passes null for it and Run passes Dust.
    const Ref<CurrentHit> current = character.get<CurrentHit>();
    const Ref<EmitterHitData> surface = current && current->hit ? current->hit->get<EmitterHitData>() : nullptr;
    collider->setEmitterData(surface, "step", defaultPreset);
}

// A character without a motion control counts as not climbing up, so Climb pauses for it and
// ClimbDown keeps playing.
bool isClimbingUp(const Entity& character) {
    const Ref<CharacterMotionControl> control = character.get<CharacterMotionControl>();
    return control && control->climbingUp;
}

} // namespace

// --- Particles

void HeadEffect::addComponentsTo(Entity& character) {
    // Side -1 uses leftId with an offset of -60, and side 1 uses rightId with 54. Each side is
    // checked separately, so one can be taken over while the other is created.
    for (const int side : {-1, 1}) {
        const std::string_view id = side < 0 ? settings_.leftId : settings_.rightId;
        if (takeOver(character, id)) continue;
        const Ref<ParticleEmitter> effect =
            settings_.steam ? Ref<ParticleEmitter>(preset<Steam>(side)) : preset<Tears>(side);
        emitAtHead(character, id, effect, side < 0 ? -60 : 54);
    }
}

void HeadEffect::reachedFrameLabel(Entity& character, std::string_view label) {
    // Other labels must leave the rate unchanged, because the test below treats whatever is not
    // the start label as a stop.
    if (label != settings_.startLabel && label != settings_.stopLabel) return;
    for (const std::string_view id : {settings_.leftId, settings_.rightId})
        if (const Ref<Emitter> emitter = findEmitter(character, id))
            emitter->as<EmitterPreset>()->setRate(label == settings_.startLabel ? settings_.rate : 0);
}

void HeadEffect::remove(Entity& character) {
    fadeOut(character, settings_.leftId);
    fadeOut(character, settings_.rightId);
}

void Push::addComponentsTo(Entity& character) {
    if (!takeOver(character, "sweat")) emitAtHead(character, "sweat", preset<Sweat>());
}

void Push::reachedFrameLabel(Entity& character, std::string_view label) {
    // Starting again goes through takeOver, so it resumes the existing sweat and creates it only
    // if it is gone.
    if (label == "startParticles") addComponentsTo(character);
}

void Push::remove(Entity& character) { fadeOut(character, "sweat"); }

// The sweat is created in advance but kept silent until the "startParticles" label. The beginning
// and trigger labels silence it again.
void Crowbar::addComponentsTo(Entity& character) {
    Push::addComponentsTo(character);
    setEmitting(character, "sweat", false);
}

void Crowbar::reachedFrameLabel(Entity& character, std::string_view label) {
    if (label == "startParticles") setEmitting(character, "sweat", true);
    else if (label == LABEL_BEGINNING || label == LABEL_TRIGGER) setEmitting(character, "sweat", false);
}

void Stand::addComponentsTo(Entity& character) {
    if (character.has<Cold>() && !takeOver(character, "breath"))
        emitBeside(character, "breath", preset<Breath>(character.get<Spatial>().get(), -20), -22);
}

void Stand::reachedFrameLabel(Entity& character, std::string_view label) {
    if (!character.has<Cold>() || (label != "startBreath" && label != "stopBreath")) return;
    // The character may have become cold after the animation started, so the effect is created
    // here if it is not there yet.
    addComponentsTo(character);
    setEmitting(character, "breath", label == "startBreath");
}

// Cold is not checked, so the breath also fades if the character has lost that component in the
// meantime.
void Stand::remove(Entity& character) { fadeOut(character, "breath"); }

void Dizzy::remove(Entity& character) {
    // This emitter sits on the character itself, not on a child. It is removed only if its
    // nodesAddedTo is at most 1.
    if (const Ref<Emitter> emitter = character.get<Emitter>(); emitter && emitter->nodesAddedTo <= 1)
        character.remove<Emitter>();
}

// --- Movement

void Swim::reachedFrameLabel(Entity& character, std::string_view label) {
    if (label == "step" && character.has<HitAudio>()) character.get<HitAudio>()->request("step");
}

void Walk::reachedFrameLabel(Entity& character, std::string_view label) {
    // The sound is requested first, by the base class; the step effect is added for the same
    // label.
    Swim::reachedFrameLabel(character, label);
    if (label == "step") recordStep(character, nullptr);
}

void Run::reachedFrameLabel(Entity& character, std::string_view label) {
    Swim::reachedFrameLabel(character, label);
    if (label == "step") recordStep(character, &classOf<Dust>);
}

void Run::addComponentsTo(Entity& character) {
    const Ref<RigCharacter> rig = character.get<RigCharacter>();
    // The dust is left out at a quality level of 50 or less and for portraits.
    if (PerformanceUtils::qualityLevel <= 50 || (rig && rig->type() == CharacterType::PORTRAIT)) return;
    // A character with an EmitterCollider gets its dust from recordStep, step by step, so the
    // continuous effect is only for those without one.
    if (!character.has<EmitterCollider>() && !takeOver(character, "dust"))
        emitBeside(character, "dust", preset<Dust>(character.get<Spatial>().get()),
                   CharUtils::getEdge(&character)->rectangle.bottom());
}

void Run::remove(Entity& character) { fadeOut(character, "dust"); }

void Climb::reachedFrameLabel(Entity& character, std::string_view label) {
    // Climb and ClimbDown test the same flag in opposite ways: an animation plays on while the
    // character moves in its direction and pauses at the label otherwise.
    if (label == "climbUp" || label == "climbMid") continueClimb(character, isClimbingUp(character), "climb");
}

void ClimbDown::reachedFrameLabel(Entity& character, std::string_view label) {
    if (label == "climbDown") continueClimb(character, !isClimbingUp(character), "climbDown");
}

void Celebrate::addComponentsTo(Entity& character) { CharUtils::stateDrivenOff(&character, 0); }

void Celebrate::reachedFrameLabel(Entity& character, std::string_view label) {
    if (label != LABEL_TRIGGER) return;
    // AnimationEndSystem does not end a looping animation for resting on its last frame, so the
    // hop can finish first.
    character.get<RigAnimation>()->loop = true; // It must not end in the air.
    const double floor = character.get<Spatial>()->y;
    character.add<Hop>(floor);
    // The tween runs up and, through yoyo with one repeat, back down: from a floor of 500 it goes
    // to 340 and returns to 500. The callback holds the character weakly, since it may be gone by
    // then.
    TweenUtils::entityTo<Spatial>(&character, 0.4, {{"y", floor - 160}},
                                  {.ease = Ease::QuadOut,
                                   .repeat = 1,
                                   .yoyo = true,
                                   .done = {this, &Celebrate::landed, Weak<Entity>(&character)}});
}

// RigAnimation belongs to the slot and outlives this animation, so a loop left on would carry over
// to the next one.
void Celebrate::remove(Entity& character) { character.get<RigAnimation>()->loop = false; }

void Celebrate::landed(const Weak<Entity>& character) {
    if (character) character->remove<Hop>();
    const Ref<RigAnimation> rigAnim = character ? character->get<RigAnimation>() : nullptr;
    // If another animation is playing or has been requested since the jump, the queue and the end
    // flag are no longer this animation's to change.
    if (!rigAnim || rigAnim->currentId() != Anim::Celebrate || rigAnim->next() != Anim::None) return;
    // A state machine takes over by itself once the character has landed.
    if (!character->has<FSMControl>() && rigAnim->queue.empty() && rigAnim->previous() != Anim::None)
        rigAnim->queue.push_back(rigAnim->previous());
    // Land goes in front of what is already queued. With an empty queue, no state machine and
    // Stand as the previous animation, the queue becomes Land, Stand.
    rigAnim->queue.insert(rigAnim->queue.begin(), Anim::Land);
    // The loop set at the trigger is still on, so the end has to be requested explicitly.
    rigAnim->manualEnd = true;
}

// --- Held items

void Fishing::reachedFrameLabel(Entity& character, std::string_view label) {
    if (label != LABEL_BEGINNING && label != LABEL_ENDING) return;
    // getOrAdd gives the item an ItemMotion if it has none, so the rotation works with items that
    // were not prepared for it.
    if (const Ref<Entity> item = CharUtils::getPart(&character, CharUtils::ITEM))
        item->getOrAdd<ItemMotion>()->state =
            label == LABEL_BEGINNING ? ItemMotion::ROTATE_TO_SHOULDER : ItemMotion::NONE;
}

void Hammer::reachedFrameLabel(Entity& character, std::string_view label) {
    if (label != LABEL_BEGINNING && label != LABEL_ENDING) return;
    // The states are the reverse of those in Fishing: the item is released at the beginning and
    // returns to the shoulder at the ending. An item without ItemMotion is left alone.
    if (const Ref<Entity> item = CharUtils::getPart(&character, CharUtils::ITEM); item && item->has<ItemMotion>())
        item->get<ItemMotion>()->state = label == LABEL_BEGINNING ? ItemMotion::NONE : ItemMotion::ROTATE_TO_SHOULDER;
}

} // namespace game::animations

namespace game {

Ref<Animation> createAnimation(Anim id) {
    using namespace animations;
    // An id without its own case gets a plain Animation. A new behaviour class therefore has no
    // effect until it is listed here.
    switch (id) {
    case Anim::Angry: return make<Angry>();
    case Anim::Celebrate: return make<Celebrate>();
    case Anim::Climb: return make<Climb>();
    case Anim::ClimbDown: return make<ClimbDown>();
    case Anim::Crowbar: return make<Crowbar>();
    case Anim::Cry: return make<Cry>();
    case Anim::Dizzy: return make<Dizzy>();
    case Anim::Fishing: return make<Fishing>();
    case Anim::Hammer: return make<Hammer>();
    case Anim::Push: return make<Push>();
    case Anim::Run: return make<Run>();
    // SledgeHammer shares the item handling of Fishing, not that of Hammer.
    case Anim::SledgeHammer: return make<Fishing>();
    case Anim::Stand: return make<Stand>();
    case Anim::Swim: return make<Swim>();
    case Anim::Walk: return make<Walk>();
    default: return make<Animation>();
    }
}

} // namespace game
