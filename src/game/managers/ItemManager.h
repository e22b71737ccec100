#pragma once
#include "engine/Manager.h"
#include "game/data/item/CardSet.h"
#include "game/gameNamespace.h"
#include "platform/base/Done.h"

#include <optional>
#include <string>
#include <vector>

namespace game {

class ProfileData;

// What the player holds: items in sets, one for each island, others for what belongs to none. The active profile has
// them.
//
// Whoever gets an item leaves three events on the set: "getItem_net", only announced; "gotItem_net", for ever; and
// "hasItem_net", as long as it is held.
class ItemManager : public Manager {
public:
    // The current island's items; without a list all are valid. One that isn't is neither given nor held, but stays in
    // the profile: the next version of the island may know it again.
    std::optional<std::vector<std::string>> validCurrentItems;

    bool getItem(const std::string& item, const std::string& set, bool showCard = false); // false: not now
    Done showItem(const std::string& item, const std::string& set);                       // until it is closed
    void giveActivityCards();                                                             // that are missing

    bool add(const std::string& item, const std::string& set);
    bool remove(const std::string& item, const std::string& set);
    bool checkHas(std::string_view item, const std::string& set) const;
    bool checkValidItem(std::string_view item, std::string_view set) const;
    CardSet getSet(const std::string& set) const;
    std::vector<CardSet> cardSets() const;
    void reset(); // all sets
    void reset(const std::string& set);

    void construct() override;

private:
    Ref<ProfileData> player() const;
};

} // namespace game
