#include "game/scenes/future/atlantis/Atlantis.h"

#include "game/scene/afterwards.h"
#include "game/scene/giving.h"
#include "game/scene/mechanics.h"
#include "game/scene/reminding.h"
#include "game/scene/tapping.h"
#include "game/scenes/future/atlantis/LayoutPlans.h"
#include "game/scenes/future/atlantis/OrderPlans.h"

namespace game::future {

namespace {

constexpr char MODEL_CRANE[] = "model_crane";
const std::vector<std::string> PLANS = {"plan_1", "plan_2", "plan_3", "plan_4", "plan_5", "plan_6"};
constexpr Point designTable{3850, 1990};

} // namespace

void Atlantis::loaded() {
    FutureScene::loaded();
    trevor_ = character(TREVOR);
    setUpFriend(TREVOR, SAFETY_HELMET, "tm");
    setUpItems(PLANS, DROPPED_PLANS);
    if (!stored(DROPPED_PLANS)) losePlans();
    if (stored(ORGANIZED_PLANS)) trevor_.put({designTable.x, notGiven});
    on("open_order_plans", &Atlantis::orderPlans);
    on("open_layout_plans", &Atlantis::layOutCity);
    alertAfter(LAYOUT_PLANS);
    // Shelly has seen two of the plans. Whoever has found one of them hears from Trevor that there are more.
    const bool hasWhatSheSaw = !stored(FOUND_ALL_PLANS) && (has("plan_1") || has("plan_6"));
    if (!stored(LAYOUT_PLANS)) remind(*this, hasWhatSheSaw ? TREVOR : "shelly");
}

// They fly away while he greets the player, and come down all over the city.
Story Atlantis::losePlans() {
    std::vector<Thing> plans;
    for (const std::string& plan : PLANS) {
        plans.push_back(thing(plan));
        plans.back().hide();
    }
    await(trevor_.reached());
    const auto locked = lockControls();
    sound("effects/gust.mp3");
    await(scatter(plans, trevor_, {.above = 1500}));
    store(DROPPED_PLANS);
    setUpItems(PLANS, DROPPED_PLANS);
}

Story Atlantis::orderPlans() {
    {
        const auto locked = lockControls();
        const bool hasPlans = has(PLANS[0]); // Trevor keeps them for a second try.
        for (const std::string& plan : PLANS) take(plan);
        if (hasPlans) await(flyCard(PLANS[0], trevor_)); // One stands for all: six would be a long wait.
    }
    const auto house = open<OrderPlans>();
    await(house->removed);
    if (!house->complete) {
        trevor_.say("help");
        co_return;
    }
    store(ORGANIZED_PLANS);
    {
        const auto locked = lockControls();
        trevor_.say("thanks");
        await(spoken(*this, trevor_)); // Whoever is quick comes along.
    }
    setTappable(trevor_, false); // Whoever talks to him would stop him on the way.
    await(trevor_.walkTo(designTable));
    setTappable(trevor_);
}

Story Atlantis::layOutCity() {
    const auto city = open<LayoutPlans>();
    await(city->removed);
    if (!city->complete) {
        trevor_.setCurrent(ORGANIZED_PLANS);
        co_return;
    }
    store(LAYOUT_PLANS);
    await(thankWith(*this, MODEL_CRANE, trevor_, "thanks_again"));
}

} // namespace game::future
