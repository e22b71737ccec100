#pragma once
#include "game/cards/CardItemData.h"
#include "platform/base/Signal.h"
#include "platform/display/Container.h"
#include "vessa/Component.h"

namespace engine {
class BitmapWrapper;
}

namespace game {

class MultiStateToggleButton;

// One card: its data, its value, and the display that the CardGroup builds for it. It may move from view to view.
class CardItem : public Component {
public:
    explicit CardItem(const std::string& itemId = "", const std::string& setId = "");
    ~CardItem() override;

    std::string itemId;
    std::string pathPrefix;     // "items/<set>/<id>", below both the data and the assets.
    Ref<CardItemData> cardData; // Null until the file has loaded, and for good if it is missing.
    int listIndex = 0;          // Its place on a page of the inventory.

    // Radio buttons change the value; conditions, actions and content views read it. "0" and 0 count as equal.
    const Value& value() const { return value_; }
    void setValue(const Value&);
    Signal<const Value&> valueUpdate;

    bool isLoading = false, displayLoaded = false;
    bool disableButtons = false; // Its buttons are built as plain pictures.
    Signal<> buttonPress;        // Dispatched after the actions of a button have run.

    // --- The display, whose origin is the card's centre.
    Rectangle bounds;
    Ref<Container> spriteHolder;             // The whole card.
    Ref<Container> bitmapHolder;             // Its art and texts, until they are captured.
    Ref<BitmapWrapper> bitmapWrapper;        // The picture of them, afterwards.
    double bitmapScale = 0;                  // The scale at which that was captured.
    std::vector<Ref<DisplayObject>> buttons; // One for each of the data's buttons; null if it was not built.
    std::vector<Ref<MultiStateToggleButton>> radioButtons;

    // Starts the display anew, with empty holders.
    void resetSpriteHolder();
    // Shows that radio button as the selected one.
    void selectRadioButton(const MultiStateToggleButton* chosen);

private:
    Value value_;
};

} // namespace game
