/*
 * Each update picks a tooltip type from the input lock, the tooltip under the pointer or the
 * default, and redraws the cursor only when the type or its transparency has changed. Native types
 * are captured into the entity's sprite sheet and handed to the system pointer. Other types load a
 * clip that becomes the entity's display object while the system pointer is hidden. Loading ends
 * in artLoaded, which continues with showType. Both ways of drawing first remove the previous
 * clip.
 */
#include "game/systems/ui/CursorSystem.h"

#include "engine/ShellApi.h"
#include "engine/components/Interaction.h"
#include "engine/managers/ScreenManager.h"
#include "engine/util/BitmapUtils.h"
#include "engine/util/DataUtils.h"
#include "game/components/ui/Button.h"
#include "game/components/ui/NavigationArrow.h"
#include "game/util/EntityUtils.h"
#include "game/util/TimelineUtils.h"
#include "platform/base/trace.h"
#include "platform/display/Stage.h"
#include "platform/files/Content.h"
#include "platform/files/places.h"

#include <algorithm>

namespace game {

namespace {

constexpr char customCursor[] = "customCursor", transparentSuffix[] = "_transparent";
constexpr double cursorSize = 32, cursorFrameRate = 32, transparentCursorAlpha = 0.4;

// Climbs from the object through its parents, because one hidden ancestor hides everything below
// it.
bool isShown(const DisplayObject* object) {
    for (; object; object = object->parent())
        if (!object->visible()) return false;
    return true;
}

// A button keeps its tooltip while no task asks for it.
bool takesTaps(const Entity& entity) {
    const Ref<Interaction> interaction = entity.get<Interaction>();
    if (!interaction) return true;
    // With a Button, one down and one up listener are discounted, so a second of either kind is
    // needed to count. A click listener counts at once.
    const size_t faces = entity.has<Button>() ? 1 : 0; // These listeners only show that it is pressed.
    return !interaction->lock && (interaction->click.numListeners() > 0 || interaction->down.numListeners() > faces ||
                                  interaction->up.numListeners() > faces);
}

// Steps through the art's frames, which count from 1, and draws each into its own bitmap with
// bounds of 32 by 32. The art is left on its last frame.
SpriteSheet::Frames captureCursorFrames(Clip& art, double alpha) {
    SpriteSheet::Frames frames;
    for (int frame = 1; frame <= art.totalFrames(); ++frame) {
        art.gotoAndStop(frame);
        frames.push_back(BitmapUtils::createBitmapData(art, {.bounds = Rectangle{0, 0, cursorSize, cursorSize}}));
        if (alpha < 1) frames.back()->multiplyAlpha(alpha);
    }
    return frames;
}

void removeCursorClip(Entity& input) {
    if (const Ref<Display> display = input.get<Display>(); display && display->displayObject)
        display->displayObject->removeFromParent();
    input.remove<NavigationArrow>();
    // NavigationArrowSystem turns this same spatial, so the angle must not carry over to the next
    // cursor.
    if (const Ref<Spatial> spatial = input.get<Spatial>()) spatial->rotation = 0;
}

} // namespace

void CursorSystem::updateNode(CursorNode& node, double) {
    Cursor& cursor = *node.cursor;
    const Input& input = *node.input;
    const bool locked = input.lockInput || input.lockPosition;
    const ToolTip* hovered =
        locked || input.offscreen ? nullptr : toolTipAt(node.spatial->position() * shellApi->viewportScale);
    cursor.setType(locked ? ToolTipType::WAIT : hovered ? hovered->type : cursor.defaultType);
    showLabel(hovered && !DataUtils::isNull(hovered->label) ? hovered->label : "");

    // Reading the flag also clears it, so a change is handled in one update. nodeAdded sets it to
    // force the first drawing.
    const bool typeChanged = std::exchange(cursor.invalidated, false);
    const ToolTipData* type = types_.find(cursor.type());
    if (!type) return typeChanged ? useDefaultPointer(*node.entity) : void();
    const bool transparent = type->transparentOnUp && !input.inputActive;
    const bool lookChanged = std::exchange(cursor.transparent, transparent) != transparent;
    // Only native types are stored in the sheet, so a clip type is loaded again each time it is
    // chosen. Until the load ends, the previous look stays.
    if (typeChanged && !node.spriteSheet->retrieve(type->type))
        shellApi->loadFile(shellApi->assetPrefix() + artFile(type->asset),
                           {this, &CursorSystem::artLoaded, Ref<Entity>(node.entity), *type});
    else if (typeChanged || lookChanged) showType(*node.entity, *type);
}

// --- Hovering

const ToolTip* CursorSystem::toolTipAt(Point stagePoint) const {
    for (const CursorToolTipNode& target : targets_) {
        if (target.entity->isSleeping()) continue;
        const bool onParent = target.active->useParentDisplayForHitTest && target.parent;
        const Entity* owner = onParent ? target.parent->parent.get() : target.entity;
        // A button inside another entity has a parent too, but is hovered on its own art.
        if (!target.entity->has<FloatingToolTip>() && target.display) owner = target.entity;
        const Ref<Display> display = owner ? owner->get<Display>() : nullptr;
        const DisplayObject* art = display ? display->displayObject.get() : nullptr;
        // Hit areas in a scene may be invisible, but a hidden button is not there for the player.
        if (!art || !art->stage() || !art->hitsBox(stagePoint)) continue;
        if (owner != target.entity || (isShown(art) && takesTaps(*owner))) return target.toolTip;
    }
    return nullptr;
}

// Only the first label node is used. An empty text clears the field and skips the placement.
void CursorSystem::showLabel(const std::string& text) const {
    if (labels_->empty()) return;
    const CursorLabelNode& node = *labels_->head();
    TextField& field = *node.label->textField;
    if (field.text() != text) field.setText(text);
    if (text.empty()) return;
    // At the edge of the picture it stays in view.
    const double half = field.width() / 2, pointer = node.spatial->x;
    // The field is placed relative to the pointer. With a viewport of 800, a field 100 wide and
    // the pointer at 790, the middle becomes 750 and x is -90, so the text spans 700 to 800. The
    // inner max keeps the upper bound from falling below the lower one, which clamp requires, when
    // the field is wider than the viewport.
    const double middle = std::clamp(pointer, half, std::max(half, shellApi->viewportWidth - half));
    field.setPosition({middle - pointer - half, node.label->offsetY - field.height() / 2});
}

// --- Drawing

void CursorSystem::showType(Entity& input, const ToolTipData& type) {
    const bool transparent = input.get<Cursor>()->transparent;
    // A type without stored frames is a clip, so its transparency is set through the display's
    // alpha instead.
    if (const auto* frames = input.get<SpriteSheet>()->retrieve(type.type + (transparent ? transparentSuffix : "")))
        useFrames(input, *frames, type.hotSpot);
    else input.get<Display>()->alpha = transparent ? transparentCursorAlpha : 1;
}

void CursorSystem::artLoaded(Ref<Clip> art, const Ref<Entity>& input, const ToolTipData& type) {
    const Ref<Cursor> cursor = input->get<Cursor>();
    const Ref<SpriteSheet> sheet = input->get<SpriteSheet>();
    // The cursor may have changed type or left its group while the art was loading; a late result
    // must not replace the current look.
    if (!art || !input->group || !cursor || !sheet || cursor->type() != type.type) return;
    if (type.nativeCursor) {
        sheet->add(captureCursorFrames(*art, 1), type.type);
        // The faded copy gets its own key, which showType builds in the same way.
        if (type.transparentOnUp)
            sheet->add(captureCursorFrames(*art, transparentCursorAlpha), type.type + transparentSuffix);
    } else useClip(*input, *art, type);
    showType(*input, type);
}

void CursorSystem::useClip(Entity& input, Clip& art, const ToolTipData& type) {
    removeCursorClip(input);
    const Ref<Display> display = input.get<Display>();
    display->displayObject = &art;
    // A dynamic clip starts hidden. For the navigation arrow, this makes NavigationArrowSystem
    // place it under the pointer before showing it.
    display->visible = !type.dynamic;
    if (display->container) display->container->add(&art);
    art.setVisible(display->visible);
    // The clip lies under the pointer, so it must not catch events meant for the objects below.
    art.setPointerEnabled(false);
    art.setPointerChildren(false);
    art.setPosition(input.get<Input>()->target - type.hotSpot);
    const Ref<SpatialOffset> offset = input.get<SpatialOffset>();
    // Shifts the art so that its hot spot, not its corner, lies on the pointer: a hot spot of 16,
    // 16 gives an offset of -16, -16.
    offset->x = -type.hotSpot.x;
    offset->y = -type.hotSpot.y;
    if (art.totalFrames() > 1)
        TimelineUtils::convertClip(&art, {.group = EntityUtils::getOwningGroup(&input), .entity = &input});
    if (type.type == ToolTipType::NAVIGATION_ARROW) input.add<NavigationArrow>();

    SystemPointer& pointer = shellApi->screenManager()->stage()->systemPointer;
    pointer.use(SystemPointer::automatic);
    pointer.show(false);
}

void CursorSystem::useFrames(Entity& input, const SpriteSheet::Frames& frames, Point hotSpot) {
    SystemPointer::Cursor look{.frames = {}, .hotSpot = hotSpot, .frameRate = cursorFrameRate};
    for (const Ref<Surface>& frame : frames) look.frames.push_back(frame->pixels());
    // Without this, the old clip would stay on screen beside the system pointer.
    removeCursorClip(input);
    SystemPointer& pointer = shellApi->screenManager()->stage()->systemPointer;
    pointer.define(customCursor, std::move(look));
    pointer.use(customCursor);
    pointer.show(true);
}

// The player must never be left without a pointer: not for an unknown type, and not between two scenes.
void CursorSystem::useDefaultPointer(Entity& input) {
    removeCursorClip(input);
    // nodeRemoved also calls this, so the shell or its screen manager may already be gone.
    const Ref<ScreenManager> screen = shellApi ? shellApi->screenManager() : nullptr;
    if (!screen) return;
    screen->stage()->systemPointer.use(SystemPointer::automatic);
    screen->stage()->systemPointer.show(true);
}

} // namespace game
