/*
 * Covers the cave with darkness and cuts light into it: around a player who has the glow stick, or
 * else at the two doors, with a pair of eyes marking the player in between. addCamera() creates
 * the layer that setUpLight() fills later, from loaded(). The far slab opens the stone puzzle
 * until CAVE_DOOR_OPEN is stored, and solving it leads outside.
 */
#include "game/scenes/family/parkCave/ParkCave.h"

#include "engine/creators/CameraLayerCreator.h"
#include "engine/util/DisplayUtils.h"
#include "game/creators/LightCreator.h"
#include "game/scene/staging.h"
#include "game/scenes/family/parkCave/DoorPopup.h"
#include "game/scenes/family/parkCaveExt/ParkCaveExt.h"
#include "game/util/EntityUtils.h"

namespace game::family {

// The camera places a layer only when it moves, so the layer for the darkness must be there before it settles.
void ParkCave::addCamera() {
    FamilyScene::addCamera();
    const Ref<Container> layer = groupContainer->add(make<Container>());
    layer->setName("lightLayer");
    // The darkness lies over the scene, so it must let taps through to what is beneath.
    layer->setPointerEnabled(false);
    layer->setPointerChildren(false);
    addEntity(CameraLayerCreator::create(layer, "lightLayer", {.rate = 0}));
    lightLayer_ = layer;
}

void ParkCave::loaded() {
    FamilyScene::loaded();
    setUpDoor();
    setUpLight();
    clip("bats").play();
    player().toFront();
}

void ParkCave::setUpDoor() {
    const Thing slab = clip("door2");
    slab.setAlpha(1);
    // Frame 1 is the open slab; tryDoor() switches to it as well.
    slab.stop(stored(CAVE_DOOR_OPEN) ? 1 : 0);
    if (!stored(CAVE_DOOR_OPEN)) slab.onReached(this, &ParkCave::tryDoor);
}

void ParkCave::setUpLight() {
    DisplayUtils::moveToOverUnder(lightLayer_.get(), uiLayer, false);
    LightCreator::setupLight(this, lightLayer_.get(), {.darkAlpha = 1});
    LightCreator::shineThrough(thing("glow"), lightLayer_.get());

    if (has(GLOW_STICK)) {
        LightCreator::addLight(player(), {.radius = 250, .darkAlpha = 1});
        player().wear("item", "glowstick");
    } else {
        showEyes();
        for (const char* id : {"door1", "door2"}) LightCreator::addLight(door(id));
        if (!stored(CAVE_DOOR_OPEN)) player().say("dark");
    }
}

// All that shows of a player in the dark, between the lit doors.
Story ParkCave::showEyes() {
    constexpr double lit = 190;
    const Thing eyes = clip("glance");
    putOnLayer(eyes, uiLayer.get());
    eyes.toBack();
    EntityUtils::followTarget(eyes, player(), {.scale = true});
    eyes.play();
    while (true) {
        const double x = player().x();
        // With doors at 300 and 1500, the eyes show between 490 and 1310, both ends excluded.
        eyes.show(x - door("door1").x() > lit && door("door2").x() - x > lit);
        // This hands control back until the next frame; without it the endless loop would freeze
        // the game.
        await(Done::nextFrame());
    }
}

Story ParkCave::tryDoor() {
    const auto puzzle = open<DoorPopup>();
    // The result is read once the popup has gone, when `complete` can no longer change.
    await(puzzle->removed);
    if (!puzzle->complete) {
        player().say(puzzle->lacksSymbols ? "no stones" : "still closed");
        co_return;
    }
    store(CAVE_DOOR_OPEN);
    clip("door2").stop(1);
    goTo<ParkCaveExt>({.x = 1650, .y = 1400});
}

} // namespace game::family
