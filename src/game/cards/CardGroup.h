#pragma once
// Turns a card's id into a card on screen, and runs the actions of its buttons.
//
//     const Ref<CardView> view = cards->createCardViewByItem(this, layer, "ticket", "family");
//     await(cards->complete(view));
//     view->displayCardItem();

#include "engine/group/Group.h"
#include "game/cards/CardItem.h"
#include "game/cards/CardView.h"

namespace platform {
class Clip;
}

namespace game {

class CardGroup : public Group {
public:
    static constexpr char GROUP_ID[] = "cardGroup";
    // The standard card, and the part of it that its content may use, around the card's centre.
    static constexpr Rectangle CARD_BOUNDS{-140, -200, 280, 400}, CARD_CONTENT_BOUNDS{-120, -180, 240, 360};

    CardGroup() { id = GROUP_ID; }
    // Returns a new group of the class that the item manager names.
    static Ref<CardGroup> createFor(const ShellApi&);

    Ref<CardView> createCardView(Group* parent) const { return parent->addChildGroup(make<CardView>()); }
    // Makes a hidden view, as a child of `parent`, for a card that is not loaded yet.
    Ref<CardView> createCardViewByItem(Group* parent, Container*, const std::string& itemId,
                                       const std::string& setId) const;
    // Loads the view's card and its animated content.
    Story complete(Ref<CardView>);

    // Loads the card's file and, with `loadBase`, builds its display. It always completes: without the file the card
    // has no data, and missing art is left out. For a card that is loading already it does nothing.
    Story loadCardItem(Ref<CardItem>, bool loadBase = true);

    // Gives the card a new value, evaluates its conditions again, and shows the buttons whose conditions hold now.
    void updateValue(CardItem&, const Value&);

    // Dispatched after a button's actions have run. The flag asks the inventory to stay open.
    Signal<const std::vector<CardAction>&, bool> cardActivated;

    void destroy() override;

protected:
    virtual void handleAction(CardItem&, const CardAction&);

private:
    void addRadioButtons(CardItem&);
    void addButtons(CardItem&);
    Ref<Clip> buttonArt(const std::string& path) const;
    void onRadioButtonClicked(const Weak<CardItem>&, size_t index);
    void onCardButtonClicked(const Weak<CardItem>&, size_t index);
};

} // namespace game
