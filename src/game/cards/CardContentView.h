#pragma once
// The base of a card's animated or personal content. The card's file names the class, and its CardView creates it:
//
//     <contentClass>
//       <className>game.scenes.ice.shared.Checklist</className>
//       <parameters><param id="asset">items/ice/checklist.swf</param></parameters>
//     </contentClass>
//
//     void Checklist::build(CardItem&) { clip("checks.rope").show(has("rope")); }
//
// Buttons in the content work while the card is enlarged.

#include "game/scene/ScriptedGroup.h"
#include "platform/data/Kind.h"

namespace game {

class CardItem;

class CardContentView : public ScriptedGroup {
public:
    static constexpr Kind classKind = Kind::CardContent;
    using ScriptedGroup::ScriptedGroup;

    // Builds the content in the group's container, and completes when it is on screen. By default it shows the art that
    // the card's parameter "asset" names, and then calls build().
    virtual Done create(CardItem&);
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

protected:
    // Sets `art` up for the card. It is not called if the art is missing.
    virtual void build(CardItem&) {}
    Ref<Container> artHolding(std::string_view name) const override;

    Ref<Container> art;

private:
    Story showArt(Ref<CardItem>);
};

// Registers the content views that belong to no island.
void registerCardContentViews();

} // namespace game
