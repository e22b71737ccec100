/*
 * Runs the pizzeria as shifts. `takeOrders` sends the cook out and lets `serve` handle one guest
 * after another, until all five are served or three mistakes are made; then the cook returns.
 * `orderNumber_` links the methods: it is both the count of served guests and the index of the
 * next one, and stored steps bring it back when the scene loads.
 */
#include "game/scenes/tropical/foodPizza/FoodPizza.h"

#include "game/scene/asking.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"

#include <fmt/core.h>

namespace game::tropical {

namespace {

constexpr char SERVED_GUEST[] = "served_guest";
constexpr double floorY = 425;
constexpr Point orderPosition{1225, floorY}, besideCounter{975, floorY}, besideOven{1275, floorY},
    backRoom{1710, floorY};

// In the order in which "customer0" to "customer4" are served.
struct Order {
    double seat;
    // Counted from 1, like the recipes.
    int button;
    Facing facing;
};
constexpr Order orderData[] = {{360, 1, Facing::Left},
                               {185, 6, Facing::Right},
                               {55, 7, Facing::Right},
                               {605, 9, Facing::Right},
                               {780, 8, Facing::Left}};

std::string guestId(int guest) { return fmt::format("customer{}", guest); }

} // namespace

void FoodPizza::loaded() {
    TropicalScene::loaded();
    clip("rain").show(!stored(STOPPED_BOB_A_JOB));
    for (const char* name : {"hover", "pizza"}) clip(name).toFront(); // The counter stands before the cook.
    buttons_ = clips("btn", 1, 9);
    for (int recipe = 1; recipe <= std::ssize(buttons_); ++recipe)
        recipes_.push_back(nestedClip(clip("pc"), fmt::format("b{}", recipe)));
    setUpGuests();
    on(TAKE_ORDERS, &FoodPizza::takeOrders);
    on("leave", &FoodPizza::leave);
}

void FoodPizza::setUpGuests() {
    // The last guest stores `DELIVERED_PIZZAS` and no step of his own, so the full count is set
    // here directly.
    orderNumber_ = stored(DELIVERED_PIZZAS) ? std::ssize(orderData) : stepsDone(*this, SERVED_GUEST);
    for (int number = 0; number < std::ssize(orderData); ++number) {
        const Character guest = character(guestId(number));
        guest.turnsToSpeaker(false);
        setApproachable(guest, false);
        guest.onClick(this, &FoodPizza::speak, number);
        // With two served, guests 0 and 1 sit in their seats, while 2 to 4 stay where the scene
        // has put them.
        if (number >= orderNumber_) continue;
        guest.put({orderData[number].seat, floorY});
        guest.face(orderData[number].facing);
        guest.setCurrent("tasty");
    }
}

void FoodPizza::speak(int guest) {
    const bool isServed = approachesBlocked() && guest == orderNumber_; // He repeats his wish by himself.
    if (!isServed) address(character(guestId(guest)));
}

// After too many mistakes a new shift goes on with the same guest.
Story FoodPizza::takeOrders() {
    constexpr int fatalMistake = 3;
    if (stored(DELIVERED_PIZZAS)) co_return;
    const Character mrSizzle = character("mrSizzle");
    ScopedLock working = lockAvatar() + blockApproaches() + lockCamera(clip("pizza"));
    // Not awaited, so the cook leaves while the player walks to his place.
    leaveKitchen();
    await(player().walkTo(orderPosition, {.face = Facing::Left}));
    mistakes_ = 0;
    while (mistakes_ < fatalMistake && orderNumber_ < std::ssize(orderData)) await(serve(orderNumber_));
    await(returnToKitchen());
    // The third mistake leaves its guest unserved, so this test alone tells a failed shift from a
    // finished one.
    if (mistakes_ == fatalMistake) {
        working.release();
        mrSizzle.say("again");
        co_return;
    }
    await(mrSizzle.say("well_done"));
    await(showKey()); // Its purple piece lights up.
    await(mrSizzle.say("star"));
}

// After a mistake it returns without raising `orderNumber_`, and the loop in `takeOrders` calls it
// again for the same guest.
Story FoodPizza::serve(int number) {
    const Character guest = character(guestId(number));
    await(guest.walkTo(besideCounter, {.face = Facing::Right}));
    clip("pizza").stop(0);
    guest.setCurrent("like");
    const Race choice = anyTapped(buttons_);
    await(askUntil(choice, guest, "like"));
    hush();
    // The winner is an index from 0: index 5 is button 6, which guest 1 wants.
    const int button = choice.winner() + 1;
    await(bake(button));
    if (button != orderData[number].button) {
        ++mistakes_;
        await(guest.say("yuck"));
        co_return;
    }
    // The first guest stores "served_guest1"; the fifth stores `DELIVERED_PIZZAS` instead.
    if (++orderNumber_ == std::ssize(orderData)) store(DELIVERED_PIZZAS);
    else store(SERVED_GUEST + std::to_string(orderNumber_));
    guest.setCurrent("tasty");
    await(guest.say("tasty"));
    clip("pizza").stop(0);
    // Not awaited, so the next guest can come to the counter while this one walks to his seat.
    seat(number);
}

Story FoodPizza::bake(int recipe) {
    // Recipe 6 is `recipes_[5]`, the clip "b6". Only the pizza's own animation is waited for.
    recipes_[recipe - 1].play();
    await(clip("pizza").play());
}

Story FoodPizza::seat(int number) {
    const auto& [seat, button, facing] = orderData[number];
    await(character(guestId(number)).walkTo({seat, floorY}, {.face = facing, .minTargetDelta = Point{15, 50}}));
}

Story FoodPizza::leaveKitchen() {
    const Character mrSizzle = character("mrSizzle");
    await(mrSizzle.walkTo(backRoom));
    mrSizzle.hide();
}

Done FoodPizza::returnToKitchen() {
    const Character mrSizzle = character("mrSizzle");
    mrSizzle.show();
    return mrSizzle.walkTo(besideOven, {.face = Facing::Left});
}

} // namespace game::tropical
