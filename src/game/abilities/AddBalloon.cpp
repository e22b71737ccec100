/*
 * Builds a balloon entity beside its holder and, if asked, changes how the holder jumps and falls.
 * activate starts the loading of the art, and createBalloon does the rest when it arrives, by
 * which time the ability may have ended. From then on BalloonSystem and FollowTargetSystem move
 * the balloon, while update adjusts the holder's motion settings. A burst and a failed setup both
 * end in deactivate, which restores those settings and removes the ability.
 */
#include "game/abilities/AddBalloon.h"

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "engine/components/Motion.h"
#include "engine/group/Group.h"
#include "engine/util/DataUtils.h"
#include "engine/util/Utils.h"
#include "game/abilities/BalloonSystem.h"
#include "game/abilities/SpecialAbilityManager.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/components/motion/Draft.h"
#include "game/effects/ConfettiBlast.h"
#include "game/fsm/states/CharacterState.h"
#include "game/systems/motion/DraftSystem.h"
#include "game/systems/motion/FollowTargetSystem.h"
#include "game/util/AudioUtils.h"
#include "game/util/EmitterCreator.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "game/util/MotionUtils.h"
#include "game/util/TimelineUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/display/Clip.h"
#include "platform/files/Content.h"

namespace game {

// Without a gravityDampening parameter the sum is NaN, which the other methods read as "leave the
// holder's motion alone". The parameter is added to normal gravity, so a negative number slows the
// fall.
void AddBalloon::init() { fallGravity_ = MotionUtils::GRAVITY + numberParam("gravityDampening", notGiven); }

void AddBalloon::activate() {
    // Setting isActive before the load keeps a second call from loading the art again.
    if (!std::exchange(data->isActive, true)) loadAsset(data->getInitParam("file"), {this, &AddBalloon::createBalloon});
}

void AddBalloon::createBalloon(const Content& file) {
    const Ref<Clip> art = file.clip();
    // The art may come after the ability has ended, or after an earlier load has already made the
    // balloon.
    if (!art || !stillActive() || balloon_) return;
    // A changed fall needs a holder with motion settings; without them the ability ends before
    // anything is built.
    if (!std::isnan(fallGravity_) && !holder->has<CharacterMotionControl>()) return deactivate();

    const auto balloon = make<Balloon>(holder.get());
    balloon->restingPosition = {numberParam("offsetX", 5), numberParam("offsetY", -200)};
    balloon->knotPosition = {numberParam("knotX", 0), numberParam("knotY", 0)};
    balloon->stringThickness = numberParam("stringThickness", 1);
    balloon->directional = flagParam("directional");
    if (const std::string color = data->getInitParam("stringColor"); !color.empty())
        balloon->stringColor = DataUtils::getUint(color);

    if (const Ref<Clip> shape = art->child<Clip>("shape")) {
        // The ability's value picks the look of the balloon: a number is taken as a frame number,
        // other text as a frame label.
        if (std::isnan(data->value.number())) shape->gotoAndStop(data->value.text());
        else shape->gotoAndStop(toInt(data->value.number()));
    }
    // Starting at the resting place spares the balloon a flight across the scene to its holder.
    art->setPosition(holder->get<Spatial>()->position() + balloon->restingPosition);
    const Ref<Entity> entity = EntityUtils::createSpatialEntity(&group(), art, holderLayer());
    balloon_ = entity;
    entity->add(balloon);
    // The offset from the holder is not set here, as BalloonSystem rewrites it on each update to
    // follow the hand.
    entity->add<FollowTarget>(holder->get<Spatial>().get(), numberParam("rate", 0.05));
    entity->add<Id>("balloon");
    group().addSystem<BalloonSystem>();
    group().addSystem<FollowTargetSystem>();
    if (flagParam("clickable")) {
        InteractionCreator::addToEntity(entity, {InputKind::Click})->click.addOnce(this, &AddBalloon::burst);
        ToolTipCreator::addToEntity(entity);
    } else EntityUtils::getDisplay(entity)->disableMouse();
    animate(*art);
}

void AddBalloon::animate(Clip& art) {
    const Ref<Clip> animated = art.child<Clip>("anim");
    if (!animated) return;
    // The timeline goes onto the balloon's own entity, so balloon_ must be set before this is
    // called.
    TimelineUtils::convertClip(animated, {.group = &group(), .entity = balloon_.get()});

    const Ref<Clip> tailArt = animated->child<Clip>("art.tail");
    // The tail is moved by the holder's Motion, so a holder without one leaves it an ordinary part
    // of the art.
    if (!tailArt || !holder->has<Motion>()) return;
    const Ref<Entity> tail = EntityUtils::createMovingTimelineEntity(&group(), tailArt);
    EntityUtils::addParentChild(tail, balloon_.get());
    tail->add<Draft>(holder->get<Motion>().get(), 2);
    group().addSystem<DraftSystem>(SystemPriorities::updateAnim);
}

void AddBalloon::burst() {
    const DisplayObject& art = *balloon_->get<Display>()->displayObject;
    const auto confetti = make<ConfettiBlast>();
    confetti->init({}, 10, 50);
    // The confetti starts half the art's height above its position, as y grows downwards: at (300,
    // 200) with a height of 80 that is (300, 160).
    EmitterCreator::create(&group(), holderLayer(), confetti, {.offset = art.position() - Point{0, art.height() / 2}});
    AudioUtils::play(&group(),
                     {"effects/balloon_pop_01.mp3", "effects/balloon_pop_02.mp3", "effects/balloon_pop_03.mp3"});
    // This comes last because it removes the entity whose art was read above.
    deactivate();
}

// Softens only the way down: in a jump or fall, a positive y velocity gets fallGravity_ and a
// rising holder gets normal gravity. In other states the gravity is left as it was.
void AddBalloon::update(double) {
    const Ref<CharacterMotionControl> tuning = holder->get<CharacterMotionControl>();
    const Ref<FSMControl> machine = holder->get<FSMControl>();
    if (std::isnan(fallGravity_) || !tuning || !machine) return;
    tuning->jumpDampener = 1.25;
    if (machine->stateType() == CharacterState::JUMP || machine->stateType() == CharacterState::FALL)
        tuning->gravity = holder->get<Motion>()->velocity.y > 0 ? fallGravity_ : MotionUtils::GRAVITY;
}

void AddBalloon::deactivate() {
    // Clearing the flag first makes a repeated or nested call return at once, so the ability is
    // removed only once.
    if (!std::exchange(data->isActive, false)) return;
    if (const Ref<CharacterMotionControl> tuning = holder->get<CharacterMotionControl>();
        tuning && !std::isnan(fallGravity_)) {
        tuning->gravity = MotionUtils::GRAVITY;
        tuning->jumpDampener = 1;
    }
    // There is no balloon yet if the ability ends while its art is loading.
    if (balloon_) group().removeEntity(balloon_.get());
    balloon_ = nullptr;
    shellApi().specialAbilityManager()->removeSpecialAbility(*holder, *data);
}

} // namespace game
