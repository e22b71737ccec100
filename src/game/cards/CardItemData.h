#pragma once
// What a card file, "data/items/<set>/<id>.xml", says:
//
//     <item id="ticket">
//       <assets><asset id="cardBack"/><asset id="cardContent"/></assets>
//       <textfields><text id="title"><value>Ticket</value></text></textfields>
//       <buttons><btn><label>Use</label><actions>
//         <action type="triggerEvent"><parameters><param id="event">use_ticket</param></parameters></action>
//       </actions></btn></buttons>
//     </item>

#include "game/abilities/SpecialAbilityData.h"
#include "game/cards/cardRecords.h"
#include "game/data/character/LookData.h"
#include "game/data/text/TextData.h"

namespace game {

class CardItemData : public Object {
public:
    explicit CardItemData(const Xml& item = {});

    std::string id, name, type;
    std::string subType;     // The island whose events the condition "checkEvents" reads.
    std::string campaignId;  // Set for a sponsored card.
    bool dontBitmap = false; // It spins in live instead of as a picture.

    std::vector<AssetData> assetsData; // The lowest layer comes first.
    std::vector<TextData> textData;
    std::vector<CardRadioButtonData> radioButtonData;
    std::vector<CardButtonData> buttonData;

    // The CardContentView that shows its animated content, with its parameters and its offset.
    Class* contentClass = nullptr;
    ParamList cardClassParams;
    int contentX = 0, contentY = 0;

    std::vector<Ref<SpecialAbilityData>> specialAbilityDatas;
    std::vector<LookData> looks;
    std::vector<ConditionalData> conditionals;

    // The card starts with this value, or else with that of the condition named by `valueCondition`.
    std::string value, valueCondition;

    // Returns the ability with that id, or the first one if no id is given; null if there is none.
    Ref<SpecialAbilityData> getSpecialData(std::string_view abilityId = {}) const;
    // Finds a look by its id (a text) or its position (a number). Any other key gives the first look.
    const LookData* getLook(const Value& key = {}) const;
    Value getConditionalValue(std::string_view conditionId) const;
    // Returns whether the condition that a reference names has the truth value that it asks for. No reference always
    // holds.
    bool checkCondition(const std::optional<ConditionalData>& reference) const;

private:
    const ConditionalData* findCondition(std::string_view conditionId) const;
    void parseRadioButtons(const Xml& row);
    void parseContentClass(const Xml& element);
};

} // namespace game
