/*
 * Takes a bitmap of the entity's art at intervals and lets each copy fade as an entity of its own.
 * The copy stays where it was made while the original moves on, and is removed by the callback of
 * its tween. With a lifeTime of 1 and a rate of 0.1, about ten copies exist at once.
 */
#include "game/abilities/MotionBlurSystem.h"

#include "engine/group/Group.h"
#include "engine/util/BitmapUtils.h"
#include "engine/util/ColorUtil.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/TweenUtils.h"
#include "game/util/EntityUtils.h"
#include "platform/display/Container.h"

namespace game {

void MotionBlurSystem::updateNode(MotionBlurNode& node, double time) {
    MotionBlur& blur = *node.blur;
    if ((blur.time += time) <= blur.rate) return;
    // Reset before the checks below, so art that is hidden at this moment waits a full interval
    // for its next try.
    blur.time = 0;
    DisplayObject* art = node.display->displayObject;
    // A copy needs visible art with some width, and a parent layer to be placed in.
    if (!node.display->visible || !art || !art->parent() || art->width() == 0) return;

    const Ref<Container> picture = BitmapUtils::createBitmapSprite(*art, {.scale = blur.quality});
    picture->setPointerEnabled(false);
    // Without a colour the copies keep the look of the art.
    if (blur.color) ColorUtil::colorize(picture, *blur.color);
    const Ref<Group> group = EntityUtils::getOwningGroup(node.entity);
    const Ref<Entity> copy = EntityUtils::createSpatialEntity(group, picture, art->parent());
    DisplayUtils::moveToOverUnder(picture, art, false);
    const auto remove = [](Weak<Entity>& faded) {
        EntityUtils::getOwningGroup(faded.get())->removeEntity(faded.get(), WAIT);
    };
    // The callback holds the copy weakly, so a waiting tween does not by itself keep the entity
    // alive.
    TweenUtils::entityTo<Display>(copy, blur.lifeTime, {{"alpha", 0}},
                                  {.ease = Ease::QuadIn, .done = {copy.get(), remove, Weak<Entity>(copy)}});
}

} // namespace game
