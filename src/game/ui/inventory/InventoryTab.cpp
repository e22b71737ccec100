/*
 * Dresses the tab's art: the caption gets its font before its title, and the icon, which the art
 * may lack, stops at the frame for the id.
 */
#include "game/ui/inventory/InventoryTab.h"

#include "game/util/TextUtils.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"

namespace game {

void InventoryTab::init() {
    const Ref<TextField> caption = TextUtils::refreshText(displayObject->child<TextField>("tabText.tf"));
    caption->setFormat({.font = "CreativeBlock BB", .size = 37, .color = 0xFFFFFF});
    caption->setText(title);
    if (const Ref<Clip> icon = displayObject->child<Clip>("icon")) icon->gotoAndStop(id);
}

} // namespace game
