#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "engine/util/TweenUtils.h"
#include "engine/util/Utils.h"
#include "game/components/motion/WaveMotion.h"
#include "game/scene/tapping.h"
#include "game/scenes/space/foodBeamAway/FoodBeamAway.h"
#include "game/systems/motion/WaveMotionSystem.h"

#include <fmt/core.h>

#include <numbers>
#include <numeric>

// The sandwich machine, and the foods that it catches.

namespace game::space {

namespace {

constexpr int foodCount = 11, CARROT = 7, LETTUCE = 11;

// Any two foods of an order make the sandwich, except for the two vegetables.
const std::vector<int> recipes[] = {{LETTUCE, 10, CARROT}, {6, 8}, {1, 2}, {LETTUCE, CARROT, 4}};

std::vector<int> allFoods() {
    std::vector<int> foods(foodCount);
    std::iota(foods.begin(), foods.end(), 1);
    return foods;
}

// Moves a food by its offset, so that its position stays its home.
Done shift(const Thing& food, double seconds, const Targets& to) {
    const auto arrival = make<DoneGuard>();
    TweenUtils::entityTo<SpatialAddition>(food, seconds, to, {.done = arrival->finisher()});
    return arrival->done;
}

// It floats around its home.
void letFloat(const Thing& food, double phaseX = 0, double phaseY = 0) {
    food->add<WaveMotion>()->data = {
        {.property = "x", .magnitude = Utils::randNumInRange(5, 10), .rate = 2, .useTime = true, .radians = phaseX},
        {.property = "y", .magnitude = Utils::randNumInRange(8, 13), .rate = 4, .useTime = true, .radians = phaseY}};
}

} // namespace

void FoodBeamAway::setUpMachine() {
    addSystem<WaveMotionSystem>();
    clip("machine.meter").play();
    button_ = button("machine.btn");
    constexpr double turn = 2 * std::numbers::pi;
    for (int number = 1; number <= foodCount; ++number) {
        foods_.push_back(clip(fmt::format("machine.food{}", number)));
        foods_.back()->add<SpatialAddition>();
        letFloat(foods_.back(), turn * randomUnit(), turn * randomUnit());
        foods_.back().onClick(this, &FoodBeamAway::callFood, number);
    }
    clip("machine").leadsTo(character("ben"));
    useMachine(false);
    inPlay_ = allFoods();
}

void FoodBeamAway::useMachine(bool on) {
    called_.clear();
    setTappable(clip("machine"), !on && !stored(foiled(DARK_GREEN_TRICKSTER)));
    setTappableInside(clip("machine"), on);
}

// Lets all foods fly about, also those of sandwiches that were right.
void FoodBeamAway::returnFoods() {
    for (int number = 1; number <= foodCount; ++number)
        if (std::ranges::count(inPlay_, number) == 0) sendHome(number);
    inPlay_ = allFoods();
}

// Completes when two foods lie in the sandwich.
Story FoodBeamAway::fillSandwich() {
    sandwich_.clear();
    queue_.clear();
    await(character("ben").lineEnds()); // While he orders, foods may be called already.
    while (true) {
        await(catchFood(nextFood()));
        if (sandwich_.size() == 2) co_return;
        if (called_.empty()) await(any(call_ = Done(), wait(Utils::randNumInRange(2, 4))));
    }
}

int FoodBeamAway::nextFood() {
    if (!called_.empty()) return called_.front();
    if (queue_.empty()) {
        queue_ = inPlay_;
        for (size_t count = queue_.size(); count > 1; --count)
            std::swap(queue_[count - 1],
                      queue_[static_cast<size_t>(Utils::randNumInRange(0, static_cast<double>(count)))]);
    }
    const int food = queue_.back();
    queue_.pop_back();
    return food;
}

// Nobody has to wait until chance brings the food that he needs: those that he taps come first.
void FoodBeamAway::callFood(Entity& /*food*/, int number) {
    if (number == caught_ || std::ranges::count(inPlay_, number) == 0 || std::ranges::count(called_, number)) return;
    called_.push_back(number);
    call_.finish();
}

// The player may press the button as soon as he sees the food coming.
Story FoodBeamAway::catchFood(int number) {
    constexpr double time = 2, timeIfCalled = 6;
    const bool isCalled = std::erase(called_, number) > 0;
    caught_ = number;
    call_ = Done();
    const Thing caught = food(number);
    caught->remove<WaveMotion>();
    const Done pressed = button_.clicked();
    await(shift(caught, 1, {{"x", -caught.x()}, {"y", -caught.y()}}));
    if (isCalled) await(any(pressed, wait(timeIfCalled)));
    else if (called_.empty()) await(any(pressed, call_, wait(time)));
    caught_ = 0;
    if (!pressed.isOver()) {
        sendHome(number);
        co_return;
    }
    sound("effects/stone_set.mp3");
    std::erase(inPlay_, number);
    std::erase(queue_, number);
    sandwich_.push_back(number);
    const Thing stamp = clip("machine.stamp");
    if (sandwich_.size() == 1) stamp.play("press");
    await(shift(caught, 0.5, {{"scaleY", -0.9}}));
}

bool FoodBeamAway::isRight(int question) const {
    const auto isIn = [](const std::vector<int>& foods, int food) { return std::ranges::count(foods, food) > 0; };
    return std::ranges::all_of(sandwich_, [&](int food) { return isIn(recipes[question], food); }) &&
           !(isIn(sandwich_, CARROT) && isIn(sandwich_, LETTUCE));
}

Story FoodBeamAway::closeSandwich(bool right) {
    await(clip("machine.stamp").play("close"));
    sound(right ? "effects/ping01.mp3" : "effects/buzzer_02.mp3");
    for (const int number : sandwich_) {
        if (right) {
            food(number).hide();
            continue;
        }
        inPlay_.push_back(number);
        sendHome(number);
    }
}

Story FoodBeamAway::sendHome(int number) {
    const Thing flying = food(number);
    flying.show();
    await(shift(flying, 1, {{"x", 0}, {"y", 0}, {"scaleY", 0}}));
    letFloat(flying);
}

void FoodBeamAway::hideFoods() {
    for (const Thing& food : foods_) food.hide();
    inPlay_.clear();
}

} // namespace game::space
