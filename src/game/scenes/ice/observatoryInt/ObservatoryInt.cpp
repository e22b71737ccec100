/*
 * Leads the player through five rounds of question, look and answer. "look" opens the binoculars
 * on the current yeti and puts the matching answers into Stella's mouth; "next" counts on, stores
 * the progress and has her ask about the next one. After the last round the presents are set up.
 * yeti_ and hasAsked_ hold the state, and loaded() restores both from the stored events.
 */
#include "game/scenes/ice/observatoryInt/ObservatoryInt.h"

#include "game/scene/afterwards.h"
#include "game/scene/tapping.h"
#include "game/scenes/ice/observatoryInt/popup/ObservatorYetis.h"

namespace game::ice {

namespace {
using N = IceNames;

// The order counts: it is that of the questions, and index 0 must be "char1" in the popup.
const std::vector<std::string> yetis{"pink", "red", "green", "blue", "brown"};
const std::vector<std::string> offered{N::DRUM, N::ICE_SKATES, N::TRAMPOLINE, N::CHESS_BOARD, N::PENCILE_AND_PAPER};
constexpr Point behindBinoculars{925, 760};
} // namespace

void ObservatoryInt::loaded() {
    IceScene::loaded();
    // They hang above the player's head.
    setReach(thing(ICE_SKATES), {notGiven, 150});
    offerPresents();
    setUpItems({HIKING_BOOTS, BIG_SNOWSUIT}, FIND_MISSING_CLOTHES);
    if (stored("gotItem_trampoline")) removeBounce();
    on("gotItem_trampoline", &ObservatoryInt::removeBounce);
    // The yetis are seen in order, so the number of stored ones is the index of the next: with
    // pink and red stored it is 2, green.
    yeti_ = std::ranges::count_if(yetis, [this](const std::string& yeti) { return stored(yeti + YETI_SEEN); });
    hasAsked_ = yeti_ > 0;
    on("look", &ObservatoryInt::look);
    on("next", &ObservatoryInt::askNext);
    clip("binoculars").onReached(this, &ObservatoryInt::lookUnasked);
}

void ObservatoryInt::offerPresents() { setUpItems(offered, SEEN_YETIS_ACTIONS); }

void ObservatoryInt::removeBounce() { remove(thing("bounce")); }

// Stella's questions lead the player to the binoculars. Whoever has left in between goes there by himself.
Story ObservatoryInt::lookUnasked() {
    const Character stella = character("npc");
    if (stella.isSpeaking() || player().isSpeaking()) {
        const Race sent = any(event("look"), silence(*this));
        await(sent);
        // "look" came first, and look() already deals with it.
        if (sent.winner() == 0) co_return;
    }
    if (hasAsked_ && !stored(SEEN_YETIS_ACTIONS)) announce("look");
    else approach(stella); // She says what to do.
}

Story ObservatoryInt::look() {
    const Character stella = character("npc");
    hasAsked_ = true;
    {
        const auto locked = lockControls();
        await(player().walkTo(behindBinoculars, {.minTargetDelta = Point{25, 50}}));
    }
    // yeti_ counts from 0, the popup from 1.
    await(open<ObservatorYetis>(static_cast<int>(yeti_) + 1)->removed);
    stella.setCurrent("a_" + yetis[yeti_]);
    approach(stella);
}

Story ObservatoryInt::askNext() {
    const Character stella = character("npc");
    // The name is taken before the index moves on: with yeti_ at 1, red is stored and yeti_
    // becomes 2. The fifth has no event of his own; SEEN_YETIS_ACTIONS stands for him.
    const std::string seen = yetis[yeti_++] + YETI_SEEN;
    const bool seenAll = yeti_ == yetis.size();
    if (seenAll) {
        store(SEEN_YETIS_ACTIONS);
        offerPresents();
    } else store(seen);
    await(stella.lineEnds());
    stella.say(seenAll ? SEEN_YETIS_ACTIONS : seen);
}

} // namespace game::ice
