/*
 * Moves and stretches display objects using the viewport size and the deltas, the viewport's
 * excess over the design size, that ShellApi holds.
 */
#include "engine/managers/LayoutManager.h"

#include "engine/ShellApi.h"
#include "engine/util/DisplayPositionUtils.h"
#include "platform/display/Container.h"

namespace engine {

void LayoutManager::centerUI(DisplayObject* display, Axis axis) const {
    if (!display) return;
    if (axis != Y) display->setX((shellApi->viewportWidth - display->width()) / 2);
    if (axis != X) display->setY((shellApi->viewportHeight - display->height()) / 2);
}

void LayoutManager::applyOffsetToUI(DisplayObject* display) const {
    if (!display) return;
    // With a viewport 1140 wide, the delta is 180: an object at x = 900 moves to 1080, still 60
    // from the right edge. A second call would shift it again.
    if (display->x() > shellApi->viewportWidth / 2) display->setX(display->x() + shellApi->viewportDeltaX);
    if (display->y() > shellApi->viewportHeight / 2) display->setY(display->y() + shellApi->viewportDeltaY);
}

void LayoutManager::pinToEdge(DisplayObject* display, std::string_view edge, Point margins) const {
    DisplayPositionUtils::position(display, edge, shellApi->viewport(), margins);
}

void LayoutManager::fitUI(Container* container) const {
    if (!container) return;
    // Half the delta keeps the content centred: 180 extra units move it by 90. This too adds up if
    // repeated.
    if (Ref<DisplayObject> content = container->getChildByName("content"))
        content->setPosition(content->position() + Point{shellApi->viewportDeltaX, shellApi->viewportDeltaY} * 0.5);
    if (Ref<DisplayObject> background = container->getChildByName("bg")) {
        background->setWidth(shellApi->viewportWidth);
        background->setHeight(shellApi->viewportHeight);
    }
}

} // namespace engine
