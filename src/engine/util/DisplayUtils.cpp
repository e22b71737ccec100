/*
 * Helpers that rearrange the display tree, replace art with bitmaps drawn from it, and measure or
 * scale objects. The bitmap conversions share one path: drawing turns a Conversion into drawing
 * options, BitmapUtils renders the object, and place puts the result into the tree, either through
 * swap or by adding it to a container. Tiled conversion leaves out that last step. Most functions
 * accept null and then do nothing or return an empty result.
 */
#include "engine/util/DisplayUtils.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/components/Tween.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/group/Group.h"
#include "engine/systems/RenderSystem.h"
#include "engine/util/BitmapUtils.h"
#include "engine/util/DisplayPositions.h"
#include "engine/util/PerformanceUtils.h"
#include "platform/display/Clip.h"

#include <cmath>
#include <numbers>

namespace engine::DisplayUtils {

// --- The display tree

Ref<DisplayObject> swap(DisplayObject* placed, DisplayObject* replaced) {
    // Without a parent there is no slot to fill, so the result is null and nothing changes.
    // Swapping an object with itself returns it untouched.
    Ref<Container> parent = replaced ? replaced->parent() : nullptr;
    if (!parent || !placed || placed == replaced) return parent ? placed : nullptr;
    // These references keep both objects alive while they are out of the tree.
    const Ref<DisplayObject> kept = placed, old = replaced;
    placed->removeFromParent();
    // Read only after the placed object has left its parent, because it may be a sibling. If it
    // was at 0 and the replaced one at 2, the right index is now 1.
    const int index = parent->indexOf(replaced);
    parent->remove(replaced);
    placed->setName(replaced->name());
    if (Ref<DisplayObject> mask = replaced->mask()) {
        replaced->setMask(nullptr);
        placed->setMask(mask);
    }
    parent->addAt(placed, index);
    return kept;
}

Ref<Container> wrap(DisplayObject* display) {
    auto holder = make<Container>();
    if (!display) return holder;
    // The holder takes the object's slot before the object moves into it; afterwards the object's
    // parent would be the holder and the slot would be lost.
    if (Container* parent = display->parent()) parent->addAt(holder, parent->indexOf(display));
    holder->add(display);
    return holder;
}

// Works in one direction: the target loses its own children and receives those of the source,
// which gets nothing in return.
void swapChildren(Container* target, Container* source) {
    if (!target || !source || target == source) return;
    target->removeAll();
    for (auto& child : source->children()) target->add(child);
}

void moveToTop(DisplayObject* display) {
    if (Container* parent = display ? display->parent() : nullptr) parent->setIndex(display, parent->numChildren() - 1);
}

void moveToBack(DisplayObject* display) {
    if (Container* parent = display ? display->parent() : nullptr) parent->setIndex(display, 0);
}

void moveToOverUnder(DisplayObject* display, DisplayObject* other, bool over) {
    Container* parent = display ? display->parent() : nullptr;
    if (!parent || !other || other == display || other->parent() != parent) return;
    // Moving an object first closes the gap it leaves, so the target index depends on the side it
    // comes from. Among A, B, C, D, putting A over C uses index 2 and gives B, C, A, D, while
    // putting D over B uses 1 + 1 = 2 and gives A, B, D, C.
    const int from = parent->indexOf(display), to = parent->indexOf(other);
    if (over) parent->setIndex(display, from > to ? to + 1 : to);
    else parent->setIndex(display, from > to ? to : to - 1);
}

// True as soon as one child has a name that does not contain "instance". A null or empty container
// gives false.
bool hasInstances(const Container* container) {
    for (int i = 0; container && i < container->numChildren(); ++i)
        if (container->childAt(i)->name().find("instance") == std::string::npos) return true;
    return false;
}

void stopAllClips(Clip* clip) {
    if (!clip) return;
    clip->gotoAndStop(1);
    // A child that is not a Clip casts to null and ends the recursion there, so clips inside a
    // plain container are not reached.
    for (auto& child : clip->children()) stopAllClips(dynamic_cast<Clip*>(child.get()));
}

void destroyDisplayObject(DisplayObject* display) {
    if (!display) return;
    // Leaving the parent may drop the last other reference, and the object is still needed below.
    const Ref<DisplayObject> kept = display;
    display->removeFromParent();
    if (auto* bitmap = dynamic_cast<Bitmap*>(display)) bitmap->destroy();
    if (auto* clip = dynamic_cast<Clip*>(display)) clip->gotoAndStop(1);
    if (auto* container = dynamic_cast<Container*>(display))
        for (auto& child : container->children()) destroyDisplayObject(child);
}

// --- Rasterising

namespace {

BitmapUtils::Options drawing(const Conversion& how, double preferredScale) {
    // NaN marks a scale that the caller did not set; an explicit scale overrides the preferred
    // one.
    const double scale = std::isnan(how.scale) ? preferredScale : how.scale;
    return {.scale = scale, .bounds = how.bounds, .transparent = how.transparent, .fill = how.fill};
}

// Without swap the original stays where it is and the new object joins the given container, or
// else the original's parent. If there is neither, the new object stays outside the tree.
void place(DisplayObject* made, DisplayObject* display, const Conversion& how) {
    if (how.swap) {
        made->setColorTransform(display->colorTransform()); // These are not baked into the pixels.
        made->setBlend(display->blend());
        made->setVisible(display->visible());
        swap(made, display);
    } else if (Container* target = how.container ? how.container : display->parent().get()) target->add(made);
}

} // namespace

Ref<BitmapWrapper> convertToBitmapSprite(DisplayObject* display, const Conversion& how) {
    auto wrapper = make<BitmapWrapper>();
    if (!display) return wrapper;
    wrapper->source = display;
    wrapper->sprite = BitmapUtils::createBitmapSprite(*display, drawing(how, PerformanceUtils::defaultBitmapQuality));
    wrapper->bitmap = wrapper->sprite->childAt<Bitmap>(0);
    wrapper->data = wrapper->bitmap->surface();
    place(wrapper->sprite, display, how);
    return wrapper;
}

Ref<BitmapWrapper> convertToBitmap(DisplayObject* display, const Conversion& how) {
    auto wrapper = make<BitmapWrapper>();
    if (!display) return wrapper;
    wrapper->source = display;
    wrapper->bitmap = BitmapUtils::createBitmap(*display, drawing(how, 1));
    wrapper->data = wrapper->bitmap->surface();
    place(wrapper->bitmap, display, how);
    return wrapper;
}

Ref<BitmapWrapper> convertToTiledBitmap(DisplayObject* display, Tiles tiles, const Conversion& clipped) {
    auto wrapper = make<BitmapWrapper>();
    if (!display) return wrapper;
    BitmapUtils::Options how = drawing(clipped, PerformanceUtils::defaultBitmapQuality);
    const Rectangle own = display->localBounds().box();
    // Limits the requested bounds to the art's own, so that no tiles are spent on empty space
    // around it.
    how.bounds = clipped.bounds ? own.intersection(*clipped.bounds) : own;
    wrapper->source = display;
    wrapper->sprite = BitmapUtils::createBitmapSpriteTiled(*display, tiles, how);
    // Walks backwards, so tileData holds the surfaces in reverse child order: children 0, 1, 2 are
    // stored as 2, 1, 0.
    for (int i = wrapper->sprite->numChildren() - 1; i >= 0; --i)
        wrapper->tileData.push_back(wrapper->sprite->childAt<Bitmap>(i)->surface());
    // Only the transform is carried over. The swap and container settings have no effect here, and
    // the caller has to add the sprite to the tree.
    wrapper->sprite->copyTransform(*display);
    return wrapper;
}

void bitmapDisplayComponent(Entity* entity, const Conversion& how, bool asContainer) {
    const Ref<Display> display = entity ? entity->get<Display>() : nullptr;
    if (!display || !display->displayObject) return;
    const auto wrapper =
        asContainer ? convertToBitmapSprite(display->displayObject, how) : convertToBitmap(display->displayObject, how);
    // The component refers to the new object whether or not it was swapped in. Without swap, the
    // old art also remains in the tree.
    if (asContainer) display->displayObject = wrapper->sprite;
    else display->displayObject = wrapper->bitmap;
}

// --- Sizes and positions

void customBounceTransition(Tween& tween, Object* target, Bounce bounce) {
    struct Step {
        double scale, begins, seconds; // Fractions of the whole bounce.
    };
    constexpr double part = 2. / 9;
    // Each step begins where the one before it ends, and the lengths add up to 3/9 + 3 * 2/9 = 1.
    // A bounce of 0.9 seconds starts its steps at 0, 0.3, 0.5 and 0.7. The last scale is 1, so the
    // target settles at bounce.scale.
    const Step steps[] = {{bounce.overshoot, 0, 3. / 9}, {0.9, 3. / 9, part}, {1.05, 5. / 9, part}, {1, 7. / 9, part}};
    for (const Step& step : steps) {
        Targets to;
        // An axis other than "x" or "y" scales both.
        if (bounce.axis != "y") to.push_back({"scaleX", step.scale * bounce.scale});
        if (bounce.axis != "x") to.push_back({"scaleY", step.scale * bounce.scale});
        TweenOptions options{.ease = Ease::Linear, .delay = step.begins * bounce.seconds};
        // Only the last step carries the callback. The comparison needs the loop variable to be a
        // reference, as a copy would have another address.
        if (&step == std::end(steps) - 1) options.done = std::move(bounce.done);
        tween.to(target, step.seconds * bounce.seconds, to, std::move(options));
    }
}

// Built from the size alone and relative to the object's origin, which lies at the anchor: 100 by
// 40 with "center" gives (-50, -20, 100, 40).
Rectangle getBounds(const DisplayObject* display, std::string_view anchor) {
    const auto place = DisplayPositions::find(anchor);
    if (!display || !place) return {};
    const double width = display->width(), height = display->height();
    return {-width * place->x, -height * place->y, width, height};
}

Point localToLocalPoint(Point point, const DisplayObject* from, const DisplayObject* to) {
    // Goes through stage coordinates, which both objects share.
    return from == to || !from || !to ? point : to->fromStage(from->toStage(point));
}

Point localToLocal(const DisplayObject* display, const DisplayObject* space) {
    // A position is already in the parent's coordinates, so that case needs no conversion.
    return display && display->parent() == space ? display->position() : localToLocalPoint({}, display, space);
}

Point mouseXY(const DisplayObject* display) {
    if (!display) return {};
    const Point turned = Matrix::turned(display->rotation()).apply(display->pointer());
    return {-turned.x * display->scaleX(), -turned.y * display->scaleY()};
}

double fitDisplayToScreen(Group* group, DisplayObject* display, Point size, bool letterbox) {
    if (!display) return 1;
    // A size of (0, 0) means the object's current one. Because the scale below replaces the old
    // one, the size should be that of the art at scale 1.
    if (size == Point{}) size = {display->width(), display->height()};
    const double width = group->shellApi->viewportWidth, height = group->shellApi->viewportHeight;
    const double scale = std::min(width / size.x, height / size.y);
    // The axis that limits the scale has no margin. A size of 500 by 400 in a viewport of 1000 by
    // 600 gives a scale of 1.5 and margins of 125 and 0.
    const Point margin{std::abs(width - size.x * scale) / 2, std::abs(height - size.y * scale) / 2};
    display->setScale(scale);
    display->setPosition(display->position() + margin);
    if (!letterbox) return scale;

    auto bars = make<Clip>();
    bars->drawing().beginFill(0);
    // Bars go on the axis with space left over: above and below, or else left and right. An exact
    // fit draws them with no width.
    if (margin.y > margin.x)
        bars->drawing().rectangle(0, 0, width, margin.y).rectangle(0, height - margin.y, width, margin.y);
    else bars->drawing().rectangle(0, 0, margin.x, height).rectangle(width - margin.x, 0, margin.x, height);
    bars->drawing().endFill();
    // Each call with letterbox adds another border entity to the group, with its bars in the
    // display's parent.
    const auto border = make<Entity>();
    border->add<Display>(bars.get(), display->parent());
    border->add<Spatial>();
    border->add<Id>("border");
    group->addSystem<RenderSystem>();
    group->addEntity(border);
    return scale;
}

} // namespace engine::DisplayUtils
