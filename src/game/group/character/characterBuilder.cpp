/*
 * Assembles a rig character and applies its records, in stages that the CharacterUpdateSystem
 * calls. First build adds the rig, skin, springs, limbs, first animation slot and the components
 * of its role, with all parts still transparent. Then applyRecord sets look, place and behaviour
 * from the selected record, and does so again for later ones. Once everything has loaded, reveal
 * poses the joints and shows the parts. The stages share nothing but the entity's components, so
 * build must have run before the others.
 */
#include "game/group/character/characterBuilder.h"

#include "engine/components/Audio.h"
#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Motion.h"
#include "engine/components/Sleep.h"
#include "engine/components/Spatial.h"
#include "engine/group/Group.h"
#include "engine/util/PlatformUtils.h"
#include "game/components/animation/AnimationControl.h"
#include "game/components/animation/AnimationSequencer.h"
#include "game/components/character/Creature.h"
#include "game/components/character/Npc.h"
#include "game/components/character/Player.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/hit/colliders.h"
#include "game/components/motion/CharacterWander.h"
#include "game/components/motion/DepthChecker.h"
#include "game/components/motion/FollowTarget.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionTarget.h"
#include "game/components/motion/Navigation.h"
#include "game/components/motion/Spring.h"
#include "game/components/rig/DrawLimb.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/data/character/SizeData.h"
#include "game/data/motion/SpringData.h"
#include "game/data/motion/SpringParser.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/Talk.h"
#include "game/group/CharacterGroup.h"
#include "game/group/character/AnimationSlotCreator.h"
#include "game/group/character/CharacterCreator.h"
#include "game/group/character/RigCreator.h"
#include "game/group/character/SkinCreator.h"
#include "game/managers/VariantLibrary.h"
#include "game/systems/animation/JointAnimationSystem.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "game/util/ToolTipCreator.h"
#include "platform/display/Container.h"

namespace game::characterBuilder {

namespace {

void setPartsAlpha(const Rig& rig, double alpha) {
    for (const auto& [id, part] : rig.parts)
        if (part) part->get<Display>()->alpha = alpha;
}

void addRigAndSkin(const Ref<Entity>& entity, const CharacterData& data, const VariantData& variant) {
    Group& group = *EntityUtils::getOwningGroup(entity);
    // Without these, the rig gets just the parts that the merged look below calls for.
    const bool allParts = data.dynamicParts || PlatformUtils::isDesktop();
    LookData look = SkinCreator::parseLookData(variant.skinXml);
    // A part that only a later record names must exist, too.
    for (const auto& [event, record] : entity->get<RigCharacter>()->sceneData->charDatasByEvent)
        look.merge(record->look);
    // The parts start transparent, and reveal shows them together once the look has loaded. The
    // skin comes second because it looks up its parts in the Rig.
    setPartsAlpha(*RigCreator::create(group, entity, RigData::parse(variant.rigXml, allParts ? nullptr : &look)), 0);
    SkinCreator::create(group, entity, variant.skinXml);
}

// A portrait's joints follow their leaders rigidly.
void addSprings(const Rig& rig, const Xml& springFile, bool rigid) {
    for (SpringData data : SpringParser::parseSet(springFile).springs) {
        const Ref<Entity> joint = rig.getJoint(data.joint), leader = rig.getJoint(data.leader);
        // A rig may lack optional parts and their joints, so one spring file can serve full and
        // reduced rigs.
        if (!joint || !leader) continue;
        Spatial* target = leader->get<Spatial>();
        if (rigid) {
            joint->add<FollowTarget>(target)->offset =
                Point{static_cast<double>(data.offsetX), static_cast<double>(data.offsetY)};
            continue;
        }
        // Either flag overrides the ratio from the data. Velocity wins if both are set and gives
        // 0.5; the leader alone gives 0.8.
        if (data.rotateByVelocity || data.rotateByLeader) data.rotateRatio = data.rotateByVelocity ? 0.5 : 0.8;
        const auto spring = make<Spring>(target);
        spring->applyData(data);
        spring->rotatesAtRest = true;
        joint->add(spring);
    }
}

// Moves a joint, after those that lead it, to where its spring or follower would come to rest.
void settle(const Rig& rig, Entity& joint, size_t depth = 0) {
    const Ref<Spring> spring = joint.get<Spring>();
    const Ref<FollowTarget> follower = joint.get<FollowTarget>();
    const Ref<Spatial> leader = spring ? spring->leader : follower ? follower->target : nullptr;
    // A joint without a leader is where a chain starts, and it stays as posed. A chain without a
    // cycle can't be longer than the number of joints, so a greater depth means a cycle.
    if (!leader || depth > rig.joints.size()) return; // A spring file may describe a cycle.
    // The leader is known just by its Spatial, so its joint is found by comparison. If a tip
    // follows a base and the base follows the head, a call for the tip first reaches the head,
    // then places the base, then the tip.
    for (const auto& [id, other] : rig.joints)
        if (other->get<Spatial>() == leader) settle(rig, *other.get(), depth + 1);
    joint.get<Spatial>()->setPosition(spring ? spring->restingPoint() : leader->position() + *follower->offset);
    // At rest there must be no speed left, or the joint would swing off in the first frame.
    if (spring) spring->velocity = {};
}

void addLimbs(const Rig& rig, const Xml& limbFile) {
    for (const DrawLimbData& limb : DrawLimbData::parseSet(limbFile)) {
        const Ref<Entity> part = rig.getPart(limb.part), leader = rig.getJoint(limb.leader);
        if (part && leader) part->add<DrawLimb>(leader->get<Spatial>().get(), limb.style);
    }
}

void addVoice(Entity& entity, const CharacterData& data, const SizeData& size) {
    Dialog* dialog = entity.getOrAdd<Dialog>();
    dialog->faceSpeaker = data.faceSpeaker;
    dialog->dialogPositionPercents = size.dialogPositionPercent;
    Talk* talk = entity.add<Talk>();
    // An empty name keeps the mouth that Talk chooses by itself.
    if (!data.talkMouth.empty()) talk->talkPart = data.talkMouth;
}

void equipPlayer(const Ref<Entity>& entity) {
    entity->add<Player>();
    // The state machine is added with stateDriven off. CharacterUpdateSystem::finishLoad calls
    // stateDrivenOn after the reveal, unless the record brings an animation sequence.
    CharacterGroup::of(*EntityUtils::getOwningGroup(entity))
        ->addFSM(*entity, {.stateDriven = false, .withAudio = true});
    entity->getOrAdd<MotionControl>()->moveToTarget = false;
    entity->getOrAdd<Navigation>();
    entity->getOrAdd<ItemCollider>();
    entity->add<DepthChecker>();
    InteractionCreator::addToEntity(entity, {InputKind::KeyDown, InputKind::KeyUp});
    EntityUtils::getDisplayObject(entity)->setPointerChildren(false);
}

void equipNpc(const Ref<Entity>& entity) {
    entity->add<Npc>();
    entity->getOrAdd<Audio>();
    entity->getOrAdd<MotionControl>()->lockInput = true;
    entity->getOrAdd<MotionTarget>();
    CharacterCreator::addClickArea(*entity);
    InteractionCreator::hearing(entity, InputKind::Click);
    SceneInteraction* approach = entity->getOrAdd<SceneInteraction>();
    approach->offsetX = 120;
    approach->keepsOffOthers = true;
    approach->minTargetDelta = {25, 100};
}

// Where the hand points on touch devices: below the face, which is lower on somebody who sits.
Point belowFace(const CharacterData& data) {
    const auto sits = [](const AnimationData& entry) {
        return entry.animClass == Anim::Sit || entry.animClass == Anim::SitSleepLoop;
    };
    // One sitting entry anywhere in the sequence is enough for 34; without a sequence it is 14.
    return {0, data.animSequence && std::ranges::any_of(data.animSequence->sequence, sits) ? 34.0 : 14.0};
}

void wanderAround(const Ref<Entity>& entity, Point range) {
    CharacterWander* wander = entity->getOrAdd<CharacterWander>();
    wander->rangeX = range.x;
    wander->rangeY = range.y;
    // The current position becomes the centre of the walk, so the record's position must be
    // applied before this.
    wander->home = entity->get<Spatial>()->position();
    // Somebody who already has a Motion keeps its speed limit.
    if (!entity->has<Motion>()) entity->add<Motion>()->maxVelocity = {200, 200};
}

void applyNpcRecord(const Ref<Entity>& entity, RigCharacter& character, const CharacterData& data) {
    entity->getOrAdd<Npc>()->ignoreDepth = data.ignoreDepth;
    // A creature can't be costumized, whatever its record says.
    character.costumizable = data.costumizable && !entity->has<Creature>();
    if (data.addToolTip || character.sceneData->addToolTip)
        ToolTipCreator::addToEntity(entity, ToolTipType::CLICK, {.offset = belowFace(data), .scale = 1});
}

} // namespace

void build(const Ref<Entity>& entity, const VariantData& variant) {
    RigCharacter& character = *entity->get<RigCharacter>();
    const CharacterData& data = *character.nextCharData;
    Sleep* sleep = entity->getOrAdd<Sleep>();
    sleep->sleeping = false;
    // CharacterUpdateSystem::finishLoad clears this for all but the player.
    sleep->ignoreOffscreenSleep = true; // It must load off screen, too.
    if (data.variant == CharacterVariant::CREATURE) entity->add<Creature>();
    if (data.variant == CharacterVariant::APE) entity->add<Creature>(RigType::Ape);

    const SizeData size(variant.sizeXml);
    // The record's scale comes first, then the variant's, then 1. Zero and negative values count
    // as not given: a record with 0 and a variant with 0.5 give 0.5.
    character.scaleDefault = data.scale > 0 ? data.scale : size.scale > 0 ? size.scale : 1;
    Spatial& spatial = *entity->get<Spatial>();
    if (std::isnan(spatial.scaleX)) spatial.scaleX = 1;
    spatial.setScale(character.scaleDefault);
    entity->add<Edge>(size.defaultEdge())->setScale(character.scaleDefault);

    // Springs, limbs and the animation slot all look up the Rig that this adds.
    addRigAndSkin(entity, data, variant);
    addSprings(*entity->get<Rig>(), variant.springXml, data.type == CharacterType::PORTRAIT);
    addLimbs(*entity->get<Rig>(), variant.limbXml);
    // Being the first slot, it also puts its RigAnimation and Timeline on the character, where
    // CharacterUpdateSystem::isReady looks for the animation.
    const Ref<Entity> slot = AnimationSlotCreator::create(entity, make<RigAnimation>(Anim::Stand));
    slot->get<Timeline>()->expectFrames();

    // Other types get no Dialog here, and without one the CharacterUpdateSystem draws no shadow.
    if (data.type == CharacterType::PLAYER || data.type == CharacterType::NPC) addVoice(*entity, data, size);
    if (data.type == CharacterType::PLAYER) equipPlayer(entity);
    else if (data.type == CharacterType::NPC) equipNpc(entity);
    else if (data.type == CharacterType::PORTRAIT) {
        slot->get<Timeline>()->lock = true; // Keeps the command below queued until the animation has loaded.
        slot->get<Timeline>()->stop();
    }
}

void applyRecord(const Ref<Entity>& entity) {
    RigCharacter& character = *entity->get<RigCharacter>();
    const CharacterData& data = *character.nextCharData;
    const bool isNpc = data.type == CharacterType::NPC;
    // Before the reveal everything applies, so omitted values fall back to their defaults.
    // Afterwards an omitted value leaves the character as it is: a first record without a position
    // puts it at (0, 0), while a later one doesn't move it.
    const auto applies = [&](bool omitted) { return !character.revealed || !omitted; };
    entity->get<Skin>()->applyLook(data.look);

    // The default scale is already set by build, so a record without a scale needs no other
    // branch.
    if (data.scale > 0 && applies(data.omits.scale)) CharUtils::setScale(entity, data.scale);
    if (applies(data.omits.position)) {
        const Point feet = data.position.value_or(Point{});
        // Each coordinate is checked on its own: (NaN, 300) becomes (0, 300).
        CharUtils::position(entity, std::isnan(feet.x) ? 0 : feet.x, std::isnan(feet.y) ? 0 : feet.y);
        // The target moves along, so that the NPC doesn't walk back to an earlier one.
        if (isNpc) entity->getOrAdd<MotionTarget>()->setTarget(entity->get<Spatial>()->position());
    }
    if (applies(data.omits.direction)) CharUtils::setDirection(entity, data.direction == CharUtils::DIRECTION_RIGHT);
    if (isNpc) applyNpcRecord(entity, character, data);
    // Skipped just when range and position are both omitted, because a new position alone also
    // moves the centre of the walk. It has to follow the positioning above.
    if (isNpc && data.range && *data.range != Point{} && applies(data.omits.range && data.omits.position))
        wanderAround(entity, *data.range);

    if (data.animSequence && applies(data.omits.animations)) {
        // Slot 0 is the one that build created; animations in higher slots are not touched.
        AnimationSequencer& sequencer = *entity->get<AnimationControl>()->getEntityAt(0)->get<AnimationSequencer>();
        sequencer.setDefaultSequence(data.animSequence);
        sequencer.start = true;
    }
}

void castShadow(Entity& entity, bool stands) {
    // This also wipes the click area, which shares the drawing. That is why it is drawn again
    // below, even when there is no shadow.
    Drawing& drawing = entity.get<Display>()->object<Container>()->drawing().clear();
    // The drawing lies inside the scaled container, so the unscaled edge is used. A bottom of 100
    // puts the line at 98.
    const double feet = entity.get<Edge>()->unscaled.bottom() - 2;
    if (stands) drawing.lineStyle(22, 0x4b2e39, 0.2).moveTo(-50, feet).lineTo(50, feet).noLine();
    if (entity.has<Npc>()) CharacterCreator::addClickArea(entity);
}

void reveal(const Ref<Entity>& entity) {
    const Rig& rig = *entity->get<Rig>();
    // Animated joints take their pose first, since the others are placed relative to them.
    // RigCreator starts all joints at (0, 0), so without these two passes the sprung ones would
    // fly in from there.
    for (const auto& [id, joint] : rig.joints)
        if (joint->has<Joint>() && joint->has<Timeline>())
            JointAnimationSystem::pose(*joint->get<Joint>(), *joint->get<Timeline>(), *joint->get<Spatial>());
    for (const auto& [id, joint] : rig.joints) settle(rig, *joint.get());
    // Comes last, so that no part is seen before it is in place.
    setPartsAlpha(rig, 1);
}

} // namespace game::characterBuilder
