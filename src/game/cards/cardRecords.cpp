/*
 * Reads the parts of a card from their XML elements, each record in its own constructor. Actions,
 * buttons and layers take their optional condition through conditionReferenceOf, and a button
 * builds its actions in turn. Nothing is evaluated here.
 */
#include "game/cards/cardRecords.h"

#include "engine/util/DataUtils.h"

namespace game {

// An element without a condition gives nullopt, which keeps it apart from one whose condition does
// not hold.
static std::optional<ConditionalData> conditionReferenceOf(const Xml& element) {
    const Xml reference = element.child("conditional");
    return reference ? std::optional(ConditionalData(reference)) : std::nullopt;
}

CardAction::CardAction(const Xml& element)
    : type(element.attribute("type")),
      tracking(element.attribute("tracking")),
      params(element.child("parameters")),
      conditional(conditionReferenceOf(element)),
      blockInventoryClose(DataUtils::getBoolean(element.find("blockClose"))) {}

CardButtonData::CardButtonData(const Xml& element)
    : ButtonData(element),
      index(toInt(DataUtils::getNumber(element.child("index")))),
      y(DataUtils::getNumber(element.child("y"))),
      disabled(DataUtils::getBoolean(element.find("disabled"))),
      conditional(conditionReferenceOf(element)) {
    for (const Xml& action : element.child("actions").children("action")) actions.emplace_back(action);
}

CardRadioButtonData::CardRadioButtonData(const Xml& element)
    : ButtonData(element),
      color(DataUtils::getUint(element.child("color"))),
      alpha(DataUtils::getNumber(element.child("alpha"))),
      xPos(DataUtils::getNumber(element.child("x"))),
      yPos(DataUtils::getNumber(element.child("y"))) {
    const Xml given = element.child("val");
    // Text that reads as a number is kept as an integer, so "2" becomes 2 while "red" stays text.
    // Without the element, value keeps its default.
    if (const double number = DataUtils::getNumber(given); !std::isnan(number)) value = toInt(number);
    else if (given) value = given.text();
}

AssetData::AssetData(const Xml& element)
    : id(element.attribute("id")),
      assetPath(DataUtils::getString(element.child("assetPath"))),
      conditional(conditionReferenceOf(element)) {
    if (const Xml effect = element.child("effect")) effectData.parse(effect);
}

} // namespace game
