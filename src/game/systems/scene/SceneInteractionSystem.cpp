#include "game/systems/scene/SceneInteractionSystem.h"

#include "engine/components/Spatial.h"
#include "engine/group/Group.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/motion/CharacterWander.h"
#include "game/components/motion/Draggable.h"
#include "game/components/motion/Hop.h"
#include "game/components/motion/MotionControlBase.h"
#include "game/dialog/Dialog.h"
#include "game/scene/Scene.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "platform/display/Stage.h"

namespace game {

// In seconds. After the first time a press begins to lead the player; small children take until the second for a tap.
static constexpr double longestTap = 0.35, slowestTap = 0.8;

static Ref<Stage> stageOf(const Nodes<InputNode>& inputs) {
    const Ref<Container> container = inputs->empty() ? nullptr : inputs->head()->input->container();
    return container ? container->stage() : nullptr;
}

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
    if (!interaction.validCharStates.empty()) walk->validCharStates = interaction.validCharStates;
    walk->motionToZero = {Motion::X};
    return walk;
}

void SceneInteractionSystem::nodeAdded(SceneInteractionNode& node) {
    Interaction& input = *node.interaction;
    auto& tap = input.listens(InputKind::Up) ? input.up : input.listens(InputKind::Down) ? input.down : input.click;
    tap.add(this, &SceneInteractionSystem::tapped);
    if (&tap == &input.down) return;
    const Ref<Display> display = node.entity->get<Display>();
    if (display && !input.listens(InputKind::Down)) input.listen(display->displayObject, InputKind::Down);
    input.down.add(this, &SceneInteractionSystem::pressed);
}

void SceneInteractionSystem::nodeRemoved(SceneInteractionNode& node) { node.sceneInteraction->destroy(); }

void SceneInteractionSystem::pressed(Entity& target) {
    if (!target.has<Draggable>()) pressed_ = &target;
}

void SceneInteractionSystem::tapped(Entity& touched) {
    // Whoever is under a finger that has led the player along was not meant.
    const bool beganHere = pressed_.get() == &touched || touched.has<Draggable>();
    if (pressTime_ > (beganHere ? slowestTap : longestTap) && !hasLedTo(touched)) return;
    // Nor was the neighbour, if the view has moved between the halves of a double tap.
    const Ref<Stage> stage = stageOf(inputs_);
    if (stage && stage->pressIsRepeated() && lastTapped_ && lastTapped_->group) return;
    Entity& target = whoIsMeant(touched);
    lastTapped_ = &target;
    if (target.has<SceneInteraction>()) target.get<SceneInteraction>()->activated = true;
}

// Returns whether the finger has been on the entity while the player came to it, as on a sign at the scene's end.
bool SceneInteractionSystem::hasLedTo(const Entity& target) const {
    constexpr double reach = 150;
    const Ref<Spatial> player = shellApi->player ? shellApi->player->get<Spatial>() : nullptr;
    return player && pressed_.get() == &target && std::abs(player->x - target.get<Spatial>()->x) < reach;
}

// The areas in which people take taps are wider than they are, so that those of neighbours overlap.
Entity& SceneInteractionSystem::whoIsMeant(Entity& touched) const {
    const Ref<Stage> stage = stageOf(inputs_);
    if (!stage || !stage->pointerPosition() || !touched.has<RigCharacter>()) return touched;
    const Ref<Container> layer = touched.get<Display>()->displayObject->parent();
    const Point finger = layer->toStage().inverted().apply(*stage->pointerPosition());
    const auto distance = [&](const Entity& person) { return (person.get<Spatial>()->position() - finger).length(); };
    Entity* nearest = &touched;
    for (const SceneInteractionNode& node : nodeList) {
        Entity& other = *node.entity;
        const Ref<Display> display = other.has<RigCharacter>() ? other.get<Display>() : nullptr;
        const bool shows = display && display->visible && display->displayObject->parent() == layer;
        if (shows && !node.sceneInteraction->disabled && !node.interaction->lock &&
            distance(other) < distance(*nearest))
            nearest = &other;
    }
    return *nearest;
}

void SceneInteractionSystem::update(double time) {
    leadOn(time);
    ListIteratingSystem::update(time);
}

// Presses on an entity do not reach the scene's Input. One that lasts is passed on to it.
void SceneInteractionSystem::leadOn(double time) {
    const Ref<Stage> stage = stageOf(inputs_);
    const bool down = stage && stage->pressed();
    if (down && pressTime_ == 0 && !stage->pressIsRepeated()) lastTapped_ = nullptr;
    // The view may have moved on under the finger, as when something has knocked the player away.
    const bool lifted = !down && pressTime_ > 0 && pressTime_ < slowestTap;
    if (lifted && pressed_ && lastTapped_ != pressed_) tapped(*pressed_);
    pressTime_ = down ? pressTime_ + time : 0;
    Input* input = inputs_->empty() ? nullptr : inputs_->head()->input.get();
    if (!down && std::exchange(leadsOn_, false)) input->handleInputUp();
    if (!down) pressed_ = nullptr;
    if (pressTime_ > longestTap && pressed_ && !std::exchange(leadsOn_, true)) input->handleInputDown();
}

void SceneInteractionSystem::updateNode(SceneInteractionNode& node, double) {
    SceneInteraction& interaction = *node.sceneInteraction;
    if (interaction.disabled || !std::exchange(interaction.activated, false)) return;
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
    if (const Ref<Hop> hop = target.get<Hop>()) position.y = hop->floor;
    const Ref<Dialog> dialog = target.get<Dialog>();
    const bool fromLeft = interactor->get<Spatial>()->x < position.x;
    // A speaker that does not turn round is approached from the side that it faces.
    const bool mirrored = !dialog               ? interaction.autoSwitchOffsets && fromLeft
                          : dialog->faceSpeaker ? fromLeft
                                                : target.get<Spatial>()->scaleX > 0;
    Point goal = position + Point{mirrored ? -interaction.offsetX : interaction.offsetX, interaction.offsetY};
    if (interaction.keepsOffOthers) goal = room_.beside(target, *interactor, goal, shellApi);
    interaction.targetX = goal.x;
    interaction.targetY = goal.y;

    const Ref<Destination> walk = startWalk(interactor, interaction);
    if (interaction.faceDirection == "left" || interaction.faceDirection == "right")
        walk->setDirectionOnReached(interaction.faceDirection);
    else walk->setDirectionOnReached(position + Point{interaction.offsetDirection ? interaction.offsetX : 0, 0});
    walk->onFinalReached.addOnce(this, &SceneInteractionSystem::arrived, Weak<Entity>(&target));
    if (!dialog) return;
    dialog->initiated = true;
    walk->onInterrupted.addOnce(dialog.get(), &Dialog::approachEnded);
    if (const Ref<CharacterWander> wander = target.get<CharacterWander>()) wander->pause = true;
}

void SceneInteractionSystem::arrived(Entity& interactor, const Weak<Entity>& target) {
    if (const Ref<SceneInteraction> interaction = target ? target->get<SceneInteraction>() : nullptr)
        interaction->reached.dispatchInTurns(interactor, *target.get());
}

} // namespace game
