/*
 * Turns an activated interaction into a walk. When an interaction's `activated` flag is found set,
 * it is cleared, `triggered` is signalled and approach() works out a goal beside the target and
 * starts the walk. If a ladder is needed first, the climb comes back through climbed() to
 * approach(), so that several floors are taken ladder by ladder. The end of the walk comes to
 * arrived(), which signals `reached`. A walk that begins in mid-air also sets leapsTo_, for which
 * update() looks for a ladder again after the landing.
 */
#include "game/scene/interaction/SceneInteractionSystem.h"

#include "engine/components/Edge.h"
#include "engine/components/Spatial.h"
#include "engine/group/Group.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/hit/colliders.h"
#include "game/components/motion/CharacterWander.h"
#include "game/components/motion/Hop.h"
#include "game/components/motion/MotionControlBase.h"
#include "game/dialog/Dialog.h"
#include "game/group/walking.h"
#include "game/scene/Scene.h"
#include "game/scene/mechanics.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"

namespace game {

// A rig character without a MotionControlBase walks through CharUtils and has only its horizontal
// motion zeroed. Whatever else moves goes straight through MotionUtils and has both axes zeroed.
static Ref<Destination> startWalk(const Ref<Entity>& interactor, const SceneInteraction& interaction) {
    const Point goal{interaction.targetX, interaction.targetY};
    const MotionUtils::Approach options{.lockControl = interaction.lockInput,
                                        .minTargetDelta = interaction.minTargetDelta};
    if (!interactor->has<RigCharacter>() || interactor->has<MotionControlBase>()) {
        const Ref<Destination> move = MotionUtils::moveToTarget(interactor, goal, options);
        move->motionToZero = {Motion::X, Motion::Y};
        return move;
    }
    const Ref<Destination> walk = CharUtils::moveToTarget(interactor, goal, options);
    walk->ignorePlatformTarget = interaction.ignorePlatformTarget;
    // An empty list leaves the states that moveToTarget() has set.
    if (!interaction.validCharStates.empty()) walk->validCharStates = interaction.validCharStates;
    walk->motionToZero = {Motion::X};
    return walk;
}

// On a slow device the avatar's art may arrive after the scene's. A state machine that it got before its body would
// never find that.
static bool isBeingMade(const Entity* avatar) { return avatar && avatar->has<RigCharacter>() && !avatar->has<Edge>(); }

static bool hasLanded(const Entity& player) {
    const Ref<PlatformCollider> feet = player.get<PlatformCollider>();
    const Ref<WaterCollider> swimmer = player.get<WaterCollider>();
    return (feet && feet->isHit) || (swimmer && swimmer->isHit);
}

void SceneInteractionSystem::update(double time) {
    ListIteratingSystem::update(time);
    const Ref<Entity> player = shellApi->player;
    if (!leapsTo_ || !player || !hasLanded(*player)) return;
    const Ref<Entity> target = std::exchange(leapsTo_, nullptr).get();
    const Ref<SceneInteraction> interaction = target->get<SceneInteraction>();
    // The target's fields still hold the goal that approach() stored before the jump. If no ladder
    // is needed from where he landed, the walk already under way goes on untouched.
    if (interaction && ladders_.upTo({interaction->targetX, interaction->targetY}, *player))
        approach(player, *target, *interaction);
}

void SceneInteractionSystem::nodeRemoved(SceneInteractionNode& node) { node.sceneInteraction->destroy(); }

void SceneInteractionSystem::updateNode(SceneInteractionNode& node, double) {
    SceneInteraction& interaction = *node.sceneInteraction;
    // The flag stays set in these cases, so a tap that comes too early is answered once the avatar
    // has its body.
    if (interaction.disabled || !interaction.activated || isBeingMade(shellApi->player)) return;
    // Cleared before the check for blocked approaches, so that a tap made during a block is
    // dropped and not answered later.
    interaction.activated = false;
    if (const Ref<Scene> scene = sceneOf({node.entity}); scene && scene->approachesBlocked()) return;

    const auto* scene = static_cast<const Group*>(group.get());
    Ref<Entity> interactor = scene ? scene->getEntityById(interaction.interactorID) : nullptr;
    // A tap in a popup does not send the scene's player off.
    if (EntityUtils::getOwningGroup(node.entity) != scene) interactor = nullptr;
    interaction.triggered.dispatchInTurns(interactor, *node.entity);
    // A listener may have removed either entity.
    if (interaction.approach && interactor && interactor->has<Spatial>() && node.entity->has<Spatial>())
        approach(interactor, *node.entity, interaction);
}

void SceneInteractionSystem::approach(const Ref<Entity>& interactor, Entity& target, SceneInteraction& interaction) {
    Point position = target.get<Spatial>()->position();
    // Somebody who hops is approached at the height of his floor, or the goal would depend on the
    // moment of the tap.
    if (const Ref<Hop> hop = target.get<Hop>()) position.y = hop->floor;
    const Ref<Dialog> dialog = target.get<Dialog>();
    const bool fromLeft = interactor->get<Spatial>()->x < position.x;
    // A speaker that does not turn round is approached from the side that it faces.
    const bool mirrored = !dialog               ? interaction.autoSwitchOffsets && fromLeft
                          : dialog->faceSpeaker ? fromLeft
                                                : target.get<Spatial>()->scaleX > 0;
    // With a target at x 500 and an offsetX of 60, the goal is 560, or 440 if mirrored, as for a
    // speaker who turns to a player coming from the left.
    Point goal = position + Point{mirrored ? -interaction.offsetX : interaction.offsetX, interaction.offsetY};
    if (interaction.keepsOffOthers) goal = room_.beside(target, *interactor, goal, shellApi);
    // Only the player climbs. This approach ends here without a walk, and climbed() begins a new
    // one from the upper floor. The pointers are weak because the entities may go during the
    // climb.
    if (Entity* ladder = interactor == shellApi->player ? ladders_.upTo(goal, *interactor) : nullptr) {
        climb(Character(Thing(interactor, "player")), Thing(ladder, "ladder"))
            .then(this, &SceneInteractionSystem::climbed, Weak<Entity>(interactor), Weak<Entity>(&target),
                  Weak<Entity>(ladder));
        return;
    }
    // Must be stored before startWalk(), which reads the goal from here, as update() does after a
    // landing.
    interaction.targetX = goal.x;
    interaction.targetY = goal.y;

    const Ref<Destination> walk = startWalk(interactor, interaction);
    if (interaction.faceDirection == "left" || interaction.faceDirection == "right")
        walk->setDirectionOnReached(interaction.faceDirection);
    else walk->setDirectionOnReached(position + Point{interaction.offsetDirection ? interaction.offsetX : 0, 0});
    walk->onFinalReached.addOnce(this, &SceneInteractionSystem::arrived, Weak<Entity>(&target));
    // In mid-air he is nearer to a high goal than from his floor. If he has leapt from y 900 to
    // 750, a goal at 700 is only 50 above him and upTo() finds no ladder necessary, but after the
    // landing it is 200 above.
    if (interactor == shellApi->player && !hasLanded(*interactor)) {
        leapsTo_ = &target;
        walk->onInterrupted.addOnce(this, [this] { leapsTo_ = nullptr; });
    }
    if (!dialog) return;
    dialog->initiated = true;
    walk->onInterrupted.addOnce(dialog.get(), &Dialog::approachEnded);
    // The goal was worked out from where the target is now, so it must not wander off meanwhile.
    if (const Ref<CharacterWander> wander = target.get<CharacterWander>()) wander->pause = true;
}

// Whoever has climbed the ladder goes on to what he was sent to. A press may have called him off.
void SceneInteractionSystem::climbed(const Weak<Entity>& interactor, const Weak<Entity>& target,
                                     const Weak<Entity>& ladder) {
    if (!interactor || !target || !ladder || !target->has<SceneInteraction>()) return;
    const DisplayObject* art = ladder->get<Display>()->displayObject;
    // Smaller y is higher. With a ladder's top at 400, a player at 380 goes on to the target,
    // while one who was called off at 520 stays there.
    const bool isUp = art && interactor->get<Spatial>()->y < art->bounds(art->parent()).top();
    if (isUp) approach(interactor.get(), *target, *target->get<SceneInteraction>());
}

// Forgets the leap first, or the next landing could send the player off again to where he already
// is.
void SceneInteractionSystem::arrived(Entity& interactor, const Weak<Entity>& target) {
    leapsTo_ = nullptr;
    if (const Ref<SceneInteraction> interaction = target ? target->get<SceneInteraction>() : nullptr)
        interaction->reached.dispatchInTurns(interactor, *target.get());
}

} // namespace game
