#include "game/scene/interaction/PressSystem.h"

#include "engine/components/Spatial.h"
#include "engine/group/DisplayGroup.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/motion/MotionControl.h"
#include "game/fsm/characterStates.h"
#include "game/scene/mechanics.h"
#include "game/util/CharUtils.h"
#include "platform/display/Stage.h"

namespace game {

// In seconds. From the first time on a press on something that can be approached begins to lead the player, who sets
// off in its direction anyway.
static constexpr double longestTap = 0.35;

static Ref<Stage> stageOf(const Nodes<InputNode>& inputs) {
    const Ref<Container> container = inputs->empty() ? nullptr : inputs->head()->input->container();
    return container ? container->stage() : nullptr;
}

void PressSystem::nodeAdded(SceneInteractionNode& node) {
    Interaction& input = *node.interaction;
    const bool tapsOnPress =
        input.listens(InputKind::Down) && !input.listens(InputKind::Up) && !input.listens(InputKind::Click);
    (tapsOnPress ? input.down : input.click).add(this, &PressSystem::tapped);
    if (tapsOnPress) return;
    const Ref<Display> display = node.entity->get<Display>();
    for (const InputKind kind : {InputKind::Down, InputKind::Click})
        if (display && !input.listens(kind)) input.listen(display->displayObject, kind);
    input.down.add(this, &PressSystem::pressed);
}

void PressSystem::update(double) {
    const Ref<Stage> stage = stageOf(inputs_);
    if (!stage || stage->press().number() == 0) return;
    Press& press = stage->press();
    Input& input = *inputs_->head()->input;
    if (!press.isDown() && input.inputStateDown) input.handleInputUp();
    // A story, a card or a popup has come since, and goes its own way.
    if (!isFree(input) || !canLead(input)) leads_ = 0;
    const bool hasLed = !press.isDown() && std::exchange(leads_, 0) == press.number();
    if (hasLed && meantBy_ == press.number() && meant_ && hasLedTo(*meant_)) activate(*meant_);
    // In its first frame, what it is on has yet to hear of it.
    const bool isNew = std::exchange(latest_, press.number()) != press.number();
    if (isNew) {
        if (!press.repeats()) seriesBegan_ = inScene(press);
        if (shellApi->player && press.beganIn(*input.container())) ground_ = aimAt(press);
        else ground_ = std::nullopt;
    }
    const auto ground = press.isDown() ? std::nullopt : std::exchange(ground_, std::nullopt);
    if (ground && press.mayTap() && !press.strays() && isFree(input) && canLead(input)) goTo(*ground, press.seconds());
    if (press.isDown() && !isNew && !input.inputStateDown && mayLead(press, input)) input.handleInputDown();
    // What was under a finger that has led the player along was not meant, unless it has led him there.
    if (press.isDown() && press.mayTap() && input.inputStateDown && (press.strays() || press.seconds() > slowestTap)) {
        press.interrupt();
        if (!press.strays()) leads_ = press.number();
    }
}

const DisplayGroup* PressSystem::scene() const { return dynamic_cast<const DisplayGroup*>(group.get()); }

bool PressSystem::isFree(const Input& input) const { return scene() && !scene()->paused() && !input.lockInput; }

// Returns whether the player can follow a finger. Without a player, the view may do so.
bool PressSystem::canLead(const Input& input) const {
    const Ref<MotionControl> steering = shellApi->player ? shellApi->player->get<MotionControl>() : nullptr;
    return steering ? !steering->lockInput : input.inputDown.numListeners() > 0;
}

bool PressSystem::mayLead(const Press& press, const Input& input) const {
    if (!isFree(input) || press.drags()) return false;
    if (press.beganIn(*input.container())) return true;
    const bool isThere = press.beganOnStage();
    if (isThere && !press.beganIn(*scene()->groupContainer)) return false;
    if (!press.mayTap() || (isThere && !press.beganOnTappable())) return true;
    if (!canLead(input)) return false; // Then it can only mean what it is on.
    return press.strays() || press.seconds() > (meantBy_ == press.number() || !isThere ? longestTap : slowestTap);
}

Point PressSystem::inScene(const Press& press) const {
    return shellApi->globalToScene(press.place() * (1 / shellApi->viewportScale));
}

PressSystem::Aim PressSystem::aimAt(const Press& press) {
    const Point place = inScene(press);
    const Ref<Destination> order = shellApi->player->get<Destination>();
    return {.place = place,
            .ladder = hangs() ? nullptr : ladders_.at(place, *shellApi->player),
            .changesHisMind = order && order->active() && !order->lockControl && !press.repeats()};
}

bool PressSystem::hangs() const { return CharUtils::getStateType(shellApi->player) == CharacterStates::CLIMB; }

// Whoever stands jumps to bare ground by himself.
void PressSystem::goTo(const Aim& aim, double seconds) const {
    const Character player(Thing(shellApi->player, "player"));
    const bool isQuick = seconds < longestTap;
    if (aim.ladder && (isQuick || !hangs())) climb(player, Thing(aim.ladder.get(), "ladder"));
    else if (aim.changesHisMind && isQuick) player.walkTo(aim.place, {.interruptible = true});
}

void PressSystem::pressed(Entity& touched) {
    const Ref<Stage> stage = stageOf(inputs_);
    if (!stage || meantBy_ == stage->press().number()) return;
    meantBy_ = stage->press().number();
    meant_ = &whoIsMeant(touched, stage->press());
}

void PressSystem::tapped(Entity& touched) {
    pressed(touched);
    const Ref<Stage> stage = stageOf(inputs_);
    Entity* target = stage && meant_ ? meant_.get() : &touched;
    if (stage) {
        // A double tap has been answered with its first half, and what the moving view brings under the finger is not
        // meant.
        constexpr double moved = 60;
        const Press& press = stage->press();
        if (press.repeats() && (inScene(press) - seriesBegan_).length() > moved) return;
        if (std::exchange(answered_, press.series()) == press.series()) return;
    }
    activate(*target);
}

void PressSystem::activate(const Entity& target) {
    if (const Ref<SceneInteraction> interaction = target.get<SceneInteraction>()) interaction->activated = true;
}

// Returns whether the player has come to what the finger is on, as to a sign at the scene's end.
bool PressSystem::hasLedTo(const Entity& target) const {
    constexpr double reach = 150;
    const Ref<Spatial> player = shellApi->player ? shellApi->player->get<Spatial>() : nullptr;
    return player && target.has<Spatial>() && std::abs(player->x - target.get<Spatial>()->x) < reach;
}

// The areas in which people take taps are wider than they are, so that those of neighbours overlap.
Entity& PressSystem::whoIsMeant(Entity& touched, const Press& press) const {
    if (!touched.has<RigCharacter>()) return touched;
    const Ref<Container> layer = touched.get<Display>()->displayObject->parent();
    const Point finger = layer->fromStage(press.place());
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

} // namespace game
