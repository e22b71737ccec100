/*
 * Sharpness of a striped bitmap is measured by counting pixels while its layer is moved by
 * fractions of a pixel, with and without scrolling and then under a slight zoom.
 */
#include "platform/display/LayerStack.h"

#include "platform/display/Bitmap.h"
#include "platform/display/Stage.h"

#include <doctest/doctest.h>

using namespace platform;

TEST_CASE("the layers of a scrolling scene keep their pixels, but creep smoothly during a zoom") {
    Turn turn;
    const auto stage = make<Stage>(20, 20);
    const auto stack = stage->add(make<LayerStack>());
    Container* const layer = stack->add(make<Container>());
    const auto striped = make<Surface>(4, 4, true, 0xFF000000);
    for (const double x : {0., 2.}) striped->fill({x, 0, 1, 4}, 0xFFFFFFFF);
    layer->add(make<Bitmap>(striped, true))->setPosition({3, 3});
    Pixels screen(20, 20);
    const auto isSharp = [&](double x) {
        layer->setX(x);
        stage->paint(screen);
        // Two white columns of four make 8 pixels, and the other 392 of 400 are black. A stripe
        // between two pixels would blend into greys and break both counts.
        return std::ranges::count(screen.data, 0xFFFFFFFF) == 8 && std::ranges::count(screen.data, 0xFF000000) == 392;
    };
    CHECK_FALSE((isSharp(0.4), isSharp(2.3)));
    stack->scrolls = true;
    for (const double x : {0.4, 2.3, 5.5, 5.8}) CHECK(isSharp(x));
    stack->setScale(1.01);
    CHECK_FALSE(isSharp(5.8));
}
