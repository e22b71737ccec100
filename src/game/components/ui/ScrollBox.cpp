/*
 * Lays a strip along each end of the area and turns a pointer inside one into a signed velocity.
 * The strips are stored, so a change to `area`, `buffer` or `offset` has no effect until
 * createScrollAreas runs again.
 */
#include "game/components/ui/ScrollBox.h"

namespace game {

ScrollBox::ScrollBox(DisplayObject* container, const Rectangle& area, double buffer, int rate, bool isHorizontal,
                     double offset)
    : container(container), area(area), buffer(buffer), rate(rate), isHorizontal(isHorizontal), offset(offset) {
    createScrollAreas();
}

void ScrollBox::createScrollAreas(const std::optional<Rectangle>& newArea, std::optional<double> newBuffer) {
    area = newArea.value_or(area);
    buffer = newBuffer.value_or(buffer);
    if (isHorizontal) {
        min = {area.x - offset, area.y, buffer, area.height};
        max = {area.width - buffer + offset, area.y, buffer, area.height};
    } else {
        min = {area.x, area.y - offset, area.width, buffer};
        max = {area.x, area.height - buffer + offset, area.width, buffer};
    }
}

double ScrollBox::velocityAt(Point pointer) const {
    const auto depthIn = [&](const Rectangle& strip) {
        return isHorizontal ? (pointer.x - strip.x) / strip.width : (pointer.y - strip.y) / strip.height;
    };
    const double fastest = reverse ? -rate : rate;
    // Depth is measured from a strip's start, so the near strip inverts it. With a strip from 0 to
    // 10 and a rate of 10, a pointer at 2 gives -10 * (1 - 0.2) = -8.
    if (min.contains(pointer)) return -fastest * (1 - depthIn(min));
    return max.contains(pointer) ? fastest * depthIn(max) : 0;
}

} // namespace game
