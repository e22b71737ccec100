/*
 * Turns clips into clickable entities, either at once or when their art has loaded, and centres
 * text on button art. Both ways end in assignButtonEntity, which gives the entity a display, a
 * spatial and a stopped timeline, then the pointer handlers and the tooltip, and adds the systems
 * last. The loading functions return an empty entity first and run the same assembly on it in the
 * load callback. Labels need only a container, not an entity.
 */
#include "game/creators/ui/ButtonCreator.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Interaction.h"
#include "engine/components/Spatial.h"
#include "engine/group/Group.h"
#include "engine/systems/RenderSystem.h"
#include "engine/util/DataUtils.h"
#include "engine/util/DisplayPositionUtils.h"
#include "game/components/timeline/Timeline.h"
#include "game/components/ui/Button.h"
#include "game/creators/timeline/BitmapTimelineCreator.h"
#include "game/systems/input/InteractionSystem.h"
#include "game/systems/ui/ButtonSystem.h"
#include "game/util/EntityUtils.h"
#include "game/util/TimelineUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"
#include "platform/files/Content.h"
#include "platform/files/places.h"

namespace game::ButtonCreator {

// --- Buttons from clips

Ref<Entity> createButtonEntity(Clip* clip, Group* group, Handler onClick, const ButtonSpec& spec) {
    const Ref<Entity> entity = make<Entity>();
    // The components go on first, so the entity is complete when it enters the group. Unlike in
    // assignButtonEntity, the group must not be null.
    assignButtonEntity(entity, clip, group, std::move(onClick), spec);
    group->addEntity(entity);
    return entity;
}

namespace {

// The button is one hit target: its visible art, or only its child "hit".
void hearPointer(const Ref<Entity>& entity, DisplayObject* hit, Handler onClick, const ButtonSpec& spec) {
    const Ref<Display> display = entity->get<Display>();
    // The children stop receiving the pointer themselves, so nested art cannot take a press away
    // from the button. Art that is not a container has no children to silence.
    if (auto* holder = display->object<Container>()) holder->setPointerChildren(false);
    if (hit) display->displayObject->setHitArea(hit);

    const Ref<Interaction> interaction = InteractionCreator::addToEntity(entity, spec.interactions);
    Button* button = entity->add<Button>();
    // These four signals drive the Button component, while the click goes only to the caller's
    // handler. An empty handler is not connected.
    interaction->up.add(button, &Button::upHandler);
    interaction->over.add(button, &Button::overHandler);
    interaction->down.add(button, &Button::downHandler);
    interaction->out.add(button, &Button::outHandler);
    if (onClick) interaction->click.add(std::move(onClick));
}

// NONE adds no tooltip at all, while a type that validString rejects falls back to CLICK.
void showToolTip(const Ref<Entity>& entity, const std::string& type) {
    if (type != ToolTipType::NONE)
        ToolTipCreator::addUIRollover(entity, DataUtils::validString(type) ? type : ToolTipType::CLICK);
}

} // namespace

Ref<Entity> assignButtonEntity(const Ref<Entity>& entity, Clip* given, Group* group, Handler onClick,
                               const ButtonSpec& spec) {
    const Ref<Clip> clip = given ? Ref<Clip>(given) : make<Clip>(); // Missing art is tolerated.
    // Looked up before the conversion below, which can put a bitmap in the clip's place. The
    // reference keeps the child available for hearPointer.
    const Ref<DisplayObject> hit = clip->getChildByName("hit");
    if (spec.position) clip->setPosition(*spec.position);

    // An entity that already has a Display keeps it, and spec.container then has no effect.
    if (!entity->has<Display>()) entity->add<Display>(clip.get(), spec.container.get());
    entity->get<Display>()->isStatic = spec.isStatic;
    entity->getOrAdd<Spatial>();
    if (spec.bitmap)
        BitmapTimelineCreator::convertToBitmapTimeline(entity, {.group = group, .quality = spec.bitmapScale});
    else TimelineUtils::convertClip(clip, {.group = group, .entity = entity, .play = false});
    // Both branches have to leave a Timeline on the entity, because it is used here unchecked. It
    // is stopped since the frames are states of the button, not an animation.
    entity->get<Timeline>()->setPlaying(false);
    // Has to follow the conversion, since it works on whatever object the Display holds by then.
    hearPointer(entity, hit, std::move(onClick), spec);
    showToolTip(entity, spec.cursorType);

    // Without a group, the caller has to see to it that these systems run for the entity.
    if (group) {
        group->addSystem<InteractionSystem>();
        group->addSystem<ButtonSystem>();
        group->addSystem<RenderSystem>();
    }
    return entity;
}

// --- Buttons from files

namespace {

// A popup must be closable even when the close button's art is missing.
Ref<Clip> plainButton() {
    Ref<Clip> clip = make<Clip>();
    // Drawn around the origin, because loadCloseButton places a button by its centre. With the
    // default inset of 50, the radius of 28 leaves 22 units between the circle and the edges of
    // the area.
    Drawing& drawing = clip->drawing().lineStyle(3, 0x4b2e39).beginFill(0xffc94d).circle(0, 0, 28).endFill();
    drawing.moveTo(-9, -9).lineTo(9, 9).moveTo(9, -9).lineTo(-9, 9);
    return clip;
}

} // namespace

Ref<Entity> loadButtonEntity(const std::string& path, Group* group, Handler onClick, ButtonSpec spec,
                             Handler onLoaded) {
    // The lambda captures nothing: the entity, the handlers and the spec travel as arguments of
    // the load, so they outlast this call.
    const auto loaded = [](Ref<Clip> art, const Ref<Entity>& entity, Handler& onClick, const ButtonSpec& spec,
                           const Handler& onLoaded) {
        const Ref<Group> group = EntityUtils::getOwningGroup(entity);
        if (!group) return; // The group was removed while the file loaded.
        if (!art) art = plainButton();
        const Ref<Clip> content = art->child<Clip>("content");
        assignButtonEntity(entity, content ? content : art, group, std::move(onClick), spec);
        if (onLoaded) onLoaded(*entity);
    };
    const Ref<Entity> entity = make<Entity>();
    // Joins the group before the load starts, because the callback finds the group through the
    // entity and gives up when there is none.
    group->addEntity(entity);
    group->shellApi->loadFile(group->shellApi->assetPrefix() + artFile(path),
                              {group, loaded, entity, std::move(onClick), std::move(spec), std::move(onLoaded)});
    return entity;
}

Ref<Entity> loadCloseButton(Group* group, Container* container, Handler onClick, Corner corner, Handler onLoaded) {
    // Without a container the viewport is used, even if viewportRelative is false. The area is
    // measured now, not when the art arrives. With the default corner, an area 960 wide puts the
    // centre at 910, 50.
    const Point area = corner.viewportRelative || !container ? group->shellApi->viewport() : container->size();
    const Point place = DisplayPositionUtils::getPosition(corner.alignment, area, corner.inset);
    return loadButtonEntity("ui/general/closeButton", group, std::move(onClick),
                            {.container = container, .position = place}, std::move(onLoaded));
}

// --- Labels

Ref<TextField> addLabel(Container* button, std::string_view text, const TextFormat& format, Orientation orientation) {
    const Ref<Container> on = button ? Ref<Container>(button) : make<Container>(); // Missing art is tolerated.
    // Measured before the label is added, so that the text does not count as part of the art.
    const Rectangle art = on->localBounds().box();
    Ref<TextField> label = make<TextField>();
    label->setAutoSize(AutoSize::Center);
    label->setSelectable(false);
    label->setPointerEnabled(false);
    label->setFormat(format);
    label->setText(text);

    // The size is right only once the format and the text are set.
    const Point half = label->size() * 0.5;
    // For art of 100 by 40 and a label of 60 by 20, half is 30, 10. The three cases then give 20,
    // 10, then -30, -10, and then -30, 20.
    switch (orientation) {
    case ORIENT_TOPLEFT: label->setPosition(Point{art.width, art.height} * 0.5 - half); break;
    case ORIENT_CENTERED: label->setPosition(half * -1); break;
    case ORIENT_BOTTOM_CENTERED: label->setPosition({-half.x, art.height / 2}); break;
    }
    on->add(label);
    return label;
}

} // namespace game::ButtonCreator
