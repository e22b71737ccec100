#include "game/scenes/tropical/foodSupermarket/FoodSupermarket.h"

#include "engine/components/Spatial.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/scene/asking.h"
#include "game/scene/sceneEffects.h"
#include "game/scene/staging.h"
#include "game/scene/tapping.h"
#include "game/scene/taskSteps.h"
#include "game/scenes/tropical/storm.h"
#include "game/util/SkinUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/display/Clip.h"

#include <fmt/core.h>

namespace game::tropical {

namespace {
constexpr int itemCount = 10;
constexpr char BOUGHT_ITEM[] = "bought_item";
constexpr Point CHECK_ITEM_POSITION{925, 368};
constexpr double beltEnd = 1025, besideBelt = 72; // Where the player does not hide the belt.
} // namespace

void FoodSupermarket::loaded() {
    TropicalScene::loaded();
    setupFoodCard("item228", ICE_CREAM2_CARD);
    keepInSight(clip("penguin")); // A girl points at it.
    character("checkoutGirl").toBack();
    if (!stored(STOPPED_BOB_A_JOB)) emit(clip("exit.rainContainer"), downpour({-74, -196, 148, 196}));

    setUpProduce();
    const Character grannySmith = character("grannySmith");
    SceneInteraction& meeting = *grannySmith->get<SceneInteraction>();
    meeting.offsetX = besideBelt;
    meeting.keepsOffOthers = false;
    setReach(grannySmith, {15, 50});
    speakAsTold(grannySmith); // She doesn't repeat her wish to whoever brings something.
    grannySmith.onReached(this, &FoodSupermarket::talkToGrannySmith);
    task(START_SHOPPING, FINISHED_SHOPPING, &FoodSupermarket::shop);
}

void FoodSupermarket::setUpProduce() {
    for (int item = 0; item < itemCount; ++item) {
        const std::string name = fmt::format("item{}", item); // The things in people's hands have such ids, too.
        produce_.emplace_back(addArt(hitContainer()->child<Clip>(name)), name);
        produce_[item].hide();
        produce_[item].stayAwake(); // Its place in the player's hand is no place of the scene.
        shelves_.push_back(thing(name + "interaction"));
        setReach(shelves_[item], {15, 50});
        ToolTipCreator::removeFromEntity(shelves_[item]);
    }
    openShelves(false);
}

// The shelves are as wide as the shop. While they are closed, a press on them walks the player past.
void FoodSupermarket::openShelves(bool open) {
    for (const Thing& shelf : shelves_) setTappable(shelf, open);
}

void FoodSupermarket::talkToGrannySmith() {
    if (carriedItem_ >= 0) broughtItem_.dispatch();
    else address(character("grannySmith"));
}

Story FoodSupermarket::shop() {
    constexpr int fatalMistake = 3;
    const Character grannySmith = character("grannySmith");
    int wanted = stepsDone(*this, BOUGHT_ITEM), mistakes = 0;
    askFor(wanted);
    while (true) {
        await(grabProduce());
        await(broughtItem_);
        const int brought = std::exchange(carriedItem_, -1);
        const bool isRight = brought == wanted;
        if (isRight && ++wanted == itemCount) store(FINISHED_SHOPPING);
        else if (isRight) store(BOUGHT_ITEM + std::to_string(wanted));
        await(checkOut(produce_[brought]));
        if (!isRight && ++mistakes < fatalMistake) {
            grannySmith.say(fmt::format("wrong{}", wanted));
            continue;
        }
        if (!isRight) {
            forgetSteps(*this, BOUGHT_ITEM);
            wanted = mistakes = 0;
        }
        if (wanted == itemCount) break;
        {
            const auto locked = lockControls(); // Whoever taps her at once would cut her short.
            grannySmith.say(wanted == 0 ? "again" : "thanks");
            await(event("next"));
        }
        await(grannySmith.lineEnds());
        askFor(wanted);
    }
    grannySmith.say("lovely");
}

// Her wish stands while the player looks for it. Whoever asks her again hears it again.
void FoodSupermarket::askFor(int item) {
    const std::string line = fmt::format("item{}", item);
    character("grannySmith").setCurrent(line);
    ask(character("grannySmith"), line);
}

Story FoodSupermarket::grabProduce() {
    openShelves(true);
    std::vector<Done> arrivals;
    for (const Thing& shelf : shelves_) arrivals.push_back(shelf.reached());
    const Race arrival(arrivals);
    await(arrival);
    openShelves(false);

    carriedItem_ = arrival.winner();
    const Thing& produce = produce_[carriedItem_];
    placeInside(produce, {SkinUtils::getSkinPartEntity(player(), "item"), "hand"});
    produce.setScale(1 / player()->get<Spatial>()->scale());
    produce.show();
}

Story FoodSupermarket::checkOut(Thing produce) {
    const auto locked = lockControls();
    putOnLayer(produce, hitContainer());
    produce.setScale(1);
    produce.put(CHECK_ITEM_POSITION);
    await(produce.move(2, {.x = beltEnd, .ease = Ease::Linear}));
    produce.hide();
}

} // namespace game::tropical
