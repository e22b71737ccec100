/*
 * Turns a position name into fractions of the area's size and computes coordinates from them, with
 * margins and an offset added. The functions differ in what they put on that point: the matching
 * point of the object's box, or the object's bare origin. The scaling functions set a uniform
 * scale first and centre afterwards, because centring depends on the final size.
 */
#include "engine/util/DisplayPositionUtils.h"

#include "engine/components/Display.h"
#include "engine/components/Edge.h"
#include "engine/components/Spatial.h"
#include "engine/util/DisplayUtils.h"
#include "engine/util/PointUtils.h"

#include <cmath>

namespace engine::DisplayPositionUtils {

using PointUtils::multiply;

namespace {

// Margins point inward: positive from the left and top, negative from the right and bottom.
Point inward(Point margins, Point place) { return multiply(margins, {1 - 2 * place.x, 1 - 2 * place.y}); }

Point sizeOf(const DisplayObject* display) { return {display->width(), display->height()}; }

// Scaling works with absolute values, so the sign has to be put back here: a scaleX of -2 with a
// size of 1.5 becomes -1.5.
void setScales(DisplayObject* display, double size) { // Preserves mirroring.
    display->setScale(std::copysign(size, display->scaleX()), std::copysign(size, display->scaleY()));
}

} // namespace

void position(DisplayObject* display, std::string_view name, Point area, Point margins, Point offset) {
    const auto place = DisplayPositions::find(name);
    if (display && place)
        display->setPosition(multiply(area - sizeOf(display), *place) + inward(margins, *place) + offset);
}

// Places the origin itself and ignores the object's size. The name is checked here because
// getPosition answers (0, 0) for an unknown one, which would move the object.
void positionAbsolute(DisplayObject* display, std::string_view name, Point area, Point margins, Point offset) {
    if (display && DisplayPositions::find(name)) display->setPosition(getPosition(name, area, margins, offset));
}

Point getPosition(std::string_view name, Point area, Point margins, Point offset) {
    const auto place = DisplayPositions::find(name);
    return place ? multiply(area, *place) + inward(margins, *place) + offset : Point{};
}

void positionEntity(Entity* entity, std::string_view name, Point area, Point offset, std::string_view anchor) {
    const auto place = DisplayPositions::find(name);
    if (!place || !entity || !entity->has<Spatial>()) return;
    const DisplayObject* object = entity->has<Display>() ? entity->get<Display>()->displayObject.get() : nullptr;
    if (!object && !entity->has<Edge>()) return;
    // The Edge wins if the entity has both. An unknown anchor gives an empty box, which puts the
    // entity's origin on the named point.
    const Rectangle box =
        entity->has<Edge>() ? entity->get<Edge>()->rectangle : DisplayUtils::getBounds(object, anchor);
    // This is the point of the box, relative to the entity, that must meet the same point of the
    // area. For a box of 100 by 40 at (-50, -20) and "bottomRight" it is (50, 20), so an area of
    // 800 by 600 puts the entity at (750, 580).
    const Point held = Point{box.x, box.y} + multiply({box.width, box.height}, *place);
    entity->get<Spatial>()->setPosition(multiply(area, *place) - held + offset);
}

void fitToDimensions(DisplayObject* display, Point area, bool center) {
    if (!display) return;
    // Stretches each axis on its own to learn the scale it would need, then applies the smaller
    // one to both. Art of 200 by 100 at scale 1 in an area of 100 by 100 gets 0.5 and 1, and ends
    // up 100 by 50.
    display->setWidth(area.x);
    display->setHeight(area.y);
    setScales(display, std::min(std::abs(display->scaleX()), std::abs(display->scaleY())));
    if (center) centerWithinDimensions(display, area);
}

void fillDimensions(DisplayObject* display, Point area) {
    if (!display) return;
    display->setWidth(area.x);
    display->setHeight(area.y);
    setScales(display, std::max(std::abs(display->scaleX()), std::abs(display->scaleY())));
}

void fitToSingleDimension(DisplayObject* display, double size, bool byWidth) {
    if (!display) return;
    if (byWidth) display->setWidth(size);
    else display->setHeight(size);
    setScales(display, std::abs(byWidth ? display->scaleX() : display->scaleY()));
}

void fitToStage(DisplayObject* display, Point design, Point stage, bool center) {
    const double scale = std::min(stage.x / design.x, stage.y / design.y);
    // At a scale of exactly 1 nothing happens, not even centring.
    if (!display || scale == 1) return;
    // Measured before the scale is set, so the result holds for art that is at scale 1 on entry.
    const Point size = sizeOf(display) * scale;
    display->setScale(scale);
    if (center) centerWithinDimensions(display, stage, size);
}

void centerWithinDimensions(DisplayObject* display, Point area) {
    if (display) centerWithinDimensions(display, area, sizeOf(display));
}

void centerWithinDimensions(DisplayObject* display, Point area, Point size) {
    if (display) display->setPosition((area - size) * 0.5);
}

void centerWithinArea(DisplayObject* display, Point area, const DisplayObject* reference) {
    if (!display) return;
    const Rectangle box = (reference ? reference : display)->bounds(display->parent());
    const Point shift = area * 0.5 - box.center(), size = sizeOf(display);
    // An axis on which the object is exactly as large as the area stays put. With a reference, the
    // object moves by what would centre the reference's bounds.
    display->setPosition({display->x() + (area.x == size.x ? 0 : shift.x), //
                          display->y() + (area.y == size.y ? 0 : shift.y)});
}

} // namespace engine::DisplayPositionUtils
