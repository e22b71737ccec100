/*
 * Dresses an input entity in one of two ways. For a mouse it adds the cursor's components and
 * system at once, and a second entity that carries the label and follows the same input. For touch
 * it only starts a load, and the entity keeps its old art until the callback swaps in the arrow.
 */
#include "game/ui/CursorCreator.h"

#include "engine/ShellApi.h"
#include "engine/components/Sleep.h"
#include "engine/systems/RenderSystem.h"
#include "game/components/input/FollowInput.h"
#include "game/components/ui/NavigationArrow.h"
#include "game/systems/ui/CursorSystem.h"
#include "game/ui/ToolTipView.h"
#include "game/util/EntityUtils.h"
#include "game/util/TimelineUtils.h"
#include "platform/files/Content.h"

namespace game::CursorCreator {

namespace {

void addCursorLabel(const Ref<Entity>& input, Group* group) {
    const auto holder = make<Container>();
    holder->setPointerEnabled(false);
    holder->setPointerChildren(false);
    const Ref<Entity> label = EntityUtils::createSpatialEntity(group, holder, input->get<Display>()->container);
    label->add<CursorLabel>(holder->add(ToolTipView::createLabelField(*group->shellApi)));
    label->add<FollowInput>(0.2);
    // The label is an entity of its own, so it needs the cursor's Input to have something to
    // follow.
    label->add(input->get<Input>());
    label->add<Sleep>(false, true);
    label->ignoreGroupPause = true;
}

void mobileNavCursorLoaded(Ref<Clip> arrow, const Ref<Entity>& input) {
    // The load can fail, or the entity can leave its group before the file arrives. In both cases
    // the old art stays.
    if (!arrow || !input->group) return;
    const Ref<Display> display = input->get<Display>();
    // The old art must leave its parent before the next line drops the reference through which it
    // is reached here.
    display->displayObject->removeFromParent();
    display->displayObject = arrow;
    // The arrow starts hidden in the component as well as in the clip, so that the two agree.
    display->visible = false;
    if (display->container) display->container->add(arrow);
    arrow->setVisible(false);
    // The arrow must not catch pointer events meant for what lies beneath it.
    arrow->setPointerEnabled(false);
    arrow->setPointerChildren(false);
    const Ref<Spatial> spatial = input->get<Spatial>();
    spatial->scaleX = 2;
    spatial->scaleY = 2;
    // A clip of one frame has nothing to play. A longer one gets a timeline, which starts stopped.
    if (arrow->totalFrames() > 1)
        TimelineUtils::convertClip(arrow,
                                   {.group = EntityUtils::getOwningGroup(input), .entity = input, .play = false});
    input->add<NavigationArrow>();
}

} // namespace

void addMouseCursor(const Ref<Entity>& input, Group* group, const ToolTipTable& types) {
    input->add<SpriteSheet>();
    input->add<SpatialOffset>();
    group->addSystem(make<CursorSystem>(types));
    addCursorLabel(input, group);
}

void addMobileNavCursor(const Ref<Entity>& input, Group* group) {
    const auto loaded = [](Ref<Clip> arrow, const Ref<Entity>& entity) { mobileNavCursorLoaded(arrow, entity); };
    group->shellApi->loadFile(group->shellApi->assetPrefix() + "ui/toolTip/navigationArrow.swf",
                              {group, loaded, input});
}

} // namespace game::CursorCreator
