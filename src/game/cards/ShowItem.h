#pragma once
#include "engine/group/DisplayGroup.h"
#include "game/gameNamespace.h"

namespace game {

class CardGroup;
class CardItem;
class CardView;

// Plays the flights of cards over a scene. The ItemGroup starts one at a time.
class ShowItem : public DisplayGroup {
public:
    static constexpr char GROUP_ID[] = "showItemGroup";
    explicit ShowItem(Container* overlay);

    struct Flight {
        std::string itemId, setId;
        Callback<CardItem&> onLoaded = {}; // Called when the card comes into view.
        Ref<Container> container = {};     // Holds the card, if not this group's layer.
        Weak<Entity> receiver = {};        // The character that takes the card.
        // In a row of cards that are shown together: its place beside the centre, its size, how much later it comes,
        // and how much longer it stays.
        double offset = 0, scale = 1, delay = 0, longer = 0;
    };

    // The card spins in at the centre, holds, and shrinks into the HUD's corner. One with the text "instructions" waits
    // for a press.
    Story showCard(Flight);
    // The card grows out of the HUD's corner, and shrinks into the receiver.
    Story takeItem(Flight);
    // The card flashes in and out at the centre, behind a white card.
    Story refreshItem(Flight);

    // Dispatched at the end of each flight, also of one whose card is missing.
    Signal<> transitionComplete;

    void init(Container* = nullptr) override;
    void destroy() override;

private:
    Story isRead();
    Ref<CardView> createView(const Flight&);
    void finish(CardView&);
    Point hudCorner() const;

    Weak<CardGroup> cardGroup_;
};

} // namespace game
