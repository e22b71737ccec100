#include "game/scenes/family/mall/Mall.h"

#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/util/DisplayUtils.h"
#include "game/components/motion/WaveMotion.h"
#include "game/scene/staging.h"
#include "game/scenes/family/mall/Photosort.h"
#include "game/systems/motion/WaveMotionSystem.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Clip.h"

namespace game::family {

namespace {

// Lets the photo with that index flutter up and away.
void blowAway(const Thing& photo, int index) {
    photo.setRotation(360.0 / Photosort::photoCount * index);
    photo->add<SpatialAddition>();
    photo->add<WaveMotion>()->data = {
        {.property = "x", .magnitude = 200, .rate = 2, .useTime = true, .radians = 0.5 * index},
        {.property = "y", .magnitude = 60, .rate = 1.25, .useTime = true, .radians = 0.25 * index}};
    Motion& motion = *photo->get<Motion>();
    motion.velocity = {-80, -150};
    motion.rotationVelocity = 500;
}

} // namespace

void Mall::loaded() {
    FamilyScene::loaded();
    setupAnimalCard("seal", SALLY_THE_SEAL);
    if (!stored(LOST_PHOTOS)) copyPhotos();
    remove(clip("photoRef"));
    setUpDepthZones();
    clip("chest").stop(stored(FOUND_MILLIE) ? "open" : "closed");

    on("lose_photos", &Mall::scatterPhotos);
    on("match_photos", &Mall::sortPhotos);
    task("gotItem_camera", FOUND_MILLIE, &Mall::revealMillie);
}

// In the lift and on the escalator the player passes behind the glass.
void Mall::setUpDepthZones() {
    stopSortingByDepth();
    for (const char* id : {"zone1", "zone2"}) {
        thing(id).onTouched(this, &Mall::zoneEntered);
        onLeft(thing(id), {this, &Mall::zoneLeft});
    }
}

// --- the photos

void Mall::copyPhotos() {
    const Ref<Clip> original = hitContainer()->child<Clip>("photoRef");
    for (int index = 0; original && index < Photosort::photoCount; ++index) {
        const Ref<BitmapWrapper> copy = DisplayUtils::convertToBitmapSprite(original, {.swap = false});
        copy->sprite->setPointerEnabled(false);
        photos_.emplace_back(EntityUtils::createMovingEntity(this, copy->sprite, hitContainer()));
    }
}

Story Mall::scatterPhotos() {
    if (stored(LOST_PHOTOS)) co_return;
    const Character fenella = character("fenella");
    const auto blocked = blockInput();
    addSystem<WaveMotionSystem>();
    sound("effects/gust.mp3");
    for (int index = 0; const Thing& photo : photos_) {
        photo.put(fenella);
        blowAway(photo, index++);
    }
    if (!photos_.empty()) await(photos_.back().passes({.above = 350}));

    for (const Thing& photo : std::exchange(photos_, {})) remove(photo);
    store(LOST_PHOTOS);
    fenella.say("photos_gone");
}

Story Mall::sortPhotos() {
    const auto sort = open<Photosort>();
    await(sort->removed);
    if (!sort->complete) co_return;
    // Taking the photos ends the event group "show_photo_friends". From now on Fenella offers the camera instead.
    store(FOUND_PHOTOS);
    for (int number = 1; number <= Photosort::photoCount; ++number) take("photo" + std::to_string(number));
    character("fenella").say("well_done");
}

Story Mall::revealMillie() {
    announce("show_millie");
    store(FOUND_MILLIE);
    clip("chest").stop("open");
    await(lookForKid("millie", {.runTo = thing("door1"), .line = "well_done"}));
}

} // namespace game::family
