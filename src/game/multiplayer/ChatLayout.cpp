// The size and the position of the chat view's two balloons.
#include "engine/ShellApi.h"
#include "engine/components/Spatial.h"
#include "engine/components/Tween.h"
#include "engine/util/PerformanceUtils.h"
#include "engine/util/TweenUtils.h"
#include "game/multiplayer/Chat.h"
#include "game/multiplayer/chatComponents.h"
#include "game/util/EntityUtils.h"
#include "platform/base/trace.h"
#include "platform/display/TextField.h"

#include <algorithm>

namespace game {

namespace {

// The room that stays free above the balloons, into which a portrait reaches, and below them.
constexpr double balloonMarginTop = 28, balloonMarginBottom = 8;

bool balloonsMove() { return PerformanceUtils::qualityLevel > PerformanceUtils::QUALITY_LOW; }

void putBalloon(const Ref<Entity>& balloon, Point position, double scale) {
    Spatial& spatial = *balloon->get<Spatial>();
    spatial.setPosition(position);
    spatial.scaleX = spatial.scaleY = scale;
}

void moveBalloon(const Ref<Entity>& balloon, Point position, double scale, double seconds) {
    if (const Ref<Tween> tween = balloon->get<Tween>()) tween->killAll();
    if (!balloonsMove()) return putBalloon(balloon, position, scale);
    TweenUtils::entityTo<Spatial>(balloon, seconds,
                                  {{"x", position.x}, {"y", position.y}, {"scaleX", scale}, {"scaleY", scale}},
                                  {.ease = Ease::ElasticOut});
}

} // namespace

// --- Sizes

Ref<Entity> Chat::createBalloon(std::string_view name) {
    Ref<Clip> art = screen->child<Clip>(name);
    if (!art) {
        warning("no clip \"{}\" in {}", name, screenAsset);
        art = screen->add(make<Clip>());
    }
    art->setSolid(true); // A tap that just misses an option must not close the view.
    const Ref<Entity> balloon = EntityUtils::createSpatialEntity(this, art);
    EntityUtils::visible(balloon, false, true);
    return balloon;
}

Ref<TextField> Chat::createText(Container& parent) {
    TextField* text = parent.add(make<TextField>());
    text->setFormat({.font = "CreativeBlock BB", .size = 24, .bold = true, .align = Align::Center});
    text->setWidth(CHAT_TEXT_WIDTH);
    text->setWordWrap(true);
    text->setAutoSize(AutoSize::Center);
    text->setSelectable(false);
    text->setPointerEnabled(false);
    text->setX(-CHAT_TEXT_WIDTH / 2);
    return text;
}

// The shape is drawn in three slices, so that its corners and its outline keep their form at any height.
void Chat::setBalloonHeight(const Ref<Entity>& balloon, double height) {
    constexpr double overlap = 3;
    const Container& art = *EntityUtils::getDisplayObject(balloon);
    const Ref<Clip> middle = art.child<Clip>("bg.middle"), bottom = art.child<Clip>("bg.bottom");
    if (!middle || !bottom) return;
    bottom->setY(height);
    middle->setHeight(std::max(overlap, height - bottom->height() + overlap - middle->y()));
}

void Chat::drawMessage() {
    EntityUtils::visible(msgBalloon_, false, true); // It appears with the menu.
    if (!hasMessage()) return;
    msgText_->setText(msgBalloon_->get<MsgBalloon>()->msg());
    msgHeight_ = msgText_->textHeight() + CHAT_TEXT_Y_BUFFER;
    msgText_->setY((msgHeight_ - CHAT_BUBBLE_SHADOW_HEIGHT - msgText_->height()) / 2);
    setBalloonHeight(msgBalloon_, msgHeight_);
}

bool Chat::hasMessage() const { return !msgBalloon_->get<MsgBalloon>()->msg().empty(); }

// --- Positions

// A long menu is moved, and if need be shrunk, so that every option stays within reach.
Chat::Placement Chat::centredPlacement() const {
    const Point view = shellApi->viewport();
    const double above = hasMessage() ? msgHeight_ : 0, height = above + menuHeight_;
    const double scale = std::min(1.0, (view.y - balloonMarginTop - balloonMarginBottom) / height);
    const double lowest = view.y - balloonMarginBottom - height * scale;
    const double top = std::max(balloonMarginTop, std::min(view.y / 2 - msgHeight_ - 0.4 * menuHeight_, lowest));
    return {.message = {view.x / 2, top}, .menu = {view.x / 2, top + above * scale}, .scale = scale};
}

void Chat::centreBalloons() {
    const Placement to = centredPlacement();
    moveBalloon(msgBalloon_, to.message, to.scale, 1);
    moveBalloon(menuBalloon_, to.menu, to.scale, 1.2);
}

// They start halfway between the target and the centre.
void Chat::bringInBalloons() {
    constexpr double startScale = 0.8;
    const Placement to = centredPlacement();
    const Point menu = shellApi->sceneToGlobal(target_->get<Spatial>()->position() - Point{0, menuHeight_ / 2});
    putBalloon(msgBalloon_, (menu - Point{0, msgHeight_} + to.message) * 0.5, startScale * to.scale);
    putBalloon(menuBalloon_, (menu + to.menu) * 0.5, startScale * to.scale);
    centreBalloons();
}

} // namespace game
