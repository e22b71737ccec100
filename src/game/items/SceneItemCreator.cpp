/*
 * Turns art, or an entity with a display, into an item that the player can pick up. hit::Item
 * holds the ranges for touching it, and SceneInteraction how near a tap must bring the player.
 * create derives both from the size of the art, while make takes the reach from its caller.
 */
#include "game/items/SceneItemCreator.h"

#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Sleep.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/util/DisplayUtils.h"
#include "game/components/hit/hits.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "game/util/ToolTipCreator.h"
#include "platform/display/Container.h"

namespace game::SceneItemCreator {

// Its middle takes taps even where the picture has a gap, as between the ends of a scarf.
static void fillMiddle(const Ref<Entity>& item) {
    Container* art = EntityUtils::getDisplayObject(item);
    if (!art) return;
    // Measured in the art's own coordinates, in which the circle is drawn too. A box of 80 by 30
    // gives a radius of 15.
    const Rectangle box = art->bounds(art);
    const Point middle = box.center();
    art->drawing().beginFill(0, 0).circle(middle.x, middle.y, std::min(box.width, box.height) / 2).endFill();
}

Ref<Entity> create(DisplayObject& source, const SceneItemData& data, Group& group, bool bitmap) {
    source.setPosition({data.x, data.y});
    const Ref<DisplayObject> art =
        bitmap ? Ref<DisplayObject>(DisplayUtils::convertToBitmapSprite(&source)->sprite) : Ref<DisplayObject>(&source);
    const Ref<Entity> entity = EntityUtils::createSpatialEntity(&group, art);
    entity->add<Sleep>();
    entity->add<Id>(data.id);
    if (!data.collection.empty()) entity->add<Collection>(data.collection);

    hit::Item* item = entity->add<hit::Item>();
    // Half the art's size can only widen the range: art 120 wide asks for 60, and a larger default
    // stays.
    item->minRangeX = std::max(item->minRangeX, toInt(art->width() / 2));
    item->minRangeY = std::max(item->minRangeY, toInt(art->height() / 2));
    entity->add<SceneInteraction>()->minTargetDelta = {double(item->minRangeX), double(item->minRangeY)};
    InteractionCreator::addToEntity(entity, {InputKind::Click});

    // "Examine" is for items without a label; a label with an empty text keeps it empty.
    ToolTipCreator::addToEntity(
        entity, ToolTipType::CLICK,
        {.label = data.label ? data.label->text : "Examine",
         .offset = data.label && data.label->offset ? data.label->offset : ToolTipCreator::lowOn(*art)});
    fillMiddle(entity);
    return entity;
}

void make(const Ref<Entity>& entity, std::optional<Point> reach, bool clickable) {
    entity->add<SceneInteraction>()->minTargetDelta = reach.value_or(Point{25, 100});
    entity->add<hit::Item>();
    ToolTipCreator::addToEntity(entity);
    if (clickable) InteractionCreator::addToEntity(entity, {InputKind::Click});
    else entity->get<Display>()->disableMouse();
}

} // namespace game::SceneItemCreator
