/*
 * Loads a tooltip's icon when the system first asks for it and hangs it, still invisible, in the
 * view's layer. loadToolTipAsset() marks the component as loading and starts the load;
 * toolTipLoaded() then fills in the entity's Display, centres the icon and adds its label. From
 * then on the object in the Display tells the system that there is something to fade.
 */
#include "game/ui/ToolTipView.h"

#include "engine/ShellApi.h"
#include "engine/components/SpatialOffset.h"
#include "engine/systems/RenderSystem.h"
#include "engine/systems/TweenSystem.h"
#include "engine/util/DataUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/managers/TextManager.h"
#include "game/ui/ToolTipSystem.h"
#include "game/util/TextUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"
#include "platform/files/Content.h"

namespace game {

ToolTipView::ToolTipView(Container* layer, ToolTipTable types) : UIView(layer), types_(std::move(types)) {
    id = GROUP_ID;
}

void ToolTipView::added() {
    // The icons lie over the scene, so the whole layer lets the pointer through.
    groupContainer->setPointerEnabled(false);
    groupContainer->setPointerChildren(false);
    addSystem<ToolTipSystem>();
    addSystem<TweenSystem>();
    addSystem<RenderSystem>();
}

void ToolTipView::loadToolTipAsset(const Ref<Entity>& entity) {
    const Ref<ToolTip> toolTip = entity->get<ToolTip>();
    toolTip->loadingAsset = true; // It stays set after a failure, so that each icon is asked for only once.
    // A type that the table lacks gets a warning, except NONE, which stands for having no icon.
    // The table's paths are absolute, unlike a view's screenAsset.
    if (const ToolTipData* type = types_.find(toolTip->type))
        loadFile(type->asset, {this, &ToolTipView::toolTipLoaded, entity}, Url::Absolute);
    else if (toolTip->type != ToolTipType::NONE) warning("no tooltip type \"{}\"", toolTip->type);
}

void ToolTipView::toolTipLoaded(Ref<Clip> icon, const Ref<Entity>& entity) {
    if (!icon || !entity->group || !entity->has<Display>()) return; // What it belongs to may have left meanwhile.
    const Ref<Display> display = entity->get<Display>();
    display->displayObject = groupContainer->add(icon);
    display->container = groupContainer;
    // The system fades the component's alpha and reads 0 there as not shown, so the component and
    // the clip both start at 0.
    display->alpha = 0;
    icon->setAlpha(0);
    icon->setPointerEnabled(false);
    icon->setPointerChildren(false);

    const Ref<Spatial> spatial = entity->get<Spatial>();
    SpatialOffset* offset = entity->getOrAdd<SpatialOffset>();
    // Centres the icon on its entity by shifting it half its drawn size: 60 wide at a total scale
    // of 1 gives 30. Subtracting keeps an offset that was there before.
    offset->x -= icon->width() / 2 * (spatial->scaleX + offset->scaleX);
    offset->y -= icon->height() / 2 * (spatial->scaleY + offset->scaleY);

    const Ref<ToolTip> toolTip = entity->get<ToolTip>();
    toolTip->loadingAsset = false;
    // The label comes last, because it becomes a child of the icon and would change the size from
    // which the offset was worked out.
    if (DataUtils::validString(toolTip->label)) addLabel(*icon, toolTip->label);
}

Ref<TextField> ToolTipView::createLabelField(const ShellApi& shell) {
    const auto label = make<TextField>();
    // Without a text manager or a style the field simply keeps its default format.
    if (const Ref<TextManager> texts = shell.textManager())
        if (const Ref<TextStyleData> style = texts->getStyleData(TextManager::UI, "tooltip"))
            TextUtils::applyStyle(style, label);
    label->setAutoSize(AutoSize::Center);
    label->setPointerEnabled(false);
    // A shadow at distance 0 spreads evenly to all sides, and the high strength turns its blur
    // into a solid outline.
    label->setFilters({{.kind = Filter::DropShadow,
                        .distance = 0,
                        .angle = 0,
                        .color = 0xFFFFFFFF,
                        .blurX = 3,
                        .blurY = 3,
                        .strength = 12,
                        .quality = 3}});
    return label;
}

void ToolTipView::addLabel(Clip& icon, const std::string& text) {
    const Ref<TextField> label = createLabelField(*shellApi);
    label->setText(text);
    // The text must be set by now, since the field sizes itself to it. A label 100 wide on an icon
    // 80 wide starts at -10, and so sticks out equally on both sides.
    label->setPosition({(icon.width() - label->width()) / 2, -label->textHeight()});
    icon.add(label);
    // Elsewhere the label stays a live text field with its filter.
    if (!PlatformUtils::onTouchDevice()) return;

    // The outline is drawn into the bitmap, with a margin for it, so that no filter runs while the icon fades.
    const Ref<Container> outlined = icon.add(make<Container>());
    // This moves the label out of the icon, so that the bitmap holds the label alone and not the
    // icon's art.
    outlined->add(label);
    const Rectangle box = outlined->localBounds().box();
    // Four units on each side leave room for the outline: a box of 100 by 20 becomes 108 by 28.
    convertToBitmapSprite(outlined,
                          {.scale = 2, .bounds = Rectangle{box.x - 4, box.y - 4, box.width + 8, box.height + 8}});
}

} // namespace game
