/*
 * Input, photo task and album meet in one signal here. A press notes whether it began on the
 * window, the release turns a short tap into pictureTapped_, and the story in takePhotos waits for
 * that signal, judges the view, takes the picture and hangs it beside the window. The album in the
 * film's events receives the right photos, and its size tells which actor is wanted next.
 */
#include "game/scenes/film/lookAroundWildWest/LookAroundWildWest.h"

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/util/BitmapUtils.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/ScreenEffects.h"
#include "game/components/input/Input.h"
#include "game/components/motion/FollowTarget.h"
#include "game/scene/afterwards.h"
#include "game/scene/tapping.h"
#include "game/scenes/film/wildWest/WildWest.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Clip.h"
#include "platform/display/Stage.h"

namespace game::film {

namespace {

// Five right photos out of eight leave room for three wrong ones.
constexpr int actorCount = 5, photosOnFilm = 8;
constexpr double smallPhoto = 0.3;
constexpr Rectangle window{-250, -170, 500, 340}, photoArea{-200, -150, 400, 300}; // Around the middle of the screen.

} // namespace

LookAroundWildWest::LookAroundWildWest() { config(&classOf<WildWest>); }

void LookAroundWildWest::loaded() {
    LookAroundScene::loaded();
    setLookSpeed(1);
    // Tapping an actor must count as a tap on the picture, not as a click on a character.
    for (int number = 1; number <= actorCount; ++number) setTappable(actor(number), false);
    const Ref<Input> input = SceneUtil::getInput(this);
    input->inputDown.add(this, &LookAroundWildWest::press);
    input->inputUp.add(this, &LookAroundWildWest::release);
    takePhotos();
}

Character LookAroundWildWest::actor(int number) const { return character("char" + std::to_string(number)); }

void LookAroundWildWest::setUpLookAsset(Ref<Container>) {
    constexpr double spare = 50; // The view may move before the window has followed.
    // The box replaces the one passed in and is 600 by 440, with its corner at -300, -220,
    // centered on the window.
    LookAroundScene::setUpLookAsset(ScreenEffects::createBox(window.width + 2 * spare, window.height + 2 * spare, 0,
                                                             {window.x - spare, window.y - spare}));
    const Ref<Clip> art = getAsset("interface.swf").clip();
    body_ = art ? art->child<Container>("content") : nullptr;
    // Without the art an empty container stands in, since the shutter and the photos still need a
    // parent.
    if (!body_) body_ = make<Container>();
    const Thing body = addArt(body_, overlayContainer);
    body.put(shellApi->viewport() * 0.5);
    // The camera has its hole in the middle of the screen, wherever the view is going.
    thing("lookingGlass")->add(make<FollowTarget>(body->get<Spatial>(), 1, true));

    if (const Ref<Container> crosshairs = body_->child<Container>("crosshairs"))
        mark_ = crosshairs->child<Clip>("feedBack");
    // The mark leaves the screen, but the reference stays, because keep() draws it onto the
    // photos.
    if (mark_) mark_->removeFromParent();
    shutter_ = game::clip(this, body_, "photoFlash");
    shutter_.setAlpha(0);
    const Point corner = Place(body) + Point{photoArea.right(), photoArea.top()};
    director_ = voiceOn(*this, overlayContainer, corner, "director");
}

// --- the shutter

void LookAroundWildWest::press(Input& /*input*/) { pressesPicture_ = window.contains(body_->pointer()); }

// A finger that turns the view takes no photo, nor does the second half of a double tap.
void LookAroundWildWest::release(Input&) {
    constexpr double longestTap = 0.3;
    const Press& press = body_->stage()->press();
    const bool taps = press.mayTap() && !press.strays() && !press.repeats() && press.seconds() < longestTap;
    // The signal is heard while takePhotos waits for a tap, so a tap during the flash takes no
    // photo.
    if (pressesPicture_ && taps) pictureTapped_.dispatch();
}

// --- the task

Story LookAroundWildWest::takePhotos() {
    // The album starts empty on each visit. The reference cast throws if the events are of another
    // type.
    std::vector<Ref<Surface>>& album = dynamic_cast<FilmEvents&>(*events()).actorPhotos;
    album.clear();
    talk_ = talk("", 1);
    for (int photos = 0; photos < photosOnFilm && std::ssize(album) < actorCount;) {
        const Done tapped;
        tapped.finishOn(pictureTapped_);
        await(tapped);
        // The story is cancelled before the silence, or it could go on from the comment to the
        // question.
        talk_.cancel();
        hush();
        const int wanted = std::ssize(album) + 1;
        // The verdict and the photo follow each other without a wait, so both concern the same
        // view.
        const bool right = sees(actor(wanted));
        const Ref<Surface> photo = photograph();
        keep(photo, ++photos, right);
        if (right) album.push_back(photo);
        if (std::ssize(album) == actorCount) store(FilmNames::TOOK_PHOTOS);
        await(flash());
        // After a right third photo this is "gj3" and then "q4"; after a wrong one the same actor
        // is asked for again. Nothing is said when the loop is about to end.
        if (photos < photosOnFilm && std::ssize(album) < actorCount)
            talk_ = talk(right ? "gj" + std::to_string(wanted) : "wrong", std::ssize(album) + 1);
    }
    if (std::ssize(album) < actorCount) await(director_.say("full"));
    leaveScene();
}

Story LookAroundWildWest::talk(std::string comment, int wanted) {
    if (!comment.empty()) await(director_.say(comment));
    await(ask(director_, "q" + std::to_string(wanted)));
}

bool LookAroundWildWest::sees(const Thing& actor) const {
    const Point middle = Place(thing("lookingGlass"));
    // The actor's own position decides, taken relative to the middle of the window, not its
    // outline.
    return window.contains(Place(actor) - middle);
}

// --- photos

Ref<Surface> LookAroundWildWest::photograph() const {
    // The middle of the camera is converted into the coordinates of the scene, which is what gets
    // drawn.
    const Point middle = DisplayUtils::localToLocalPoint({0, 0}, body_, groupContainer);
    const Rectangle area{middle.x + photoArea.x, middle.y + photoArea.y, photoArea.width, photoArea.height};
    return BitmapUtils::createBitmapData(*groupContainer,
                                         {.scale = shellApi->viewportScale, .bounds = area, .transparent = false});
}

Story LookAroundWildWest::flash() {
    sound("effects/camera_01.mp3");
    await(shutter_.move(0.1, {.alpha = 1}));
    await(shutter_.move(0.1, {.alpha = 0}));
}

// Puts the photo, with a mark, into its place beside the window.
void LookAroundWildWest::keep(const Ref<Surface>& photo, int number, bool right) {
    const auto picture = make<Container>();
    const auto print = make<Bitmap>(photo);
    print->setPosition({photoArea.x, photoArea.y});
    // The photo has been drawn at the viewport's scale. At a scale of 2 it is 800 pixels wide, and
    // 400 / 800 = 0.5 brings it back to the size of photoArea.
    print->setScale(photoArea.width / photo->width());
    picture->add(print);
    if (mark_) {
        mark_->gotoAndStop(right ? "right" : "wrong");
        // All photos share one mark clip, so its current frame is copied into a bitmap. Otherwise
        // the next photo would change the marks of the earlier ones.
        picture->add(BitmapUtils::createBitmapSprite(*mark_, {.scale = shellApi->viewportScale}));
    }
    const Thing kept = addArt(picture, body_);
    // The last character of this name picks the slot in placeOf, so the numbers must stay below
    // ten.
    kept->add<Id>("pic" + std::to_string(number));
    kept.put(placeOf(kept));
    kept.setScale(smallPhoto);
    kept.onClick(this, &LookAroundWildWest::look);
}

Point LookAroundWildWest::placeOf(const Thing& photo) const {
    // "pic3" belongs to the slot "p3". Without a slot the photo goes to the middle.
    const Ref<DisplayObject> slot = body_->getChildByName(std::string("p") + EntityUtils::getIdName(photo).back());
    return slot ? slot->position() : Point{};
}

void LookAroundWildWest::look(Entity& tapped) {
    constexpr double seconds = 0.5;
    // large_ is emptied first, so a tap on the large photo just puts it back, while a tap on
    // another one swaps the two.
    const Thing before = std::exchange(large_, {});
    if (before) before.move(seconds, {.x = placeOf(before).x, .y = placeOf(before).y, .scale = smallPhoto});
    if (static_cast<Entity*>(before) == &tapped) return;
    large_ = Thing(&tapped);
    large_.toFront();
    large_.move(seconds, {.x = 0, .y = 0, .scale = 1});
}

} // namespace game::film
