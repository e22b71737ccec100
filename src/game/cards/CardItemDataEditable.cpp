/*
 * Edits a card's XML and its parsed record side by side, so that the two keep saying the same. An
 * update finds the element by its position in its list, changes or creates the child that holds
 * the setting, and then changes the record at the same position. An addition appends an element
 * and a record together. This relies on the lists having one record for each element, in the order
 * of the file.
 */
#include "game/cards/CardItemDataEditable.h"

#include "engine/util/DataUtils.h"

#include <fmt/format.h>

namespace game {

// Returns the named child, and appends an empty one if the parent has none, so a setting that the
// file left out can still be edited.
static Xml childOrNew(Xml parent, std::string_view name) {
    const Xml child = parent.child(name);
    return child ? child : parent.append(name);
}

CardItemDataEditable::CardItemDataEditable(const Xml& item) : CardItemData(item), xmlData(item) {
    const Xml content = item.child("contentClass"), className = content.child("className");
    classString = (className ? className : content).text();
    // The base constructor has turned off `triggerable` where the file does not mention it.
    // Building the abilities again from their elements undoes that.
    for (size_t i = 0; i < specialAbilityDatas.size(); ++i) // They keep the default of the ability format.
        specialAbilityDatas[i] = make<SpecialAbilityData>(elementAt("specialAbilities", "specialAbility", i));
}

Xml CardItemDataEditable::elementAt(std::string_view list, std::string_view name, size_t index) const {
    for (const Xml& element : xmlData.child(list).children(name))
        if (index-- == 0) return element;
    return {};
}

Xml CardItemDataEditable::appendTo(std::string_view list, std::string_view markup) {
    return childOrNew(xmlData, list).append(Xml::read(markup));
}

void CardItemDataEditable::updateAssetPath(std::string_view assetId, const std::string& path) {
    for (size_t i = 0; i < assetsData.size(); ++i) {
        // Assets that share the id all get the new path, as the loop goes on after a match.
        if (assetsData[i].id != assetId) continue;
        childOrNew(elementAt("assets", "asset", i), "assetPath").setText(path);
        assetsData[i].assetPath = path;
    }
}

void CardItemDataEditable::updateTextValue(size_t index, const std::string& text) {
    if (index >= textData.size()) return;
    childOrNew(elementAt("textfields", "text", index), "value").setText(text);
    textData[index].value = text;
}

void CardItemDataEditable::addTextField() {
    textData.emplace_back(appendTo("textfields", "<text><value>NewText</value></text>"));
}

void CardItemDataEditable::updateButton(std::string_view field, size_t index, const std::string& newValue) {
    const Xml element = elementAt("buttons", "btn", index);
    if (!element) return;
    if (field == "label" || field == "index") childOrNew(element, field).setText(newValue);
    else if (Xml action = element.child("actions").child("action"); action && field == "action")
        action.setAttribute("type", newValue);
    // The whole record is read again from its element, so whichever field was changed, the record
    // follows the XML. An unknown field leaves the XML as it was.
    buttonData[index] = CardButtonData(element);
}

void CardItemDataEditable::addButton() {
    buttonData.emplace_back(appendTo(
        "buttons",
        R"(<btn><label>NEW BUTTON</label><actions><action type="costumize"/></actions><index>1</index></btn>)"));
}

void CardItemDataEditable::updateRadioBtn(size_t index, Color color) {
    if (index >= radioButtonData.size()) return;
    // Six digits with leading zeros, as in the files: the colour 0x6699 is written as "0x006699".
    childOrNew(elementAt("radiobuttons", "btn", index), "color").setText(fmt::format("0x{:06X}", color));
    radioButtonData[index].color = color;
}

void CardItemDataEditable::updateRadioBtnValue(size_t index, const Value& newValue) {
    if (index >= radioButtonData.size()) return;
    childOrNew(elementAt("radiobuttons", "btn", index), "val").setText(newValue.text());
    radioButtonData[index].value = newValue;
}

void CardItemDataEditable::addRadioButton() {
    radioButtonData.emplace_back(appendTo("radiobuttons", "<btn><color>0x006699</color><val>0</val></btn>"));
}

void CardItemDataEditable::updateLook(size_t index, const std::string& aspect, const std::string& newValue) {
    if (index >= looks.size()) return;
    childOrNew(elementAt("looks", "look", index), aspect).setText(newValue);
    looks[index].setValue(aspect, newValue);
}

void CardItemDataEditable::addLook() {
    appendTo("looks", "<look/>");
    looks.emplace_back();
    // The new element has no id, so the record gets its position as id, just as the parser would
    // name it when the XML is read again.
    looks.back().id = std::to_string(looks.size() - 1);
}

} // namespace game
