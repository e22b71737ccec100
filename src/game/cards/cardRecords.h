#pragma once
// The records inside a card file. Each `conditional` here is a reference to one of the card's conditions.

#include "game/data/ConditionalData.h"
#include "game/data/ParamList.h"
#include "game/data/ui/ButtonData.h"
#include "platform/data/numbers.h"

namespace game {

// One thing that a card's button does. cardActions.cpp lists the types.
struct CardAction {
    explicit CardAction(const Xml& element = {});

    std::string type, tracking;
    ParamList params;
    std::optional<ConditionalData> conditional;
    bool blockInventoryClose = false; // The inventory stays open after the press.
};

struct CardButtonData : ButtonData {
    explicit CardButtonData(const Xml& element = {});

    int index = 0;       // Its place in the stack of buttons, counted from the bottom.
    double y = notGiven; // Replaces the place in the stack.
    bool disabled = false;
    std::vector<CardAction> actions;
    std::optional<ConditionalData> conditional;
};

// A radio button, which gives the card its `value`.
struct CardRadioButtonData : ButtonData {
    explicit CardRadioButtonData(const Xml& element = {});

    Color color = 0; // The tint of the art's child "colorClip"; 0 is none.
    double alpha = notGiven, xPos = notGiven, yPos = notGiven;
};

// One layer of a card's art.
struct AssetData {
    // These two have default files, and the size of the back is the size of the card.
    static constexpr std::string_view CARD_BACK = "cardBack", CARD_CONTENT = "cardContent";
    explicit AssetData(const Xml& element = {});

    std::string id, assetPath;
    EffectData effectData;
    std::optional<ConditionalData> conditional;
};

} // namespace game
