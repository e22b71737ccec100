#pragma once
#include "engine/Manager.h"
#include "game/data/item/CardSet.h"
#include "game/gameNamespace.h"

#include <optional>
#include <string>
#include <vector>

namespace game {

class ProfileData;

// Manages the player's inventory, which the active profile stores. Items belong to sets: one per island, and a few
// global ones.
//
// Getting an item raises three events on its set: "getItem_net" is only announced, "gotItem_net" is stored permanently,
// and "hasItem_net" is stored while the item is held.
class ItemManager : public Manager {
public:
    // The current island's valid items; without a list all are valid. An invalid item cannot be given and does not
    // count as held, but stays in the profile in case a later version of the island restores it.
    std::optional<std::vector<std::string>> validCurrentItems;
    Class* cardGroupClass = nullptr; // A subclass of CardGroup that builds the cards, if not CardGroup itself.

    // Returns false if it was not added.
    bool getItem(const std::string& item, const std::string& set, bool showCard = false);
    // Adds the activity cards that the player lacks. The server is not told, since every player has them.
    void giveActivityCards();

    bool add(const std::string& item, const std::string& set);
    bool remove(const std::string& item, const std::string& set);
    bool checkHas(std::string_view item, const std::string& set) const;
    bool checkValidItem(std::string_view item, std::string_view set) const;
    CardSet getSet(const std::string& set) const;
    std::vector<CardSet> cardSets() const;
    void reset(); // Resets every set.
    void reset(const std::string& set);

    void construct() override;

private:
    bool receive(const std::string& item, const std::string& set); // Adds the item and announces it to the game.
    Ref<ProfileData> player() const;
};

} // namespace game
