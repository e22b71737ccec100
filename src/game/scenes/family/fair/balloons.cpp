/*
 * Handles two kinds of balloon. Those of the stands are scenery: they sway, and a wire is drawn
 * from a knot. A held one is a special ability of the character, which give() adds and takeFrom()
 * removes. lift() and letFall() change only the holder's motion, so the caller has to give and
 * take the balloon itself.
 */
#include "game/scenes/family/fair/balloons.h"

#include "engine/components/Motion.h"
#include "engine/components/SpatialOffset.h"
#include "engine/components/TargetSpatial.h"
#include "engine/group/OwningGroup.h"
#include "engine/util/ColorUtil.h"
#include "engine/util/Utils.h"
#include "game/abilities/AddBalloon.h"
#include "game/abilities/SpecialAbilityData.h"
#include "game/abilities/characterAbilities.h"
#include "game/components/DynamicWire.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/systems/DynamicWireSystem.h"
#include "game/util/CharUtils.h"
#include "game/util/MotionUtils.h"

namespace game::family::balloons {

namespace {
constexpr Color stringColor = 0xFFFFFF;
constexpr double riseSpeed = 200;
} // namespace

void tie(const Thing& balloon, const Thing& knot, Color color) {
    if (!balloon || !knot) return;
    if (const auto shape = balloon.art()->child<DisplayObject>("balloon.shape")) ColorUtil::colorize(shape, color);
    // Random rates keep the balloons from swaying in step.
    MotionUtils::addWaveMotion(balloon, {.property = "x", .magnitude = 5, .rate = Utils::randNumInRange(0.02, 0.08)});
    // The knot's target is the balloon's position together with its addition, which is created
    // here if there is none yet.
    knot->add<TargetSpatial>(balloon->get<Spatial>().get())->addition = balloon->getOrAdd<SpatialAddition>();
    knot->add<DynamicWire>(100, stringColor, 0x000000, 1, 1);
    runFor<DynamicWireSystem>(knot);
}

void give(const Character& holder) {
    if (!holder) return;
    const auto balloon = make<SpecialAbilityData>(&classOf<AddBalloon>);
    balloon->triggerable = false;
    balloon->params.addParam("file", "scenes/family/shared/balloon.swf");
    balloon->params.addParam("stringColor", static_cast<int>(stringColor));
    balloon->params.addParam("stringThickness", 2);
    balloon->addValidIsland("family");
    CharUtils::addSpecialAbility(holder, balloon, true);
}

// Found by its class, so nobody has to keep what give() made.
void takeFrom(const Character& holder) {
    if (holder) CharUtils::removeSpecialAbilityByClass(holder, classOf<AddBalloon>);
}

void lift(const Character& holder) {
    const Ref<CharacterMotionControl> tuning = holder->get<CharacterMotionControl>();
    tuning->gravity = 0;
    tuning->allowAutoTarget = false;
    // Y grows downwards, hence the minus. The zero stops any sideways movement, so the holder
    // rises straight up.
    holder->get<Motion>()->velocity = {0, -riseSpeed};
}

// Stop calling lift() first, since it sets gravity to 0 again.
void letFall(const Character& holder) { holder->get<CharacterMotionControl>()->gravity = MotionUtils::GRAVITY; }

} // namespace game::family::balloons
