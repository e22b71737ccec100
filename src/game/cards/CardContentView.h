#pragma once
#include "engine/group/DisplayGroup.h"
#include "game/gameNamespace.h"
#include "platform/data/Kind.h"

namespace game {

class CardItem;

// The base of a card's animated content. The card's file names the class, and its CardView creates it.
class CardContentView : public DisplayGroup {
public:
    static constexpr Kind classKind = Kind::CardContent;
    using DisplayGroup::DisplayGroup;

    // Builds the content in the group's container. Completes when it is on screen.
    virtual Done create(CardItem&) { return Done::already(); }
    // Shows another card of the same content class. It is used instead of a new view if `canRefresh` is set.
    virtual Done refresh(CardItem& card) { return create(card); }
    bool canRefresh = false;

    // The content moves between these two calls, while its card is enlarged.
    virtual void start() {}
    virtual void stop() {}
    // Called when the card's value has changed.
    virtual void update(CardItem&) {}
    // Called with true before the card is captured and with false afterwards, so that cached pictures can make way for
    // their vector sources.
    virtual void bitmapSourceVisible(bool) {}

    Ref<DisplayObject> loadingWheel; // A picture that the view may turn while it loads, or null.
};

// Registers the content views that belong to no island.
void registerCardContentViews();

} // namespace game
