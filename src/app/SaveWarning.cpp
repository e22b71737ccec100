/*
 * Builds the whole banner in its constructor: a framed box with three centred lines, scaled and
 * placed near the top of the stage. A tap or the store's recovery signal then removes it from its
 * parent.
 */
#include "app/SaveWarning.h"

#include "platform/display/Stage.h"
#include "platform/display/TextField.h"

namespace app {

SaveWarning::SaveWarning(const Stage& stage, LocalStore& store, const std::string& trouble, const std::string& reason) {
    constexpr Color background = 0xFFF4DC, textColor = 0x4B2E39;
    constexpr double bannerWidth = 640, bannerHeight = 124;
    // The smaller ratio keeps the banner within the stage. At 1138x640 the scale is 1, which puts
    // the left edge at (1138 - 640) / 2 = 249.
    const double scale = std::min(stage.width() / 960, stage.height() / 640);
    setScale(scale);
    setPosition({(stage.width() - bannerWidth * scale) / 2, 16 * scale});
    drawing().lineStyle(4, textColor).beginFill(background).rectangle(0, 0, bannerWidth, bannerHeight).endFill();

    const auto addLine = [&](const std::string& text, double size, double y) {
        TextField* field = add(make<TextField>());
        field->setFormat({.font = "CreativeBlock BB", .size = size, .color = textColor, .align = Align::Center});
        field->setWidth(bannerWidth);
        field->setY(y);
        field->setText(text);
        // The text ignores the pointer so that a tap on it counts as a tap on the banner, which
        // has the handler.
        field->setPointerEnabled(false);
    };
    addLine(trouble + " Please tell a grown-up.", 24, 12);
    addLine(reason, 18, 52);
    addLine("Tap here to close this message.", 16, 88);
    input(InputKind::Click).add(this, &SaveWarning::removeFromParent);
    store.recovered.addOnce(this, &SaveWarning::removeFromParent);
}

} // namespace app
