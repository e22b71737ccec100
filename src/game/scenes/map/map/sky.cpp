// What flies over the world map: the blimp, its birds and the clouds.

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/components/Motion.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/PlatformUtils.h"
#include "engine/util/Utils.h"
#include "game/components/motion/MotionControl.h"
#include "game/components/motion/MotionControlBase.h"
#include "game/components/motion/MotionTarget.h"
#include "game/scenes/map/map/BirdSystem.h"
#include "game/scenes/map/map/BlimpSystem.h"
#include "game/scenes/map/map/Map.h"
#include "game/systems/motion/BoundsCheckSystem.h"
#include "game/systems/motion/MotionControlBaseSystem.h"
#include "game/systems/motion/MotionTargetSystem.h"
#include "game/systems/motion/MoveToTargetSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "game/util/TimelineUtils.h"
#include "platform/display/Clip.h"
#include "platform/display/Drawing.h"
#include "platform/display/Shape.h"

namespace game::map {

// Turns the scene's "blimp" clip into a moving entity that follows the input. Its "shape" child
// becomes an entity of its own, because it carries the timeline. The result is what `createBirds`
// needs.
Thing Map::createBlimp() {
    addSystem<MoveToTargetSystem>();
    addSystem<MotionControlBaseSystem>();
    addSystem<MotionTargetSystem>();
    addSystem<BoundsCheckSystem>();
    addSystem<BlimpSystem>();

    // The layout is drawn for 960 by 640: an x of 480 becomes 600 on a view that is 1200 wide.
    const Ref<Clip> art = hitContainer()->child<Clip>("blimp"), shapeArt = art->child<Clip>("shape");
    // Like the islands, so that it starts in the gap between them on every screen.
    art->setPosition({art->x() * shellApi->viewportWidth / 960, art->y() * shellApi->viewportHeight / 640});
    const Ref<Entity> blimp = EntityUtils::createMovingEntity(this, art);
    blimp->add<Id>("blimp");
    blimp->get<Motion>()->friction = blimp->get<Motion>()->maxVelocity = {200, 200};
    blimp->add<MotionControlBase>(600);
    // On a view of 960 by 640 this lets it move from 30 to 930 across and from 80 to 640 down.
    blimp->add<MotionBounds>(Rectangle{30, 80, shellApi->viewportWidth - 60, shellApi->viewportHeight - 80});
    blimp->add<MotionTarget>();
    blimp->add<TargetEntity>(shellApi->inputEntity->get<Spatial>().get())->forceTarget = true;

    // A finger steers while it is down, a mouse all the time.
    MotionControl* control = blimp->add<MotionControl>();
    // Both flags are false only on a touch device that does not run the desktop app.
    control->lockInput = control->forceTarget = !PlatformUtils::onTouchDevice() || PlatformUtils::isDesktopApp();

    const Ref<Entity> shape = EntityUtils::createSpatialEntity(this, shapeArt);
    TimelineUtils::convertClip(shapeArt, {.group = this, .entity = shape, .parent = blimp, .play = false});
    // The shape's timeline decides when the blimp turns: each time it reaches "flip", the whole
    // blimp is mirrored, not just the shape. ALWAYS keeps the handler for the next turn, which
    // mirrors it back.
    const auto flip = [](const Ref<Spatial>& spatial) { spatial->scaleX = -spatial->scaleX; };
    TimelineUtils::onLabel(shape, "flip", {this, flip, blimp->get<Spatial>()}, Timeline::ALWAYS);
    blimp->add<Blimp>(shape->get<Timeline>(), shape->get<Spatial>());
    return blimp;
}

// Adds seven small birds that are tied to the blimp's display object, so the blimp must have been
// created first.
void Map::createBirds(const Thing& blimp) {
    addSystem<BirdSystem>();
    // One drawing serves all wings. It runs from the origin to the left, so a horizontal scale of
    // -1 makes the right wing, joined at the same point.
    const SharedArt wing = Drawing().lineStyle(1.5, 0x8A7345).moveTo(0, 0).lineTo(-3, 0).art();
    for (int number = 1; number <= 7; ++number) {
        const Ref<Container> sprite = map_->add(make<Container>());
        sprite->setPointerEnabled(false);
        sprite->setPosition({Utils::randNumInRange(300, 350), Utils::randNumInRange(300, 350)});

        const auto bird = make<Bird>();
        bird->blimp = EntityUtils::getDisplayObject(blimp);
        // The number sets the birds apart: the first gets 0.6, 1.2 and a radius of 90, the seventh
        // 4.2, 8.4 and a radius of 30.
        bird->flapTime = 0.6 * number;
        bird->flockTime = 1.2 * number;
        bird->radius = 100 - 10 * number;
        bird->wing1 = sprite->add(make<Shape>(wing));
        bird->wing2 = sprite->add(make<Shape>(wing));
        bird->wing2->setScaleX(-1);

        const Ref<Entity> entity = EntityUtils::createSpatialEntity(this, sprite);
        entity->add<Id>("bird" + std::to_string(number));
        entity->add(bird);
    }
}

// A cloud that has left the view comes back on the other side, in a new shape.
Story Map::driftCloud(Thing cloud) {
    constexpr double margin = 150; // Half the width of the widest cloud.
    EntityUtils::getDisplayObject(cloud)->setFilters({
        {.kind = Filter::DropShadow, .distance = 15, .angle = 100, .color = 0x0D000000, .blurX = 8, .blurY = 8},
        {.kind = Filter::DropShadow, .distance = 0, .angle = 0, .blurX = 2, .blurY = 2, .quality = 3},
    });
    cloud->get<Display>()->alpha = 0.75;
    // Always negative, so each cloud drifts to the left, at its own speed.
    cloud->get<Motion>()->velocity.x = Utils::randNumInRange(-100, -50);

    // The loop has no end condition. The first pass starts anywhere across the view, so that the
    // sky is not empty at first; later ones start beyond the right edge. On a view 960 wide a
    // cloud returns at 1110 and drifts until it is left of -150, out of sight at both ends.
    for (double x = Utils::randNumInRange(0, shellApi->viewportWidth);; x = shellApi->viewportWidth + margin) {
        cloud.put({x, Utils::randNumInRange(100, shellApi->viewportHeight - 100)});
        resetCloud(cloud);
        await(cloud.passes({.leftOf = -margin}));
    }
}

// Scatters the cloud's existing parts anew instead of making others. `driftCloud` calls it at the
// start of each pass.
void Map::resetCloud(const Thing& cloud) {
    Container* art = EntityUtils::getDisplayObject(cloud);
    for (const Ref<DisplayObject>& part : art->children()) {
        part->setPosition({Utils::randNumInRange(-75, 75), Utils::randNumInRange(-10, 10)});
        const double scale = Utils::randNumInRange(1, 1.5);
        // The height is 0.4 to 0.6 of the width's scale, which keeps the parts flat: a width of
        // 1.5 gives a height between 0.6 and 0.9.
        part->setScale(scale, scale * Utils::randNumInRange(0.4, 0.6));
    }
    // A cloud that starts a new pass goes behind its siblings.
    DisplayUtils::moveToBack(art);
}

} // namespace game::map
