#pragma once
#include "game/cards/CardContentView.h"

namespace game {

class LookData;

// Shows a small dummy of the player that wears the card's look. With the parameter "gender", the card's value becomes
// the player's gender, which chooses the look.
class CharacterContentView : public CardContentView {
public:
    using CardContentView::CardContentView;

    Done create(CardItem&) override;
    void start() override;
    void stop() override;
    void update(CardItem&) override;
    void bitmapSourceVisible(bool) override;

protected:
    virtual LookData getLook(CardItem&) const;

private:
    void dummyLoaded(Entity& dummy, const Done& shown);
    void showDummy(const Done& shown);

    Weak<Entity> dummy_, wheel_;
    Ref<Container> dummyLayer_;
};

} // namespace game
