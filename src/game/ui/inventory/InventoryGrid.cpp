// The inventory's grid: how it scrolls, and how its cards are shown and enlarged.
#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "engine/components/Spatial.h"
#include "engine/components/Tween.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/managers/ScreenManager.h"
#include "engine/util/DataUtils.h"
#include "engine/util/GeomUtils.h"
#include "engine/util/PlatformUtils.h"
#include "engine/util/ScreenEffects.h"
#include "game/cards/CardGroup.h"
#include "game/components/motion/Draggable.h"
#include "game/components/ui/GridControlScrollable.h"
#include "game/components/ui/GridSlot.h"
#include "game/components/ui/Ratio.h"
#include "game/components/ui/ScrollBox.h"
#include "game/creators/ui/GridScrollableCreator.h"
#include "game/creators/ui/SliderCreator.h"
#include "game/data/ads/IAdManager.h"
#include "game/ui/inventory/Inventory.h"
#include "game/util/EntityUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/base/trace.h"

#include <algorithm>

namespace game {

namespace {

constexpr double LAYOUT_GUTTER = 10, CARD_DISPLAY_SCALE = 1.4;
constexpr Rectangle sliderTrack{-136, -5, 272, 10};

// A single row shows three cards; two rows show as many as fit.
Rectangle cardCell(const Rectangle& area, int rows) {
    const int columns = rows == 1 ? 3 : GeomUtils::ANY_NUMBER;
    return GeomUtils::getLayoutCellRect(area, CardGroup::CARD_BOUNDS, columns, rows, LAYOUT_GUTTER);
}

} // namespace

// --- Building

void Inventory::createGrid() {
    Container* holder = content->add(make<Container>());
    holder->setName("cards_container");
    for (const char* border : {"border_L", "border_R"}) content->add(art(border));

    tableau_ = GridScrollableCreator::create(
        portHole_, CardGroup::CARD_BOUNDS, this,
        {.columns = 3, .rows = 1, .slotBuffer = LAYOUT_GUTTER, .margin = art("border_L")->width(), .id = TABLEAU_ID});
    tableau_->add<ScrollBox>(content.get(), portHole_, 100, 50)->patience = 0.5;
    grid_ = tableau_->get<GridControlScrollable>();
    grid_->didScroll.add(this, &Inventory::closeSelectionCard);
    ratio_ = tableau_->get<Ratio>();
    content->input(InputKind::Down).add(this, &Inventory::swipe);

    const int poolSize = static_cast<int>(portHole_.width / (cardCell(portHole_, 2).width + LAYOUT_GUTTER)) * 2 + 6;
    for (int i = 0; i < poolSize; ++i) {
        const Weak<CardView> view = views_.emplace_back(cardGroup_->createCardView(this));
        const Ref<Entity> entity = view->createCardEntity(nullptr, holder);
        entity->add<Id>("inventory_card_" + std::to_string(i));
        InteractionCreator::addToEntity(entity, {InputKind::Click})->click.add(this, &Inventory::cardClicked, view);
        GridScrollableCreator::addSlotEntity(tableau_, entity, CardGroup::CARD_BOUNDS,
                                             {this, &Inventory::onCardActivated, view},
                                             {this, &Inventory::onCardDeactivated, view});
    }
}

void Inventory::setupSlider() {
    knob_ = SliderCreator::create(art("sliderContainer.slider"), this, sliderTrack, {.ratio = ratio_});
    knob_->get<Draggable>()->drop.add(this, &Inventory::saveScrollPosition);
    const Ref<Entity> bar = EntityUtils::createSpatialEntity(this, art("sliderContainer.bar"));
    InteractionCreator::addToEntity(bar, {InputKind::Click})->click.add(this, &Inventory::onBarClicked);
    ToolTipCreator::addUIRollover(bar);
}

// --- Layout and scrolling

void Inventory::arrangeCards(int rows) {
    grid_->createSlots(static_cast<int>(activePage_->cards.size()),
                       {.rows = rows, .columns = GeomUtils::ANY_NUMBER, .slotRect = cardCell(grid_->frameRect, rows)});
    ratio_->setDecimal(activePage_->savedGridPercent);
    allowScrolling();
}

void Inventory::switchLayout() {
    closeSelectionCard();
    darkening_->hide();
    track("InventoryReorganized");
    arrangeCards(grid_->rows() == 1 ? 2 : 1);
}

void Inventory::onBarClicked() {
    ratio_->setFrom(art("sliderContainer.bar")->pointer().x, sliderTrack.left(), sliderTrack.right());
}

// The cards follow a finger that sweeps over them, or scroll while it is held near an edge. A press that has moved them
// taps none. A mouse scrolls by resting there, and its click means the card that it sees.
Story Inventory::swipe() {
    constexpr double tolerance = 15; // A tap may waver.
    const Ref<Stage> stage = shellApi->screenManager()->stage();
    const Ref<ScrollBox> edge = tableau_->get<ScrollBox>();
    const Point start = content->pointer();
    const double from = ratio_->decimal();
    if (grid_->lock || !portHole_.contains(start)) co_return;
    edge->disable = !PlatformUtils::onTouchDevice();
    bool sweeps = false, edgeScrolls = false;
    while (stage->pressed()) {
        await(Done::nextFrame());
        const double way = start.x - content->pointer().x;
        edgeScrolls |= edge->velocity != 0;
        sweeps |= !edgeScrolls && std::abs(way) > tolerance;
        if (sweeps || (edgeScrolls && ratio_->decimal() != from)) stage->press().interrupt();
        if (!sweeps) continue;
        edge->disable = true;
        ratio_->setDecimal(from + way / grid_->totalLength);
    }
    if (!grid_->lock) allowScrolling(); // The click may have enlarged a card.
}

void Inventory::saveScrollPosition() {
    if (grid_->canScroll()) activePage_->savedGridPercent = ratio_->decimal();
}

void Inventory::lockSlide(bool lock) {
    grid_->lock = knob_->get<Draggable>()->disable = tableau_->get<ScrollBox>()->disable = lock;
    for (const char* name : {"border_L", "border_R", "sliderContainer"}) art(name)->setVisible(grid_->canScroll());
}

// A mouse that rests near an edge must not scroll an enlarged card away.
void Inventory::allowScrolling() {
    lockSlide(!isOpened() || !grid_->canScroll());
    if (hiddenView_) tableau_->get<ScrollBox>()->disable = true;
}

// --- The pool of card views

void Inventory::onCardActivated(Entity& entity, const Weak<CardView>& view) {
    const Ref<CardItem> card = activePage_->cards.at(entity.get<GridSlot>()->index);
    view->deactivate(); // On a new page it still shows a card of the old one.
    view->activate();
    view->addCardItem(card);
    view->showLoading(*loadingCard_);
    if (card->displayLoaded) showCard(*view);
    else if (!card->isLoading) cardGroup_->loadCardItem(card).then(this, &Inventory::cardItemLoaded, card);
}

void Inventory::onCardDeactivated(Entity&, const Weak<CardView>& view) {
    view->hide();
    view->deactivate();
    view->addCardItem(make<CardItem>());
}

// The grid may have scrolled meanwhile, so the card goes to whichever view holds it now.
void Inventory::cardItemLoaded(const Ref<CardItem>& card) {
    if (!card->cardData) return trace("Error :: Inventory : cardItemLoaded : loading failed.");
    if (const Ref<CardView> view = viewHolding(*card)) showCard(*view);
}

void Inventory::showCard(CardView& view) {
    view.loadCardContent(loadingWheel_);
    view.hide(false);
    if (view.cardItem()->bitmapWrapper) view.displayCardItem();
    if (view.cardItem()->bitmapScale == slotScale()) return;
    uncaptured_.push_back(view.cardItem());
    if (uncaptured_.size() == 1) captureCards();
}

// Rasterising is the costly part of a card, so a jump to a new page spreads it over a few frames. A card is captured at
// the size of its slot, which is sharpest and, in two rows, takes a quarter of the pixels.
Story Inventory::captureCards() {
    while (!uncaptured_.empty()) {
        await(Done::nextFrame());
        size_t budget = grid_->rows() == 1 ? 1 : std::clamp<size_t>(uncaptured_.size() / 2, 1, 3);
        for (; budget > 0 && !uncaptured_.empty(); uncaptured_.pop_front()) {
            const Ref<CardView> view = viewHolding(*uncaptured_.front());
            if (!view || view == hiddenView_.get()) continue;
            view->bitmapCardBack(CardGroup::CARD_BOUNDS, slotScale());
            view->displayCardItem();
            --budget;
        }
    }
}

double Inventory::slotScale() const { return grid_->slotRect.width / CardGroup::CARD_BOUNDS.width; }

Ref<CardView> Inventory::viewHolding(const CardItem& card) const {
    for (const Weak<CardView>& view : views_)
        if (view->cardItem().get() == &card) return view.get();
    return nullptr;
}

// --- The enlarged card

void Inventory::cardClicked(Entity& entity, const Weak<CardView>& view) {
    const Ref<CardItem> card = view->cardItem();
    if (std::exchange(buttonPressed_, false) || !isOpened() || !card->displayLoaded || hiddenView_) return;
    const Ref<IAdManager> ads = shellApi->getManager<IAdManager>();
    if (ads && DataUtils::validString(card->cardData->campaignId))
        ads->track(card->cardData->campaignId, "CardEnlarged", card->cardData->name);

    hiddenView_ = view;
    view->startCardContent();
    view->hide();
    darkening_->fadeToBlack(0.2);

    const Thing enlarged = selection_->cardEntity();
    enlarged.put(entity.get<Spatial>()->position());
    enlarged.setScale(entity.get<Spatial>()->scaleX);
    selection_->transferDisplay(*view);
    selection_->container()->copyTransform(*view->container());
    selection_->hide(false);

    lockSlide();
    const Point centre = shellApi->viewport() * 0.5;
    enlarged.move(0.3, {.x = centre.x, .y = centre.y, .scale = CARD_DISPLAY_SCALE, .ease = Ease::BackOut})
        .then(this, &Inventory::allowScrolling);
}

// A double tap enlarges a card and leaves it so.
void Inventory::onDarkeningClicked() {
    if (!shellApi->screenManager()->stage()->press().repeats()) closeSelectionCard();
}

void Inventory::closeSelectionCard() {
    const Ref<CardView> view = std::exchange(hiddenView_, nullptr).get();
    if (!view) return;
    tableau_->get<ScrollBox>()->disable = grid_->lock;
    selection_->hide();
    view->refreshDisplay();
    view->hide(false);
    view->stopCardContent();
    darkening_->fadeFromBlack(0.25);
}

void Inventory::onCardAction(const std::vector<CardAction>&, bool blockClose) {
    buttonPressed_ = !hiddenView_;
    if (blockClose) closeSelectionCard();
    else handleCloseClicked();
}

} // namespace game
