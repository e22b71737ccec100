/*
 * Lets the player photograph the flying duck whose banner shows the wanted word. Several
 * flyDucks() stories run side by side and share flights_, from which freeHeight() picks a height
 * and ducks() tells what a photo may contain. takePhoto() judges the picture and finishes
 * photographed_, for which startActivity() is waiting; that story then shows photo_, stamps it and
 * moves on to the next word. While photographed_ is over, the viewfinder is hidden and further
 * clicks are ignored.
 */
#include "game/activity/photoshoot/Photoshoot.h"

#include "engine/components/Motion.h"
#include "engine/data/display/SharedBitmap.h"
#include "engine/util/BitmapUtils.h"
#include "engine/util/GeomUtils.h"
#include "game/group/CharacterGroup.h"
#include "game/util/EntityUtils.h"
#include "game/util/MotionUtils.h"
#include "game/util/TimelineUtils.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"

#include <algorithm>
#include <cmath>

namespace game {

Photoshoot::Photoshoot(Container* container, const std::string& lessonPrefix, const std::string& lessonSuffix)
    : Activity(kind, container, lessonPrefix, lessonSuffix) {
    imageScale = 0.45;
    files = {"picture", "duck"};
}

void Photoshoot::parse(const Xml& set) {
    constexpr double framesPerSecond = 30, mostDucks = 20;
    ducksAtOnce_ = std::clamp(lessonNumber(set, "ducksAtOnce", 3), 1.0, mostDucks);
    // The speed is given per frame, so the default of 4 becomes 4 * 30 = 120 per second.
    duckSpeed_ = lessonNumber(set, "duckSpeed", 4) * framesPerSecond;
    duckDelay_ = lessonNumber(set, "nextDucksDelay", 2);
    Activity::parse(set);
}

void Photoshoot::setupActivity() {
    fitBoard({WIDTH, 480});
    imageContainer = layer("bg.image");
    clockText = field("clock.time");
    cameraFlash_ = clip("flash");
    clip("touch").onClick(this, &Photoshoot::takePhoto);
    for (const PictionaryData& pair : assetData) words_.add(pair.text);
    layer("char")->setVisible(false); // Until the round starts, by when the avatar has its camera.
    dressAvatar();
}

// The camera can be put on only once the avatar has loaded, so this runs on its own while the
// set-up continues.
Story Photoshoot::dressAvatar() {
    const auto characters = make<CharacterGroup>();
    characters->setupGroup(*this, layer("char"));
    const Character avatar = createAvatar(*characters, {});
    await(avatar.loaded());
    avatar.wear("overshirt", "camera");
}

Story Photoshoot::startActivity() {
    constexpr double slideSeconds = (WIDTH / 2 + OFFSET_X) / 320;
    startClock();
    layer("char")->setVisible(true);
    followPointer();
    // Staggers the ducks: with a delay of 2, they start after 1, 2 and 3 seconds.
    for (int duck = 1; duck <= ducksAtOnce_; ++duck) flyDucks(duck * duckDelay_ / 2);
    while (nextWord()) {
        // A fresh Done brings back the viewfinder and lets takePhoto() accept clicks again.
        photographed_ = Done();
        await(photographed_);
        photo_.put({WIDTH + OFFSET_X, 240});
        await(photo_.move(slideSeconds, {.x = WIDTH / 2, .ease = Ease::Linear}));
        await(wait(1));
        await(stamp());
        sayWord(*currentPicData());
        await(wait(1));
        await(photo_.move(slideSeconds, {.x = WIDTH + 2 * OFFSET_X, .ease = Ease::Linear}));
        remove(photo_);
    }
}

// The viewfinder is put away while a photo is being judged.
Story Photoshoot::followPointer() {
    while (!isOver()) {
        layer("view")->setPosition(content->pointer());
        layer("view")->setVisible(!photographed_.isOver());
        await(Done::nextFrame());
    }
}

// --- The ducks

// Sends one duck after another across the sky.
Story Photoshoot::flyDucks(double firstDelay) {
    await(wait(firstDelay));
    while (!isOver()) {
        const bool fromLeft = randomUnit() < 0.5;
        // This iterator is used again after the awaits, so it has to stay valid while the other
        // stories add and erase their own flights.
        const auto flight = flights_.insert(flights_.end(), launchDuck(fromLeft));
        await(flight->duck.passes(fromLeft ? Crossing{.rightOf = WIDTH + OFFSET_X} : Crossing{.leftOf = -OFFSET_X}));
        await(wait(duckDelay_));
        remove(flight->duck);
        flights_.erase(flight);
    }
}

Photoshoot::Flight Photoshoot::launchDuck(bool fromLeft) {
    const std::string word = words_.next();
    const Ref<Clip> art = newArt("duck");
    const Ref<Clip> looks = clipIn(*art, "duck");
    looks->gotoAndStop(GeomUtils::randomInt(1, looks->totalFrames()));

    // The art faces left. The word is kept apart from the banner, since it must not be mirrored.
    const double bannerWidth = 18 * static_cast<double>(word.size()) * 0.66 + 60, side = fromLeft ? -1 : 1;
    const Ref<Clip> banner = clipIn(*art, "banner");
    // The sign of the scale mirrors the banner for a duck from the left. A word of four letters
    // gets a width of 18 * 4 * 0.66 + 60 = 107.52. Art without a width is left alone, as it would
    // mean dividing by zero.
    if (banner->width() > 0) banner->setScaleX(side * bannerWidth / banner->width());
    looks->setScaleX(side);
    clipIn(*art, "label")->setX(side * (bannerWidth / 2 - 4));
    fieldIn(*art, "label.txt")->setText(word);

    art->setPosition({fromLeft ? -OFFSET_X : WIDTH + OFFSET_X, freeHeight()});
    const Thing duck = EntityUtils::createMovingEntity(this, art, layer("bg.ducks"));
    duck->get<Motion>()->velocity.x = -side * duckSpeed_;
    // The last value is the point that a photo is judged by, relative to the duck: a quarter of
    // the banner's width towards the banner, or 26.88 to the right for four letters and a duck
    // that flies left.
    return {duck, word, {side * bannerWidth / 4, 0}};
}

// Returns a random height at which no other duck would cover the word, or the best of those that were tried.
double Photoshoot::freeHeight() const {
    constexpr double clearance = 44;
    // Starting below zero makes the first height count even if its gap is 0.
    double best = 0, widestGap = -1;
    for (int attempt = 0; attempt < 20 && widestGap < clearance; ++attempt) {
        const double y = START_Y_TOP + randomUnit() * START_Y_RANGE;
        double gap = clearance;
        // The gap is capped at the clearance, so the search ends at the first height that is far
        // enough from all others. With ducks at 100 and 160, a height of 130 has a gap of 30 and
        // the search goes on, while 210 reaches 44 and ends it. With no other duck the first try
        // is taken.
        for (const Flight& other : flights_) gap = std::min(gap, std::abs(other.duck.y() - y));
        if (gap > widestGap) best = y, widestGap = gap;
    }
    return best;
}

std::vector<Duck> Photoshoot::ducks() const {
    std::vector<Duck> list;
    for (const Flight& flight : flights_) list.push_back({flight.word, Place(flight.duck) + flight.focus});
    return list;
}

// --- The photos

void Photoshoot::takePhoto() {
    if (photographed_.isOver() || isOver()) return;
    sound("effects/camera_01.mp3");
    cameraFlash_.play("show");
    const Ref<Container> view = layer("view");
    view->setPosition(content->pointer()); // A finger may have come down in this very frame.
    const Rectangle area = view->bounds(content, false);
    const Ref<Surface> pixels =
        BitmapUtils::createBitmapData(*layer("bg"), {.scale = content->toStage().a, .bounds = area});
    // Each photo drops a print, even one that shows no duck. The pixels are drawn once and shared
    // with the print that is judged, so develop() has to use the same area and scale.
    drop(develop(area, pixels));

    const PhotoVerdict verdict = judgePhoto(area, ducks(), currentPicData()->text);
    // A photo without a duck costs nothing, and as photographed_ stays open the player can try
    // again at once.
    if (verdict == PhotoVerdict::Empty) return;
    effect("quack");
    photoIsRight_ = verdict == PhotoVerdict::Right;
    // Drawing a word adds a point, so a wrong photo takes back the point of the current word.
    if (!photoIsRight_) addPoints(-1);
    photo_ = develop(area, pixels);
    // Must come last, since the waiting story goes on to use photo_ and photoIsRight_.
    photographed_.finish();
}

// Returns a framed snapshot of that part of the backdrop, lying just where it was taken.
Thing Photoshoot::develop(const Rectangle& area, const Ref<Surface>& pixels) {
    const Ref<Container> snapshot =
        BitmapUtils::createBitmapSprite(*layer("bg"), {.scale = content->toStage().a, .bounds = area}, pixels);
    // Puts the middle of the snapshot at the photo's origin, which is then placed at the middle of
    // the area.
    snapshot->setPosition(snapshot->position() - area.center());
    const Ref<Clip> photo = newArt("picture");
    clipIn(*photo, "image")->add(snapshot);
    clipIn(*photo, "feedback")->gotoAndStop(1);
    photo->setPosition(area.center());
    return EntityUtils::createSpatialEntity(this, photo, layer("photos"));
}

Story Photoshoot::drop(Thing photo) {
    constexpr double height = 700;
    // The time of a free fall from rest, from height = gravity * seconds² / 2. QuadIn gives the
    // matching acceleration, while the sideways drift is even, at up to 100 per second either way.
    // Both moves take equally long, so it is enough to await one.
    const double seconds = std::sqrt(2 * height / MotionUtils::GRAVITY);
    photo.move(seconds, {.x = photo.x() + (randomUnit() * 200 - 100) * seconds, .ease = Ease::Linear});
    await(photo.move(seconds, {.y = photo.y() + height, .ease = Ease::QuadIn}));
    remove(photo);
}

Done Photoshoot::stamp() {
    const Ref<Clip> feedback = clipIn(*EntityUtils::getDisplayObject(photo_), "feedback");
    // The verdict is chosen before the stamp's animation starts, so that the wrong one is not
    // seen. The returned Done lets the caller wait until the animation has played.
    clipIn(*feedback, "response")->gotoAndStop(photoIsRight_ ? "correct" : "wrong");
    effect(photoIsRight_ ? "right" : "wrong");
    return Thing(TimelineUtils::convertClip(feedback, {.parent = photo_, .play = false})).play("show");
}

} // namespace game
