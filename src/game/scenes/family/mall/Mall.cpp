#include "game/scenes/family/mall/Mall.h"

#include "game/scene/afterwards.h"
#include "game/scene/mechanics.h"
#include "game/scene/staging.h"
#include "game/scenes/family/mall/Photosort.h"

namespace game::family {

namespace {
constexpr double groundFloor = 800; // Whoever is above this is upstairs, or on the way.
}

void Mall::loaded() {
    FamilyScene::loaded();
    setupAnimalCard("seal", SALLY_THE_SEAL);
    if (!stored(LOST_PHOTOS)) photos_ = copies(clip("photoRef"), Photosort::photoCount);
    else pointUpstairs();
    remove(clip("photoRef"));
    setUpDepthZones();
    clip("chest").stop(stored(FOUND_MILLIE) ? "open" : "closed");

    on("lose_photos", &Mall::scatterPhotos);
    on("show_photo_friends", &Mall::takePhotosBack);
    on("match_photos", &Mall::sortPhotos);
    task("gotItem_camera", FOUND_MILLIE, &Mall::revealMillie);
}

// In the lift and on the escalator the player passes behind the glass.
void Mall::setUpDepthZones() {
    stopSortingByDepth();
    clip("front").toFront();
    for (const char* id : {"zone1", "zone2"}) {
        thing(id).onTouched(this, &Mall::zoneEntered);
        onLeft(thing(id), {this, &Mall::zoneLeft});
    }
}

// --- the photos

Story Mall::scatterPhotos() {
    if (stored(LOST_PHOTOS)) co_return;
    const Character fenella = character("fenella");
    const auto held = blockInput() + lockCamera(fenella);
    sound("effects/gust.mp3");
    await(scatter(photos_, fenella, {.above = 350}));
    for (const Thing& photo : std::exchange(photos_, {})) remove(photo);
    store(LOST_PHOTOS);
    await(fenella.say("photos_gone"));
    pointUpstairs();
}

void Mall::pointUpstairs() {
    for (const int number : {5, 6, 7, 8})
        if (const Thing photo = thing("photo" + std::to_string(number))) photo.onClick(this, &Mall::photoTapped);
}

// From below, nobody can jump that high.
Story Mall::photoTapped() {
    if (player().y() < groundFloor) co_return;
    await(Done::nextFrame()); // The tap has sent him off.
    player().walkTo(player());
    if (!player().isSpeaking()) player().say("upstairs");
}

Story Mall::takePhotosBack() {
    await(wait(0.5)); // The scene stands still until the last photo's card has flown.
    if (!stored(FOUND_PHOTOS) && !character("fenella").isSpeaking()) player().say("all photos");
}

Story Mall::sortPhotos() {
    const auto sort = open<Photosort>();
    const Done removed = awaited(sort->removed);
    await(any(sort->won, removed));
    if (!sort->complete) co_return;
    // Taking the photos ends the event group "show_photo_friends". From now on Fenella offers the camera instead.
    store(FOUND_PHOTOS);
    for (int number = 1; number <= Photosort::photoCount; ++number) take("photo" + std::to_string(number));
    await(removed);
    character("fenella").say("well_done");
}

Story Mall::revealMillie() {
    await(silence(*this)); // Fenella is still handing over the camera.
    announce("show_millie");
    store(FOUND_MILLIE);
    clip("chest").stop("open");
    await(lookForKid("millie", {.runTo = thing("door1"), .line = "well_done"}));
}

} // namespace game::family
