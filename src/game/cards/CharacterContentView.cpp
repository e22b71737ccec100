/*
 * Builds a character in the card's look, hides it until it has loaded and settled, and then
 * reports that it is on screen. create() returns its Done at once; the same Done travels through
 * dummyLoaded() to showDummy(), which finishes it. The dummy is frozen when it has loaded and
 * moves after start(). Later changes of the card's value reach update(), which dresses the same
 * dummy anew.
 */
#include "game/cards/CharacterContentView.h"

#include "engine/components/Motion.h"
#include "engine/util/DataUtils.h"
#include "game/cards/CardItem.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/skin/Eyes.h"
#include "game/components/skin/Skin.h"
#include "game/data/TimedEvent.h"
#include "game/group/CharacterGroup.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SceneUtil.h"
#include "game/util/SkinUtils.h"
#include "platform/data/classes.h"

namespace game {

void registerCardContentViews() {
    // Each card with content calls this, so a class that is registered already is left alone.
    if (!classOf<CharacterContentView>.data)
        ClassOf<CharacterContentView>().named("game.ui.card.CharacterContentView").kind(Kind::CardContent);
}

Done CharacterContentView::create(CardItem& card) {
    constexpr double wheelSpeed = 200;
    groupContainer->setPointerEnabled(false); // The dummy may overlap the card's buttons.
    groupContainer->setPointerChildren(false);
    if (loadingWheel) {
        wheel_ = EntityUtils::createMovingEntity(this, loadingWheel, groupContainer);
        wheel_->get<Motion>()->rotationVelocity = wheelSpeed;
    }
    dummyLayer_ = groupContainer->add(make<Container>());
    dummyLayer_->setVisible(false);

    const auto characters = make<CharacterGroup>();
    characters->setupGroup(*this, dummyLayer_);
    const Done shown;
    // The look is worked out before `dummy_` is set. A value that getLook() gives the card is
    // therefore not applied a second time by update().
    dummy_ = characters->createDummy("cardDummy", getLook(card), {.type = CharacterType::PORTRAIT},
                                     {this, &CharacterContentView::dummyLoaded, shown});
    return shown;
}

// The joints need a few updates to settle before the dummy can be shown or captured.
void CharacterContentView::dummyLoaded(Entity& dummy, const Done& shown) {
    constexpr double scale = 0.4, offsetY = 20, settlingUpdates = 6;
    CharUtils::setScale(&dummy, scale);
    CharUtils::setDirection(&dummy, true);
    dummy.get<RigCharacter>()->costumizable = false;
    dummy.get<Spatial>()->y = offsetY;
    stop();
    const auto settled =
        make<TimedEvent>(settlingUpdates, 1, Callback<>(this, &CharacterContentView::showDummy, shown));
    // The six then counts updates instead of seconds, so a slow frame rate does not cut the
    // settling short.
    settled->countByUpdate = true;
    SceneUtil::addTimedEvent(this, settled);
}

void CharacterContentView::showDummy(const Done& shown) {
    // There is no wheel if the view was given none.
    if (wheel_) removeEntity(wheel_.get());
    dummyLayer_->setVisible(true);
    shown.finish();
}

void CharacterContentView::start() {
    if (dummy_) CharUtils::freeze(dummy_.get(), false);
}

void CharacterContentView::stop() {
    if (dummy_) CharUtils::freeze(dummy_.get());
}

void CharacterContentView::update(CardItem& card) {
    // A value that names no look leaves the dummy as it is dressed now.
    if (const LookData* look = card.cardData->getLook(card.value()); look && dummy_)
        SkinUtils::applyLook(dummy_.get(), *look);
}

void CharacterContentView::bitmapSourceVisible(bool visible) {
    if (const Ref<Skin> skin = dummy_ ? dummy_->get<Skin>() : nullptr) skin->bitmapSourceVisible(visible);
}

LookData CharacterContentView::getLook(CardItem& card) const {
    const LookData player = SkinUtils::getPlayerLook(*shellApi).value_or(LookData());
    // The value must be set before the look is chosen, because the value is the key to it.
    if (DataUtils::getBoolean(card.cardData->cardClassParams.byId("gender")))
        card.setValue(player.getValue(SkinUtils::GENDER));
    const LookData* costume = card.cardData->getLook(card.value());
    // Without a look for the value, the dummy is dressed as the player, and the eye state below is
    // not applied.
    if (!costume) return player;
    // The look belongs to the card's data, so a copy is changed here.
    LookData look = costume->duplicate();
    look.applyBaseLook(player);
    // Set last, so that neither the costume nor the player's look decides the eyes.
    look.setValue(SkinUtils::EYE_STATE, EyeState::CASUAL_STILL);
    return look;
}

} // namespace game
