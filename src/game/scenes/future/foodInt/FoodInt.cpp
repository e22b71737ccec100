#include "game/scenes/future/foodInt/FoodInt.h"

#include "engine/ShellApi.h"
#include "game/scene/afterwards.h"
#include "game/scene/reminding.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"

namespace game::future {

namespace {

constexpr int NUM_FOODS = 6;

// The dish "food3" belongs to the guest "diner3", before whom "correctFood3" stands once he has it.
std::string numbered(const char* name, int number) { return name + std::to_string(number); }

constexpr char SERVED[] = "served_diner"; // Of each guest.

} // namespace

void FoodInt::loaded() {
    FutureScene::loaded();
    remindOfMuseum(DEE);
    remind(*this, stored(GAVE_FOODS) ? "diner4" : DEE);
    const std::vector<Thing> dishes = clips("food", 1, NUM_FOODS);
    if (stored(GAVE_FOODS)) {
        for (const Thing& dish : dishes) remove(dish);
        remove(character(DEE)); // She is upstairs.
        return;
    }
    dishes.front().play(); // The soup is still moving.
    door("door2").block();
    on("customers_food", &FoodInt::startServing);
    serveGuests();
    if (served_ > 0 || comesBack(*this)) startServing(); // He knows what to do, or Dee reminds him of it.
}

Story FoodInt::serveGuests() {
    for (int number = 1; number <= NUM_FOODS; ++number) {
        const Thing dish = clip(numbered("food", number));
        dish.onClick(this, &FoodInt::pickUp, dish);
        removeHint(dish);
        const Character guest = character(numbered("diner", number));
        speakAsTold(guest);
        guest.onReached(this, &FoodInt::offer, number);
        clip(numbered("correctFood", number)).hide();
        if (stored(numbered(SERVED, number))) serve(number);
    }
    await(everybodyServed_);
    for (int number = 1; number <= NUM_FOODS; ++number) setTappable(character(numbered("diner", number)));

    ScopedLock locked = lockControls();
    const Character dee = character(DEE);
    dee.toFront();
    await(dee.walkTo({player().x() + 100, player().y()}, {.face = Facing::Left}));
    player().face(Facing::Right);
    dee.say("completed");
    player().animate(Anim::Proud);
    await(spoken(*this, dee));
    const Doorway stairs = door("door2"); // She takes them if they are near, and otherwise walks out of view.
    stairs.restore();                     // Whoever runs ahead of her finds her upstairs.
    locked.release();
    await(walkOff(dee, {std::min(stairs.x(), dee.x() + shellApi->viewportWidth / 2), dee.y()}));
}

// Whoever tries the dishes first is led to Dee, who tells what to do with them.
void FoodInt::pickUp(const Thing& dish) {
    if (!serving_) return approach(character(DEE));
    if (carried_) carried_.setPresent(true);
    carried_ = dish;
    dish.setPresent(false);
    player().wear("item", "dee_" + dish.name());
    sound("effects/activity_pop.mp3");
}

void FoodInt::serve(int number) {
    remove(clip(numbered("food", number)));
    clip(numbered("correctFood", number)).show();
    setTappable(character(numbered("diner", number)), false); // Until all have eaten.
    ++served_;
}

Story FoodInt::offer(int number) {
    const Character guest = character(numbered("diner", number));
    if (!carried_) {
        answer(guest);
        co_return;
    }
    hush();
    if (carried_.name() != numbered("food", number)) {
        guest.say("wrong");
        co_return;
    }
    carried_ = {};
    player().takeOff("item");
    serve(number);
    sound("effects/ping01.mp3");
    const bool last = served_ == NUM_FOODS;
    if (last) store(GAVE_FOODS);
    else store(numbered(SERVED, number));
    await(guest.say("correct"));
    if (last) everybodyServed_.finish();
}

} // namespace game::future
