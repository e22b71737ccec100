/*
 * Fits a picture to the viewport beneath a centred status line whose bottom edge stays 10 units
 * above the viewport's.
 */
#include "app/Splash.h"

#include "engine/util/DisplayPositionUtils.h"

namespace app {

Splash::Splash(Point viewport) : viewport_(viewport), text_(add(make<TextField>())) {
    text_->setFormat({.font = "CreativeBlock BB", .size = 26, .color = 0xBAC6E0});
    text_->setAutoSize(AutoSize::Center);
}

void Splash::setPicture(const Ref<DisplayObject>& picture) {
    if (!picture) return;
    // Index 0 keeps the picture behind the text. Filling comes before centring, which depends on
    // the final size.
    addAt(picture, 0);
    DisplayPositionUtils::fillDimensions(picture, viewport_);
    DisplayPositionUtils::centerWithinDimensions(picture, viewport_);
}

void Splash::setText(const std::string& text) {
    text_->setText(text);
    text_->setPosition({(viewport_.x - text_->width()) / 2, viewport_.y - 10 - text_->height()});
}

} // namespace app
