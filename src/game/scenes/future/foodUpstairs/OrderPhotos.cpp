#include "game/scenes/future/foodUpstairs/OrderPhotos.h"

#include "engine/components/Interaction.h"
#include "game/scene/tapping.h"
#include "game/util/InteractionCreator.h"

namespace game::future {

namespace {

constexpr int NUM_PHOTOS = 7;
constexpr double small = 0.4, enlarged = 0.6;

// Where the photos land, in order.
constexpr Point slots[NUM_PHOTOS]{{450, 243}, {570, 253}, {349, 267}, {215, 33}, {207, 167}, {200, 115}, {190, 303}};

// A photo grows from a point beside it, and would slip from under the pointer.
void holdPointer(const Thing& photo, bool hold) {
    if (const auto area = photo.art()->child<DisplayObject>("hold")) area->setVisible(hold);
}

} // namespace

OrderPhotos::OrderPhotos() : RoredorPopup("scenes/future/foodUpstairs/orderPicturesPopup") {
    addSpeaker({"dee", {240, 450}});
}

void OrderPhotos::build() {
    photos_ = clips("p", 0, NUM_PHOTOS - 1);
    for (const Thing& photo : photos_) {
        photo.setScale(small); // As it is drawn.
        InteractionCreator::hearing(photo, InputKind::Over)->over.add(this, &OrderPhotos::enlarge, photo);
        InteractionCreator::hearing(photo, InputKind::Out)->out.add(this, &OrderPhotos::shrink, photo);
        holdPointer(photo, false);
    }
    play();
}

Story OrderPhotos::play() {
    constexpr int fatalMistake = 3;
    request_ = request();
    for (int mistakes = 0; current_ < NUM_PHOTOS;) {
        const Race tap = anyTapped({photos_.begin() + current_, photos_.end()});
        await(tap);
        const bool right = tap.winner() == 0;
        if (right) place(current_++);
        else if (++mistakes == fatalMistake) break;
        request_.cancel();
        request_ = request(right ? "correct" : "wrong");
    }
    complete = current_ == NUM_PHOTOS;
    if (complete) {
        won.finish();
        await(request_);
    }
    close();
}

// Dee comments on the last photo, and tells what happened next. Whoever knows it already need not wait.
Story OrderPhotos::request(std::string comment) {
    if (!comment.empty()) await(mainSpeaker().say(comment));
    if (current_ < NUM_PHOTOS) await(ask("pic" + std::to_string(current_)));
}

void OrderPhotos::enlarge(const Thing& photo) {
    photo.toFront();
    photo.move(0.25, {.scale = enlarged});
    holdPointer(photo, true);
}

void OrderPhotos::shrink(const Thing& photo) {
    photo.move(0.25, {.scale = small});
    holdPointer(photo, false);
}

void OrderPhotos::place(int number) {
    const Thing photo = photos_[number];
    setTappable(photo, false);
    photo->get<Interaction>()->removeAll();
    photo.move(0.5, {.x = slots[number].x, .y = slots[number].y, .scale = 1});
    clip("p" + std::to_string(number) + ".print").move(0.5, {.scale = 1}); // It was drawn larger, to be recognised.
    sound("effects/ping01.mp3");
}

} // namespace game::future
