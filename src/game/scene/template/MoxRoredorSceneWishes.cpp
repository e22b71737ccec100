// The items that characters want from the player.

#include "game/scene/template/MoxRoredorScene.h"
#include "game/util/EntityUtils.h"

namespace game {

// Measured sideways only, and inclusive: with the receiver at 1000, a player at 1400 is still in
// reach and one at 1401 is not.
static constexpr double reach = 400;

// There is one open wish for each receiver's name, so a second call for the same character
// replaces the first. A wish whose event is stored, or whose receiver is missing, counts as done
// at once.
Done MoxRoredorScene::wishes(const Character& receiver, Wish wish) {
    if (stored(wish.stores) || !receiver) return Done::already();
    on("*", &MoxRoredorScene::itemOffered);
    receiver.onReached(this, &MoxRoredorScene::walkedUpTo);
    const auto& [id, open] = *wishes_.insert_or_assign(receiver.name(), OpenWish{receiver, std::move(wish), {}}).first;
    return open.granted;
}

void MoxRoredorScene::walkedUpTo(Entity&, Entity& receiver) { askedBy_ = EntityUtils::getIdName(&receiver); }

// Listens to "*", so `item` may be the name of an event that has nothing to do with items. The
// first test sorts those out.
void MoxRoredorScene::itemOffered(const std::string& item) {
    const auto asked = wishes_.find(askedBy_);
    if (asked == wishes_.end() || !inventoryIsOpen() || !has(item)) return;
    const auto& [receiver, wish, granted] = asked->second;
    if (std::abs(player().x() - receiver.x()) > reach) return; // The player has walked on.
    if (item == wish.item) {
        grant(askedBy_, item);
        return;
    }
    std::string line = wish.refusal;
    if (line.ends_with('*')) line.replace(line.size() - 1, 1, item);
    EntityUtils::removeAllWordBalloons(this);
    receiver.say(line);
}

Story MoxRoredorScene::grant(std::string receiver, std::string item) {
    // Copied because the erasure destroys the map's entry. That comes before the hand-over, so a
    // second offer meanwhile finds no open wish.
    const OpenWish open = wishes_.at(receiver);
    wishes_.erase(receiver);
    EntityUtils::removeAllWordBalloons(this);
    await(handOver(item, open.receiver, open.wish.thanks));
    if (!open.wish.stores.empty()) store(open.wish.stores);
    take(item);
    // Last, so that whoever waits for the wish resumes after the event is stored and the item
    // taken.
    open.granted.finish();
}

} // namespace game
