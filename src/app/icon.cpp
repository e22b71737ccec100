/*
 * Paints a small picture in memory: the shapes go, back to front, onto a stage that no window
 * shows, and the stage is then copied into pixels.
 */
#include "app/icon.h"

#include "platform/display/Stage.h"

namespace app {

platform::Pixels drawIcon() {
    using namespace platform;
    constexpr int size = 128;
    constexpr Color sky = 0x9FE0F5, sun = 0xFFC94D, sand = 0xF7DC9B, sea = 0x2FA5D6, bark = 0x9A6238, leaf = 0x3DA850;
    const auto stage = make<Stage>(size, size);
    Drawing& drawing = stage->add(make<Container>())->drawing();
    drawing.beginFill(sky).rectangle(0, 0, size, size).endFill();
    drawing.beginFill(sun).circle(108, 20, 12).endFill();
    // Only the top of this circle stays in view: it rises to y = 80 (146 - 66), and the sea drawn
    // next covers it from y = 106 down.
    drawing.beginFill(sand).circle(64, 146, 66).endFill();
    drawing.beginFill(sea).rectangle(0, 106, size, 22).endFill();
    drawing.lineStyle(9, bark).moveTo(68, 88).curveTo(70, 62, 60, 42);
    // The control point lies 8 above the tip or the crown at y = 40, whichever is higher, so the
    // leaf arches: tip (24, 52) gives (42, 32).
    for (const Point tip : {Point{24, 52}, {32, 22}, {78, 16}, {96, 52}})
        drawing.lineStyle(11, leaf).moveTo(60, 40).curveTo((60 + tip.x) / 2, std::min(tip.y, 40.0) - 8, tip.x, tip.y);
    Pixels icon(size, size);
    stage->paint(icon);
    return icon;
}

} // namespace app
