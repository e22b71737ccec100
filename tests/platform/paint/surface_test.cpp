/*
 * Checks pixel access, clipped copies, counted claims, size limits and dissolving of a surface.
 * The cases open a Turn before they make a surface, change it, and read the result back through
 * pixel32() or the raw pixel data. Colours are written as 0xAARRGGBB.
 */
#include "platform/paint/Surface.h"

#include <doctest/doctest.h>

using namespace platform;

TEST_CASE("reading and writing pixels") {
    Turn turn;
    auto surface = make<Surface>(3, 2, true, 0);
    surface->setPixel32(1, 1, 0x80FF0000);
    CHECK(surface->pixel32(1, 1) == 0x80FF0000);
    CHECK(surface->pixel(1, 1) == 0xFF0000);
    for (auto [x, y] : {std::pair{-1, 0}, {0, -1}, {3, 0}, {0, 2}, {0, 0}}) CHECK(surface->pixel32(x, y) == 0);
    surface->setPixel32(0, 0, 0x00FFFFFF);
    CHECK(surface->pixel(0, 0) == 0);
    auto opaque = make<Surface>(1, 1, false, 0);
    CHECK(opaque->pixel32(0, 0) == 0xFF000000);
}

TEST_CASE("a copy takes what lies in both surfaces") {
    Turn turn;
    auto from = make<Surface>(4, 4, true, 0xFF0000FF), to = make<Surface>(4, 4, true, 0);
    to->copy(*from, {-2, 3, 100, 100}, {1, 1}); // its pixel (0, 3) comes to (3, 1)
    for (int y = 0; y < 4; ++y)
        for (int x = 0; x < 4; ++x) CHECK((to->pixel32(x, y) != 0) == (x == 3 && y == 1));
    // Copied onto itself with an offset of (-1, 1), the one filled pixel at (3, 1) comes to (2,
    // 2).
    to->copy(*to, {0, 0, 4, 4}, {-1, 1});
    CHECK(to->pixel32(2, 2) == 0xFF0000FF);
}

TEST_CASE("pixels are freed when the last claim is released") {
    Turn turn;
    auto surface = make<Surface>(2, 2);
    std::weak_ptr<Pixels> pixels = surface->pixels();
    // Creation counts as a claim too, so two dispose() calls free the pixels, and the third must
    // do nothing.
    surface->claim();
    surface->dispose();
    CHECK_FALSE(surface->disposed());
    surface->dispose();
    surface->dispose();
    CHECK(surface->disposed());
    CHECK(pixels.expired());
    CHECK(surface->pixel32(0, 0) == 0);
}

TEST_CASE("surfaces of an impossible size have one pixel") {
    Turn turn;
    CHECK(make<Surface>(100'000, 100'000)->width() == 1);
    CHECK(make<Surface>(0, -5)->height() == 1);
}

TEST_CASE("a picture dissolves cell by cell") {
    Turn turn;
    const auto left = [](double share) {
        auto surface = make<Surface>(50, 30, true, 0xFFFFFFFF);
        surface->dissolve(share, 10, 10);
        int pixels = 0;
        for (uint32_t pixel : surface->pixels()->data) pixels += pixel != 0;
        return pixels;
    };
    CHECK(left(0) == 1500);
    // A grid of 10 by 10 has cells of 5 by 3 pixels; 30 of its 100 cells take 450 of the 1500
    // pixels.
    CHECK(left(0.3) == 1050);
    CHECK(left(1) == 0);
}
