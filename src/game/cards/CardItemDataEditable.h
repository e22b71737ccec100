#pragma once
#include "game/cards/CardItemData.h"

namespace game {

// A card record that changes its XML together with its fields, as a card editor needs it. Positions are those of the
// record's lists; one that is out of range changes nothing.
class CardItemDataEditable : public CardItemData {
public:
    explicit CardItemDataEditable(const Xml& item);

    Xml xmlData;
    std::string classString; // The name of its content view's class.

    void updateAssetPath(std::string_view assetId, const std::string& path);
    void updateTextValue(size_t index, const std::string& text);
    void addTextField();
    // Sets the "label", the "index" or the type of the first "action" of a button.
    void updateButton(std::string_view field, size_t index, const std::string& newValue);
    void addButton();
    void updateRadioBtn(size_t index, Color color);
    void updateRadioBtnValue(size_t index, const Value& newValue);
    void addRadioButton();
    void updateLook(size_t index, const std::string& aspect, const std::string& newValue);
    void addLook();

private:
    Xml elementAt(std::string_view list, std::string_view name, size_t index) const;
    Xml appendTo(std::string_view list, std::string_view markup);
};

} // namespace game
