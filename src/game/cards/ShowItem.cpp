/*
 * Flies a card over the scene: each flight builds a view with createView, waits until cardGroup_
 * has completed it, lets unveil bring it in at size zero, and then awaits one movement after
 * another. finish closes each of the three flights, whether or not the card could be shown. The
 * flights share the overlay, cardGroup_ and transitionComplete, so init has to run before the
 * first of them.
 */
#include "game/cards/ShowItem.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "engine/managers/ScreenManager.h"
#include "game/cards/CardGroup.h"
#include "game/scene/Thing.h"
#include "game/util/AudioUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/IHud.h"
#include "game/util/SceneUtil.h"
#include "platform/display/Stage.h"

#include <algorithm>

namespace game {

namespace {

constexpr double SHOW_ITEM_DELAY = 1, EDIT_ITEM_DELAY = 0.8, TAKE_ITEM_DELAY = 0.25;
constexpr char cardSound[] = "effects/card_get.mp3";

bool hasInstructions(const CardItemData& card) {
    return std::ranges::find(card.textData, "instructions", &TextData::id) != card.textData.end();
}

// Captures the card and shows it at no size. Returns a null thing for a card whose file is missing.
Thing unveil(CardView& view, ShowItem::Flight& flight, bool live) {
    CardItem& card = *view.cardItem();
    if (!card.cardData) return {};
    if (live) view.displayCardItem();
    else view.bitmapCardAll();
    view.container()->setPointerEnabled(false);
    view.container()->setPointerChildren(false);
    // Both scales are zero before hide(false), so the card does not flash up at full size ahead of
    // its first movement.
    view.container()->setScale(0);
    Spatial& spatial = *view.cardEntity()->get<Spatial>();
    spatial.scaleX = spatial.scaleY = 0;
    view.hide(false);
    if (flight.onLoaded) runTurn([&] { flight.onLoaded(card); });
    return view.cardEntity();
}

} // namespace

ShowItem::ShowItem(Container* overlay) : DisplayGroup(overlay) { id = GROUP_ID; }

void ShowItem::init(Container* place) {
    DisplayGroup::init(place);
    // The card group exists before groupReady announces this group, because each flight uses it at
    // once.
    cardGroup_ = addChildGroup(CardGroup::createFor(*shellApi));
    groupReady();
}

void ShowItem::destroy() {
    transitionComplete.removeAll();
    DisplayGroup::destroy();
}

Story ShowItem::showCard(Flight flight) {
    const Ref<CardView> view = createView(flight);
    await(cardGroup_->complete(view));
    const Ref<CardItemData> data = view->cardItem()->cardData;
    if (const Thing card = unveil(*view, flight, data && data->dontBitmap)) {
        card->get<Spatial>()->rotation = -1080;
        AudioUtils::play(this, cardSound);
        await(card.move(0.82, {.rotation = 0, .scaleX = flight.scale, .scaleY = flight.scale, .delay = flight.delay}));
        // data is not null here, since unveil gives a thing only for a card with cardData.
        if (hasInstructions(*data)) await(isRead());
        // With longer at 0 the card holds for 1 second, with 0.5 for 1.5 seconds, before the small
        // dip that leads into the shrinking.
        const double stay = SHOW_ITEM_DELAY + flight.longer;
        await(card.move(0.25, {.x = card.x() - 2, .y = card.y() + 5, .ease = Ease::SineIn, .delay = stay}));
        // Asked for only now, since the HUD may have opened or closed while the card was held.
        const Point corner = hudCorner();
        await(card.move(0.375, {.x = corner.x, .y = corner.y, .scaleX = 0, .scaleY = 0, .ease = Ease::QuadIn}));
        if (IHud* hud = IHud::find(*this)) hud->whiten(1);
        await(card.move(0.33, {.alpha = 0}));
    }
    finish(*view);
}

// Whoever has read the card presses anywhere.
Story ShowItem::isRead() {
    // The wait ends after 20 seconds even without a press, so an absent player does not hold up
    // the flight for good.
    constexpr double patience = 20;
    const Done enough;
    SceneUtil::delay(this, patience, enough.finisher());
    const Press& press = shellApi->screenManager()->stage()->press();
    // Comparing the numbers leaves out a press made before the wait began.
    const int before = press.number();
    while (!enough.isOver() && press.number() == before) await(Done::nextFrame());
}

Story ShowItem::takeItem(Flight flight) {
    const Ref<CardView> view = createView(flight);
    await(cardGroup_->complete(view));
    if (const Thing card = unveil(*view, flight, false)) {
        const Point centre = shellApi->viewport() * 0.5;
        // This replaces the position from createView, so the flight's offset plays no part here.
        card.put(hudCorner());
        await(card.move(0.8, {.x = centre.x, .y = centre.y, .scaleX = 1, .scaleY = 1, .ease = Ease::SineOut}));
        Point goal{10, 10};
        // The receiver's origin goes through stage coordinates into those of the card's parent,
        // since the two may sit in different containers. Without a receiver or its Display the
        // card ends at (10, 10).
        if (const Ref<Display> display = flight.receiver ? flight.receiver->get<Display>() : nullptr)
            goal = view->container()->parent()->fromStage(display->displayObject->toStage({}));
        await(card.move(
            0.45,
            {.x = goal.x, .y = goal.y, .scaleX = 0, .scaleY = 0, .ease = Ease::SineIn, .delay = TAKE_ITEM_DELAY}));
    }
    finish(*view);
}

Story ShowItem::refreshItem(Flight flight) {
    const Ref<CardView> view = createView(flight);
    await(cardGroup_->complete(view));
    if (const Thing card = unveil(*view, flight, false)) {
        const auto [x, y, width, height] = CardGroup::CARD_BOUNDS;
        const auto art = make<Container>();
        art->drawing().beginFill(0xFFFFFF).rectangle(x, y, width, height).endFill();
        art->setPosition(shellApi->viewport() * 0.5);
        art->setScale(0);
        const Thing white = EntityUtils::createSpatialEntity(view, art, view->container()->parent());
        card->get<Display>()->alpha = white->get<Display>()->alpha = 0;
        AudioUtils::play(this, cardSound);

        // The first pass grows both cards, the second shrinks them. After a delay of 0.8 seconds
        // the white card fades in for 0.25 seconds and out for 0.25, while the real one fades over
        // the whole 0.5, so a pass lasts 1.3 seconds. Awaiting faded keeps the second pass from
        // starting over the first.
        for (const double shown : {1.0, 0.0}) {
            const Move grow{.scaleX = shown, .scaleY = shown, .delay = EDIT_ITEM_DELAY};
            white.move(0.5, grow);
            card.move(0.5, grow);
            const Done faded = card.move(0.5, {.alpha = shown, .delay = EDIT_ITEM_DELAY});
            await(white.move(0.25, {.alpha = 1, .delay = EDIT_ITEM_DELAY}));
            white.move(0.25, {.alpha = 0});
            await(faded);
        }
    }
    finish(*view);
}

// The card stays above whatever has been put on the overlay since the scene began.
Ref<CardView> ShowItem::createView(const Flight& flight) {
    container->add(groupContainer);
    const Ref<Container> layer = flight.container ? flight.container : groupContainer;
    const Ref<CardView> view = cardGroup_->createCardViewByItem(this, layer, flight.itemId, flight.setId);
    view->cardItem()->disableButtons = true;
    view->cardEntity()->get<Spatial>()->setPosition(shellApi->viewport() * 0.5 + Point{flight.offset, 0});
    return view;
}

void ShowItem::finish(CardView& view) {
    // The view is removed before the listeners are told, so one that starts the next flight does
    // not meet the old card.
    removeGroup(&view);
    transitionComplete.dispatchInTurns();
}

Point ShowItem::hudCorner() const {
    const IHud* hud = IHud::find(*this);
    // In a viewport 960 wide, x is 835 with the HUD open and 915 with it closed or absent.
    return {shellApi->viewportWidth - (hud && hud->isOpen() ? 125 : 45), 40};
}

} // namespace game
