/*
 * Paints glowing still copies of characters and lays them over the originals or in their place.
 * whiteTransition fades a white copy in, switches the original's visibility beneath it and fades
 * the copy out; freezeTarget leaves a blue copy behind. Both freeze the character before
 * addGlowingCopy paints it, so that picture and pose agree.
 */
#include "engine/components/Display.h"
#include "engine/util/BitmapUtils.h"
#include "game/scene/sceneEffects.h"
#include "game/scene/staging.h"
#include "game/scenes/future/FutureScene.h"
#include "game/scenes/future/shared/Freeze.h"
#include "game/util/CharUtils.h"

// What travels in time glows white, and what is captured glows blue. A copy of it glows, since a picture is painted
// once and a character in each frame.

namespace game::future {

namespace {

Filter glow(Color color, double radius, bool inner, double strength = 2) {
    return {
        .kind = Filter::Glow, .color = color, .blurX = radius, .blurY = radius, .strength = strength, .inner = inner};
}

} // namespace

Thing FutureScene::addGlowingCopy(const Thing& target, const Filters& glow) {
    constexpr double margin = 200;
    DisplayObject& art = *target->get<Display>()->displayObject;
    Rectangle area = art.localBounds().box();
    // Makes room for the glow, which would be cut off at the art's own bounds: a box 100 wide from
    // x -50 becomes 500 wide from -250.
    area = {area.x - margin, area.y - margin, area.width + 2 * margin, area.height + 2 * margin};
    const Filters own = art.filters();
    art.setFilters(glow);
    // The scale is made positive, since a mirrored character has a negative one; copyTransform
    // mirrors the picture afterwards.
    const Ref<Container> copy = BitmapUtils::createBitmapSprite(art, {.scale = std::abs(art.scaleX()), .bounds = area});
    art.setFilters(own);
    copy->copyTransform(art);
    copy->setVisible(true);
    copy->setPointerEnabled(false);
    const Thing picture = addArt(copy);
    picture.stayAwake();
    return picture;
}

Story FutureScene::whiteTransition(Thing target, bool appear, std::string soundFile) {
    if (!soundFile.empty()) sound("effects/" + soundFile);
    if (!target) co_return;
    const auto locked = lockControls();
    if (appear) target.hide();
    await(comesToRest(target));
    CharUtils::freeze(target);
    const Thing light = addGlowingCopy(target, {glow(0xFFFFFFFF, 100, true, 4), glow(0xFFFFFFFF, 20, false)});
    light->get<Display>()->setIndex(static_cast<int>(target->get<Display>()->getIndex()) + 1);
    light.setAlpha(0);
    await(light.move(2, {.alpha = 1}));
    // The switch is made while the copy is at full alpha and covers it.
    target.show(appear);
    CharUtils::freeze(target, false);
    await(light.move(1, {.alpha = 0}));
    remove(light);
}

Story FutureScene::freezeTarget(Character target) {
    constexpr double size = 25, radius = 200;
    if (!target) co_return;
    target.animate(Anim::Hurt);
    CharUtils::freeze(target);
    await(wait(0.25));
    emit(this, target, preset<Freeze>(size, size));
    addGlowingCopy(target, {glow(0x665C98EF, radius, true), glow(0xCC5C98EF, radius / 5, false)});
    // The target stays frozen and hidden, and the copy stands in its place.
    target.hide();
}

} // namespace game::future
