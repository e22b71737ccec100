#pragma once
#include "engine/group/Group.h"
#include "game/cards/CardContentView.h"
#include "game/cards/CardItem.h"

namespace game {

// Shows one card: it owns the card's entity, runs its content view, and turns it into pictures that are cheap to move.
class CardView : public Group {
public:
    static constexpr char GROUP_ID[] = "cardViewGroup";
    CardView();
    ~CardView() override;

    // Makes the entity, hidden at first, for that card or for an empty one.
    Ref<Entity> createCardEntity(const Ref<CardItem>& card = nullptr, Container* parent = nullptr);
    // Puts another card on the entity.
    void addCardItem(const Ref<CardItem>& card);
    void applyCardData(const Ref<CardItemData>&);

    const Ref<Entity>& cardEntity() const { return entity_; }
    Ref<CardItem> cardItem() const { return entity_ ? entity_->get<CardItem>() : nullptr; }
    const Ref<Container>& container() const { return container_; }
    Ref<CardContentView> cardContent() const { return content_.get(); }

    // Dispatched after the actions of one of the card's buttons have run.
    Signal<CardView&> buttonPress;

    // --- Showing.
    void displayCardItem();
    // Covers the card with a copy of that picture, which shares its pixels.
    void showLoading(const BitmapWrapper& picture, bool show = true);
    void hide(bool hidden = true);
    // For a pooled view that is put to use, and one that is given back.
    void activate();
    void deactivate();

    // --- Animated content. Completes when that is on screen, or at once for a card without any.
    Done loadCardContent(const BitmapWrapper* loadingWheel = nullptr);
    void startCardContent();
    void stopCardContent();

    // --- Pictures. `scale` is the size at which they will be shown; the screen's own scale is added.
    // Replaces the whole card, with its buttons and content, by a picture.
    void bitmapCardAll(double scale = 1);
    // Replaces the art and the texts by a picture, unless the card has one at that scale. The buttons stay live.
    void bitmapCardBack(const Rectangle& bounds, double scale = notGiven);

    // Borrows the display of another view's card, to show it enlarged. That view takes it back with refreshDisplay().
    void transferDisplay(CardView& lender);
    void refreshDisplay();

    void destroy() override;

private:
    void removeContent();
    void valueChanged();
    void buttonPressed() { buttonPress.dispatch(*this); }

    Ref<Entity> entity_;
    Ref<Container> container_, cardDisplay_, cardContentDisplay_;
    Ref<DisplayObject> loading_;
    Weak<CardContentView> content_;
};

} // namespace game
