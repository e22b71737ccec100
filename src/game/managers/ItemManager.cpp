/*
 * Keeps the player's items in the active profile, grouped by set, and announces gains to the rest
 * of the game. getItem goes through receive, which checks validity, stores the item and raises its
 * events; after that the server is told and the card may be shown. Activity cards take the same
 * path without the server. Reads go through getSet, which leaves out items that are not valid on
 * the current island.
 */
#include "game/managers/ItemManager.h"

#include "engine/ShellApi.h"
#include "engine/util/DataUtils.h"
#include "game/data/TrackingEvents.h"
#include "game/managers/GameEventManager.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/ServerProgress.h"
#include "platform/base/trace.h"

#include <algorithm>

namespace game {

void ItemManager::construct() { shellApi->profileManager()->activated.add(this, &ItemManager::giveActivityCards); }

Ref<ProfileData> ItemManager::player() const { return shellApi->currentProfile(); }

// --- getting

bool ItemManager::getItem(const std::string& item, const std::string& set, bool showCard) {
    // An item that is refused or already held stops here, so the server gets no second record of
    // it.
    if (!receive(item, set)) return false;
    ServerProgress::store(*shellApi, DataStoreRequest::itemGainedStorageRequest(item, set));
    if (showCard) shellApi->showItem(item, set);
    return true;
}

bool ItemManager::receive(const std::string& item, const std::string& set) {
    // add also fails without an active profile, so the code below can use player() unchecked.
    if (!checkValidItem(item, set) || !add(item, set)) return false;
    const Ref<GameEventManager> events = shellApi->gameEventManager();
    events->trigger("getItem_" + item, set);
    // "Got it, but does not have it" means that it was given away, which must not hold for a moment here.
    events->completeTogether({"gotItem_" + item, "hasItem_" + item}, set);
    // Triggered only after both events were completed together, so that a listener to one can rely
    // on the other.
    events->trigger("gotItem_" + item, set, true);
    events->trigger("hasItem_" + item, set, true);
    player()->inventoryType = set;
    player()->newInventoryCard = true;
    shellApi->track(TrackingEvents::GOT_ITEM, {.choice = item});
    return true;
}

void ItemManager::giveActivityCards() {
    // This runs on each profile activation. Cards already held make receive return early, so they
    // raise no events again.
    for (const char* card : {"hungry_shark", "matchcard", "photoshoot", "quiz", "spelldrop"}) receive(card, "games");
}

// --- sets

bool ItemManager::add(const std::string& item, const std::string& set) {
    const Ref<ProfileData> player = this->player();
    if (!player) return false;
    auto& held = player->items[set];
    if (std::ranges::find(held, item) != held.end()) return false;
    held.push_back(item);
    shellApi->saveGame();
    return true;
}

bool ItemManager::remove(const std::string& item, const std::string& set) {
    const Ref<ProfileData> player = this->player();
    // Erases every copy of the item, and saves only if there was one.
    if (!player || std::erase(player->items[set], item) == 0) return false;
    shellApi->saveGame();
    return true;
}

bool ItemManager::checkHas(std::string_view item, const std::string& set) const { return getSet(set).has(item); }

bool ItemManager::checkValidItem(std::string_view item, std::string_view set) const {
    // The list restricts the current island's set alone. With a list of just "net", "rope" is
    // invalid there but valid in "games". An empty list differs from no list: it makes every item
    // of the island invalid.
    return set != shellApi->island || !validCurrentItems ||
           std::ranges::find(*validCurrentItems, item) != validCurrentItems->end();
}

CardSet ItemManager::getSet(const std::string& set) const {
    CardSet cards{set};
    // The const access keeps a query for an unknown set from adding that set to the profile. The
    // filter below works on the copy, so invalid items stay stored.
    if (const Ref<ProfileData> player = this->player()) cards.cardIds = std::as_const(player->items)[cards.id];
    std::erase_if(cards.cardIds, [&](const std::string& item) { return !checkValidItem(item, cards.id); });
    return cards;
}

std::vector<CardSet> ItemManager::cardSets() const {
    std::vector<CardSet> sets;
    // A set whose items are all filtered out still appears, as an empty one.
    for (const auto& [set, items] : player()->items) sets.push_back(getSet(set));
    return sets;
}

void ItemManager::reset() {
    player()->items.clear();
    shellApi->profileManager()->save();
}
void ItemManager::reset(const std::string& set) {
    // Empties the set but keeps its entry, whereas the other overload drops the entries of all
    // sets.
    player()->items[set].clear();
    shellApi->profileManager()->save();
}

} // namespace game
