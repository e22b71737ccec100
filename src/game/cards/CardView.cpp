/*
 * Puts a card's display and its animated content into one container on an entity, and swaps parts
 * of that for pictures. The entity and the containers come from createCardEntity(), which has to
 * run before the methods that show, capture or lend the display. The card is a component of the
 * entity, so a view can be given another card while its containers stay. Changes of the card's
 * value go on to the content view, and presses of its buttons go out through the view's own
 * signal.
 */
#include "game/cards/CardView.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/util/DisplayUtils.h"
#include "game/cards/CardGroup.h"
#include "game/util/EntityUtils.h"
#include "platform/data/classes.h"

namespace game {

CardView::CardView() { id = GROUP_ID; }
CardView::~CardView() = default;

Ref<Entity> CardView::createCardEntity(const Ref<CardItem>& card, Container* parent) {
    container_ = make<Container>();
    cardDisplay_ = container_->add(make<Container>());
    cardDisplay_->setName("card_display");
    // The content lies above the card's display, so it must let the pointer through to the buttons
    // below.
    cardContentDisplay_ = container_->add(make<Container>());
    cardContentDisplay_->setName("card_content_display");
    cardContentDisplay_->setPointerEnabled(false);
    entity_ = EntityUtils::createSpatialEntity(this, container_, parent);
    hide();
    // An empty card stands in when none is given, so cardItem() is not null once the entity
    // exists.
    addCardItem(card ? card : make<CardItem>());
    return entity_;
}

void CardView::addCardItem(const Ref<CardItem>& card) {
    // A card may move on to another view, so the old one must stop reporting to this view. Adding
    // the same card again leaves it with one listener for each signal.
    if (const Ref<CardItem> old = cardItem()) {
        old->valueUpdate.remove(this, &CardView::valueChanged);
        old->buttonPress.remove(this, &CardView::buttonPressed);
    }
    entity_->add(card);
    card->valueUpdate.add(this, &CardView::valueChanged);
    card->buttonPress.add(this, &CardView::buttonPressed);
}

void CardView::applyCardData(const Ref<CardItemData>& data) {
    if (!entity_) createCardEntity();
    cardItem()->cardData = data;
}

void CardView::destroy() {
    buttonPress.removeAll();
    // Without the entity, cardItem() gives null and valueChanged() does nothing while the group is
    // torn down.
    entity_ = nullptr;
    Group::destroy();
}

// --- Showing

void CardView::displayCardItem() {
    if (loading_) loading_->setVisible(false);
    cardDisplay_->removeAll();
    if (const Ref<Container> card = cardItem()->spriteHolder) cardDisplay_->add(card);
}

void CardView::showLoading(const BitmapWrapper& picture, bool show) {
    // The copy is made on the first call and kept; a different picture in a later call does not
    // replace it.
    if (!loading_) loading_ = picture.duplicate()->sprite;
    loading_->setVisible(show);
    if (show) container_->add(loading_);
}

void CardView::hide(bool hidden) { EntityUtils::visible(entity_, !hidden, true); }

void CardView::activate() {
    unpause();
    entity_->get<Display>()->visible = true;
    // Content that is still there stays paused and hidden until loadCardContent() shows it again.
    if (content_) content_->pause();
    cardContentDisplay_->setVisible(false);
}

void CardView::deactivate() {
    cardDisplay_->removeAll();
    removeContent();
    pause();
}

// --- Animated content

Done CardView::loadCardContent(const BitmapWrapper* loadingWheel) {
    const Ref<CardItem> card = cardItem();
    const Class* wanted = card && card->cardData ? card->cardData->contentClass : nullptr;
    // The old content view is kept if it can refresh and is exactly of the wanted class. It then
    // gets refresh() instead of create(). For a card without content the wanted class is null,
    // which matches no view, so the old one is removed.
    const bool reused = content_ && content_->canRefresh && &content_->exactClass() == wanted;
    if (!reused) removeContent();
    if (!wanted) return Done::already();

    cardContentDisplay_->setVisible(true);
    if (reused) content_->unpause();
    else {
        const Ref<CardContentView> content = dynamic_cast<CardContentView*>(create(*wanted).get());
        content->container = cardContentDisplay_;
        if (loadingWheel) content->loadingWheel = loadingWheel->duplicate()->sprite;
        // `content_` is a weak reference; as a child group of this view, the content view lives on
        // after this block.
        content_ = addChildGroup(content);
    }
    content_->groupContainer->setPosition({double(card->cardData->contentX), double(card->cardData->contentY)});
    return reused ? content_->refresh(*card) : content_->create(*card);
}

void CardView::removeContent() {
    if (content_) removeGroup(content_.get());
    content_ = nullptr;
}

void CardView::startCardContent() {
    if (content_) content_->start();
}

void CardView::stopCardContent() {
    if (content_) content_->stop();
}

void CardView::valueChanged() {
    if (entity_ && content_) content_->update(*cardItem());
}

// --- Pictures

void CardView::bitmapCardAll(double scale) {
    displayCardItem();
    // The container is made visible for the capture and the picture gets the earlier state, so a
    // hidden card can be captured and stays hidden.
    const bool visible = container_->visible();
    container_->setVisible(true);
    if (content_) content_->bitmapSourceVisible(true);
    // With a scale of 2 and a viewport scale of 1.5, the picture is captured at 3.
    const Conversion how{.scale = scale * shellApi->viewportScale, .bounds = CardGroup::CARD_BOUNDS};
    container_ = DisplayUtils::convertToBitmapSprite(container_, how)->sprite;
    if (content_) content_->bitmapSourceVisible(false);
    container_->setVisible(visible);
    // From here on `container_` is the picture's sprite, and the entity's Display has to refer to
    // it as well.
    entity_->get<Display>()->refresh(container_, container_->parent());
}

void CardView::bitmapCardBack(const Rectangle& bounds, double scale) {
    CardItem& card = *cardItem();
    if (std::isnan(scale)) scale = container_->scaleX();
    // A picture at another scale is undone first: its source becomes the art again, at the bottom
    // so that the buttons stay above it. For example, a card captured at 1 and asked for at 0.5 is
    // captured anew from the art, not from the old picture.
    if (card.bitmapWrapper && card.bitmapScale != scale) {
        card.bitmapHolder = static_cast<Container*>(card.bitmapWrapper->source.get());
        card.spriteHolder->addAt(card.bitmapHolder, 0);
        card.bitmapWrapper->sprite->removeFromParent();
    }
    // An empty holder means that the art is captured already at this scale, because the capture
    // below takes the holder away.
    if (!card.bitmapHolder) return;
    card.bitmapScale = scale;
    const Conversion how{.scale = scale * shellApi->viewportScale, .bounds = bounds};
    card.bitmapWrapper = DisplayUtils::convertToBitmapSprite(std::exchange(card.bitmapHolder, nullptr), how);
    card.bitmapWrapper->sprite->setPointerEnabled(true); // A tap on it is a tap on the card.
}

// The picture was made for a small card, so the enlarged one shows the vector art in its place.
void CardView::transferDisplay(CardView& lender) {
    container_->removeAll();
    const CardItem& card = *lender.cardItem();
    if (card.bitmapWrapper) {
        // The picture sits in the sprite holder that is added next, so it is hidden to leave the
        // art below it in view. The order from the bottom is art, sprite holder, content.
        card.bitmapWrapper->sprite->setVisible(false);
        container_->add(card.bitmapWrapper->source);
    }
    if (card.spriteHolder) container_->add(card.spriteHolder);
    if (lender.content_) container_->add(lender.cardContentDisplay_);
}

void CardView::refreshDisplay() {
    // The reverse of transferDisplay(): the picture shows again, and the sprite holder and the
    // content return to this view's containers.
    if (const Ref<BitmapWrapper> picture = cardItem()->bitmapWrapper) picture->sprite->setVisible(true);
    displayCardItem();
    container_->add(cardContentDisplay_);
}

} // namespace game
