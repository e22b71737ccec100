/*
 * A stage is changed at random and painted twice after each step, once into a frame that keeps its
 * pixels and once in full, and both must match exactly. At the end, the amount that paint reports
 * as repainted is checked too.
 */
#include "platform/base/random.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Darkness.h"
#include "platform/display/Stage.h"
#include "platform/paint/RetainedFrame.h"

#include <doctest/doctest.h>

using namespace platform;

TEST_CASE("a retained frame repaints only what has changed, and ends up like a full repaint") {
    Turn turn;
    // A fixed seed gives the same run each time, so a failing step can be repeated.
    seedRandom(5);
    const auto below = [](int limit) { return static_cast<int>(randomUnit() * limit); };
    const auto stage = make<Stage>(200, 200);
    const auto surface = make<Surface>(12, 12, true, 0xFFFF0000);
    stage->add(make<Bitmap>(surface))->setPosition({90, 90});
    const auto addSquare = [&] {
        const auto square = make<Container>();
        // At 0.7 the squares show what lies below, so a wrong order or a missed overlap changes
        // pixels.
        square->drawing().beginFill(static_cast<Color>(below(0xFFFFFF)), 0.7).rectangle(0, 0, 30, 30).endFill();
        square->setPosition({double(below(190)), double(below(190))});
        stage->addAt(square, below(stage->numChildren()));
    };
    for (int i = 0; i < 12; ++i) addSquare();
    const auto darkness = make<Darkness>(Point{150, 150}, 0x80000000);
    stage->add(darkness);

    RetainedFrame frame(200, 200);
    Pixels whole(200, 200);
    for (int step = 0; step < 300; ++step) {
        // Any child may be picked, including the bitmap and the darkness, and earlier steps may
        // have hidden, faded or blurred it.
        const Ref<DisplayObject> child = stage->childAt(below(stage->numChildren()));
        switch (below(9)) {
        case 0: addSquare(); break;
        case 1: child->setVisible(!child->visible()); break;
        case 2: child->setX(below(190)); break;
        case 3: child->setAlpha(randomUnit()); break;
        case 4: stage->setIndex(child, below(stage->numChildren())); break;
        case 5: surface->setPixel32(below(12), below(12), 0xFF00FF00); break;
        case 6: child->setFilters({Filter::blur(below(6), 2)}); break;
        // Makes the paint after the switch follow one with no change in between.
        case 7: stage->paint(frame); break;
        case 8: darkness->set(0x80000000, {{{double(below(150)), 75}, 30, true, 0, 0x80000000}}); break;
        }
        stage->paint(frame);
        stage->paint(whole);
        // Stops at the first difference, since later steps would build on a frame that is already
        // wrong.
        REQUIRE(frame.pixels().data == whole.data);
    }

    // Repeated paints let the frame settle; after that an unchanged stage must cost nothing.
    for (int i = 0; i < 10; ++i) stage->paint(frame);
    CHECK(stage->paint(frame) == 0);
    addSquare();
    // The new square has 900 pixels. The limit of 1600 leaves room for a margin, but is far below
    // the 40000 of the whole stage.
    CHECK(stage->paint(frame) < 40 * 40);
}
