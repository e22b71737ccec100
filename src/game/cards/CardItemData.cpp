/*
 * Reads a card's XML into typed lists once, in the constructor, and afterwards answers lookups
 * from those lists. Each list keeps the order of the file, so a position in a list is also the
 * position of its element. Looks are found by id or position, and conditions by id; a button or
 * other record refers to a condition by its id and the truth value that it wants.
 */
#include "game/cards/CardItemData.h"

#include "engine/util/DataUtils.h"
#include "game/cards/CardContentView.h"
#include "platform/data/classes.h"

namespace game {

CardItemData::CardItemData(const Xml& item)
    : id(item.attribute("id")),
      name(DataUtils::getString(item.child("name"))),
      type(DataUtils::getString(item.child("type"))),
      subType(DataUtils::getString(item.child("subType"))),
      campaignId(DataUtils::getString(item.child("campaignID"))),
      dontBitmap(DataUtils::getBoolean(item.child("dontBitmap"))) {
    for (const Xml& asset : item.child("assets").children("asset")) assetsData.emplace_back(asset);
    for (const Xml& button : item.child("buttons").children("btn")) buttonData.emplace_back(button);
    parseRadioButtons(item.child("radiobuttons"));
    for (const Xml& text : item.child("textfields").children("text")) textData.emplace_back(text);
    parseContentClass(item.child("contentClass"));
    for (const Xml& element : item.child("specialAbilities").children("specialAbility")) {
        const auto ability = specialAbilityDatas.emplace_back(make<SpecialAbilityData>(element));
        // An ability on a card is not triggerable unless its element says so. This must be set
        // before the conversion below, which writes the ability's state to its XML.
        if (!element.child("triggerable")) ability->triggerable = false;
        ability->convertToXML(); // The profile must store it as it runs here.
    }
    // A look without an id is named after its position, so the third one in the file becomes "2".
    for (const Xml& element : item.child("looks").children("look"))
        if (LookData& look = looks.emplace_back(element); look.id.empty()) look.id = std::to_string(looks.size() - 1);
    for (const Xml& condition : item.child("conditionals").children("conditional"))
        conditionals.emplace_back(condition);

    // The element holds either a text or a reference to a condition; with a reference, `value`
    // stays empty.
    if (const Xml condition = item.child("value").child("conditional")) valueCondition = condition.attribute("id");
    else value = DataUtils::getString(item.child("value"));
}

void CardItemData::parseRadioButtons(const Xml& row) {
    for (const Xml& element : row.children("btn")) {
        CardRadioButtonData& button = radioButtonData.emplace_back(element);
        // A position given for the whole row overrides that of each button. Without a number
        // there, the button keeps its own.
        if (const double x = DataUtils::getNumber(row.child("x")); !std::isnan(x)) button.xPos = x;
        if (const double y = DataUtils::getNumber(row.child("y")); !std::isnan(y)) button.yPos = y;
    }
}

void CardItemData::parseContentClass(const Xml& element) {
    if (!element) return;
    // The content views must be registered before their classes can be found by name.
    registerCardContentViews();
    // The class name stands in a child element or is the text of the element itself.
    const Xml className = element.child("className");
    contentClass = classNamed((className ? className : element).text(), Kind::CardContent);
    cardClassParams = ParamList(element.child("parameters"));
    contentX = toInt(DataUtils::getNumber(element.child("x")));
    contentY = toInt(DataUtils::getNumber(element.child("y")));
}

Ref<SpecialAbilityData> CardItemData::getSpecialData(std::string_view abilityId) const {
    for (const Ref<SpecialAbilityData>& ability : specialAbilityDatas)
        if (!DataUtils::validString(abilityId) || ability->id == abilityId) return ability;
    return nullptr;
}

const LookData* CardItemData::getLook(const Value& key) const {
    if (looks.empty()) return nullptr;
    if (DataUtils::validString(key)) {
        // A text that matches no id gives null, unlike a number that is out of range. The pointer
        // leads into `looks`, so it must not be kept while looks are added.
        const auto found = std::ranges::find(looks, key.text(), &LookData::id);
        return found != looks.end() ? &*found : nullptr;
    }
    const double position = key.number();
    // With three looks, 1.7 gives the second one, while -1, 3 and NaN give the first.
    return &looks[position >= 0 && position < static_cast<double>(looks.size()) ? static_cast<size_t>(position) : 0];
}

const ConditionalData* CardItemData::findCondition(std::string_view conditionId) const {
    const auto found = std::ranges::find(conditionals, conditionId, &ConditionalData::id);
    return found != conditionals.end() ? &*found : nullptr;
}

Value CardItemData::getConditionalValue(std::string_view conditionId) const {
    const ConditionalData* condition = findCondition(conditionId);
    return condition ? condition->value : Value();
}

bool CardItemData::checkCondition(const std::optional<ConditionalData>& reference) const {
    if (!reference) return true;
    const ConditionalData* condition = findCondition(reference->id);
    // A reference to an unknown condition fails, even if it asks for false.
    return condition && condition->isTrue == reference->isTrue;
}

} // namespace game
