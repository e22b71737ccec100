#include "game/scenes/ice/toTheRescueInt/ToTheRescueInt.h"

#include "game/dialog/TalkingEntityUtils.h"
#include "game/scene/giving.h"
#include "game/scene/tapping.h"

namespace game::ice {

namespace {

using N = IceNames;

constexpr const char* explorers[] = {"char1", "char2", "char3"};

struct Piece {
    std::string item, explorer;
    std::map<std::string, std::string> look; // The parts in which it shows.
};
const Piece pieces[] = {{N::HIKING_BOOTS, "char1", {{"foot1", "foot"}, {"foot2", "foot"}}},
                        {N::SMALL_SNOWSUIT, "char1", {{"shirt", "smallsnowsuit"}, {"pants", "2"}}},
                        {N::LONG_SCARF, "char2", {{"overshirt", "longscarf"}}},
                        {N::BIG_SNOWSUIT, "char2", {{"shirt", "bigsnowsuit"}, {"pants", "1"}}},
                        {N::SHORT_SCARF, "char3", {{"overshirt", "shortscarf"}}},
                        {N::WARM_JACKET, "char3", {{"shirt", "warmjacket"}}}};

void dress(const Character& explorer, const Piece& piece) {
    for (const auto& [aspect, part] : piece.look) explorer.wear(aspect, part);
}

} // namespace

void ToTheRescueInt::loaded() {
    IceScene::loaded();
    for (const Thing& behind : {clip("front"), thing("bill")}) behind.toBack(); // Only Bill stands behind his counter.
    if (stored("gotItem_list_of_clothes")) store(LOOKED_FOR_CLOTHES);
    task("gotItem_list_of_clothes", FIND_MISSING_CLOTHES, &ToTheRescueInt::beginSearch);
    for (const Piece& piece : pieces)
        if (stored("returned_" + piece.item)) dress(character(piece.explorer), piece);
    chooseLines();
    if (stored(RETURNED_ALL_CLOTHES)) return;
    for (const std::string explorer : explorers)
        character(explorer).onReached(this, &ToTheRescueInt::askedBy, explorer);
    std::vector<std::string> clothes;
    for (const Piece& piece : pieces) {
        clothes.push_back(piece.item);
        on(piece.item, &ToTheRescueInt::offer);
    }
    answerEachGift(*this, std::move(clothes));
}

// Whoever has the list can find the clothes, also if he leaves before he has heard where they are.
Story ToTheRescueInt::beginSearch() {
    store(FIND_MISSING_CLOTHES);
    co_return;
}

Story ToTheRescueInt::offer(std::string item) {
    await(inventoryClosed());
    while (TalkingEntityUtils::somebodyIsApproached(*this)) await(Done::nextFrame()); // It may be for him.
    if (explorer_.empty()) {
        approach(character("char3")); // He speaks for all three.
        co_return;
    }
    const Character explorer = character(explorer_);
    const std::string number = item == HIKING_BOOTS ? "plural" : "single";
    const Piece& piece = *std::ranges::find(pieces, item, &Piece::item);
    if (piece.explorer != explorer_) {
        explorer.say("no_" + number);
        co_return;
    }
    const auto locked = lockControls();
    await(flyCard(item, explorer));
    take(item);
    dress(explorer, piece);
    await(explorer.say("yes_" + number));
    chooseLines();
    if (stored(RETURNED_ALL_CLOTHES)) askInView(character("char3"), "life saver");
}

// Whoever has all his clothes smiles, and asks for nothing. Only char3, who speaks for all three, waits for the last
// piece.
void ToTheRescueInt::chooseLines() {
    for (const std::string explorer : explorers) {
        const auto isReturned = [&](const Piece& piece) {
            const bool matters = piece.explorer == explorer || explorer == "char3";
            return !matters || stored("returned_" + piece.item);
        };
        if (!std::ranges::all_of(pieces, isReturned)) continue;
        character(explorer).setCurrent(RETURNED_ALL_CLOTHES);
        character(explorer).keepWearing("mouth", "3");
    }
}

} // namespace game::ice
