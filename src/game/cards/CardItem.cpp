/*
 * Keeps the value of a card and the holders of its display; a new value is stored before the
 * listeners hear of it.
 */
#include "game/cards/CardItem.h"

#include "engine/data/display/BitmapWrapper.h"
#include "game/cards/CardGroup.h"
#include "game/ui/elements/buttons.h"

namespace game {

// The card "ticket" of the set "custom" gets the path "items/limited/ticket".
CardItem::CardItem(const std::string& itemId, const std::string& setId)
    : itemId(itemId),
      pathPrefix("items/" + (setId == "custom" ? "limited" : setId) + "/" + itemId),
      bounds(CardGroup::CARD_BOUNDS) {}

CardItem::~CardItem() = default;

void CardItem::setValue(const Value& value) {
    if (value_.equals(value)) return;
    value_ = value;
    valueUpdate.dispatch(value_);
}

void CardItem::resetSpriteHolder() {
    // The sprite holder itself is kept, so a view that shows it already will show the new
    // contents.
    displayLoaded = false;
    if (spriteHolder) spriteHolder->removeAll();
    else spriteHolder = make<Container>();
    bitmapHolder = spriteHolder->add(make<Container>());
    bitmapWrapper = nullptr;
    buttons.clear();
    radioButtons.clear();
}

void CardItem::selectRadioButton(const MultiStateToggleButton* chosen) {
    for (const auto& button : radioButtons) button->setSelected(button.get() == chosen);
}

} // namespace game
