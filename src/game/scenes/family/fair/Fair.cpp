#include "game/scenes/family/fair/Fair.h"

#include "engine/ShellApi.h"
#include "engine/components/Motion.h"
#include "engine/components/SpatialOffset.h"
#include "engine/components/TargetSpatial.h"
#include "engine/util/ColorUtil.h"
#include "engine/util/Utils.h"
#include "game/abilities/AddBalloon.h"
#include "game/abilities/SpecialAbilityData.h"
#include "game/components/DynamicWire.h"
#include "game/components/motion/CharacterMotionControl.h"
#include "game/items/ItemGroup.h"
#include "game/scenes/family/fair/PaintByColor.h"
#include "game/systems/DynamicWireSystem.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"

#include <fmt/core.h>

namespace game::family {

namespace {

constexpr Color stringColor = 0xFFFFFF;
constexpr double riseSpeed = 200, stringIsCutAt = 450;

} // namespace

void Fair::loaded() {
    setUpBalloons();
    clip("painting").stop(stored(PAINTING_BY_COLOR) ? "color" : "blank");
    FamilyScene::loaded();
    setupAnimalCard("panda", POLLY_THE_PANDA);
    clip("horses").play();
    clip("fg").toFront();
    removeBalloon();

    on("open_painting", &Fair::paint);
    on("gotItem_token", &Fair::rideBalloon);
    on("gotItem_baloon", &Fair::gloriaLetsGo);

    if (stored(FOUND_NEIL)) {
        if (!has(BALLOON)) giveBalloon(character("gloria"));
    } else if (has(BALLOON_TOKEN)) {
        // The last ride was broken off. It starts again from the foot of the tower.
        player().put(character("painter"));
        announce("gotItem_token");
    }
}

void Fair::setUpBalloons() {
    const auto colors =
        Utils::shuffleArray<Color>({0xFFBF3C, 0xF13636, 0x5FCDE0, 0x8367D3, 0x73CA39, 0xE97E3F, 0xFFFFFF, 0xFF6666});
    addSystem<DynamicWireSystem>();
    for (int number = 1; number <= std::ssize(colors); ++number) {
        const Thing balloon = clip(fmt::format("balloon{}", number)), knot = clip(fmt::format("end{}", number));
        if (!balloon || !knot) continue;
        if (const auto shape = EntityUtils::getDisplayObject(balloon)->child<DisplayObject>("balloon.shape"))
            ColorUtil::colorize(shape, colors[number - 1]);
        MotionUtils::addWaveMotion(balloon,
                                   {.property = "x", .magnitude = 5, .rate = Utils::randNumInRange(0.02, 0.08)});
        knot->add<TargetSpatial>(balloon->get<Spatial>().get())->addition = balloon->getOrAdd<SpatialAddition>();
        knot->add<DynamicWire>(100, stringColor, 0x000000, 1, 1);
    }
}

void Fair::giveBalloon(const Character& holder) {
    if (!holder) return;
    const auto balloon = make<SpecialAbilityData>(&classOf<AddBalloon>);
    balloon->triggerable = false;
    balloon->params.addParam("file", "scenes/family/shared/balloon.swf");
    balloon->params.addParam("stringColor", static_cast<int>(stringColor));
    balloon->params.addParam("stringThickness", 2);
    balloon->addValidIsland("family");
    CharUtils::addSpecialAbility(holder, balloon, true);
}

void Fair::gloriaLetsGo() {
    if (const Character gloria = character("gloria"); gloria && stored(FOUND_NEIL))
        CharUtils::removeSpecialAbilityByClass(gloria, classOf<AddBalloon>);
}

Story Fair::paint() {
    const auto picture = open<PaintByColor>();
    await(picture->removed);
    if (!picture->complete) co_return;
    clip("painting").stop("color");
    store(PAINTING_BY_COLOR);

    const auto locked = lockControls(); // The player must stay below the tower until the balloon takes over.
    await(Done::nextFrame());
    await(character("painter").sayCurrent());
}

Story Fair::rideBalloon() {
    if (stored(FOUND_NEIL)) co_return;
    const auto locked = lockControls();
    do await(Done::nextFrame());
    while (ItemGroup::of(*this)->cardInTransition());

    const Character rider = player();
    const Ref<CharacterMotionControl> tuning = rider->get<CharacterMotionControl>();
    giveBalloon(rider);
    rider.toFront();
    sound("effects/balloon_rise.mp3");
    tuning->gravity = 0;
    tuning->allowAutoTarget = false;
    // A low speed is lost at the take-off and at platforms on the way, so it is set anew in each frame.
    while (rider.y() >= stringIsCutAt) {
        rider->get<Motion>()->velocity = {0, -riseSpeed};
        await(Done::nextFrame());
    }

    clip("fg").toFront();
    tuning->gravity = MotionUtils::GRAVITY;
    store(FOUND_NEIL);
    removeBalloon();
    sound("effects/balloon_pop_01.mp3");
    giveBalloon(character("gloria"));
    await(wait(0.7));
    await(character("neil").say("found"));
}

void Fair::gotStar(const Thing& star) {
    character("neil").say("completed");
    FamilyScene::gotStar(star);
}

void Fair::finishedActivity(const std::string& lesson) {
    if (stored("passed_" + lesson)) celebrate();
    FamilyScene::finishedActivity(lesson);
}

} // namespace game::family
