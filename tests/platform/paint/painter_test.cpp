/*
 * Checks the painter as a whole: images, layers, masks, the cache, the skipping of hidden parts,
 * tiles and blending. The recurring method is comparison: a Painter that lives through several
 * frames must give the picture that painted() makes in one go from the same commands. For the
 * cache, the bytes it holds show whether images were reused, added or evicted. Calls whose result
 * is ignored are there to bring the cache into a certain state.
 */
#include "drawings.h"
#include "platform/paint/blend.h"
#include "platform/paint/pixelMath.h"

#include <doctest/doctest.h>
#include <random>

using namespace platform;
using Kind = DrawList::Kind;

namespace {
const SharedArt square = artOf({filled(rectangle(0, 0, 4, 4), 0xFF0000FF)});

// An image that is large enough for an opacity map: empty on the left, opaque on the right but for one pinhole, and
// with a lone dot in the empty part.
Pixels wall(Color color) {
    Pixels pixels(300, 200);
    for (int y = 0; y < pixels.height; ++y) std::fill(pixels.row(y) + 128, pixels.row(y) + pixels.width, color);
    pixels.row(63)[223] = 0;
    pixels.row(128)[64] = color;
    return pixels;
}

// Compares channel by channel, so that a small error in a high byte does not look huge. Both
// images must have the same size, as the index runs over the first one's data; the casts to int
// keep the difference signed.
int largestDifference(const Pixels& a, const Pixels& b) {
    int largest = 0;
    for (size_t i = 0; i < a.data.size(); ++i)
        for (int shift : {0, 8, 16, 24})
            largest = std::max(largest, std::abs(int(a.data[i] >> shift & 255) - int(b.data[i] >> shift & 255)));
    return largest;
}
} // namespace

TEST_CASE("images") {
    Pixels two(2, 1);
    two.data = {0xFFFF0000, 0xFF0000FF};
    SUBCASE("in their natural size they are copied") {
        const Pixels pixels = painted({shown(two, Matrix::moved(1, 1))}, 4, 3, Quality::High);
        CHECK(pixels.row(1)[1] == 0xFFFF0000);
        CHECK(pixels.row(1)[2] == 0xFF0000FF);
        CHECK(pixels.row(1)[0] + pixels.row(1)[3] + pixels.row(0)[1] + pixels.row(2)[1] == 0);
    }
    SUBCASE("magnified they are filtered bilinearly unless smoothing is off") {
        // The centre of pixel 3 falls on 3.5 / 4 = 0.875 of the source, which is 0.375 of the way
        // from the first pixel's centre to the second's. That leaves 0.625 of red, 0x9F, and 0.375
        // of blue, 0x60.
        CHECK(painted({shown(two, Matrix::scaled(4, 4))}, 8, 4, Quality::High).row(1)[3] == 0xFF9F0060);
        CHECK(painted({shown(two, Matrix::scaled(4, 4), false)}, 8, 4, Quality::High).row(1)[3] == 0xFFFF0000);
    }
    SUBCASE("minified, all their pixels contribute") {
        Pixels stripes(64, 64, 0xFF000000);
        // Two of every four columns are white, and a target pixel takes in eight columns, so the
        // true average is half of 255. Picking single source pixels would give black or white
        // instead.
        for (int y = 0; y < 64; ++y)
            for (int x = 0; x < 64; x += 4) stripes.row(y)[x + 1] = stripes.row(y)[x + 2] = 0xFFFFFFFF;
        for (uint32_t pixel : painted({shown(stripes, Matrix::scaled(0.125, 0.125))}, 8, 8, Quality::High).data)
            CHECK(std::abs(int(blueOf(pixel)) - 128) < 20);
    }
    SUBCASE("side by side they leave neither gap nor overlap") {
        // At half opacity both mistakes show: a gap would leave less than 0x80 and an overlap
        // about 0xC0. At 0.7 the pictures meet at 3 × 0.7 = 2.1, in the middle of the row.
        Pixels half(3, 3, 0x80000000);
        for (double scale : {1.5, 0.7, 2.3}) {
            const Matrix left = Matrix::scaled(scale, scale);
            const Pixels pixels =
                painted({shown(half, left), shown(half, left * Matrix::moved(3, 0))}, 4, 1, Quality::High);
            for (uint32_t pixel : pixels.data) CHECK(pixel == 0x80000000);
        }
    }
}

TEST_CASE("a layer is faded as a whole") {
    const Commands commands{{.kind = Kind::Layer, .color = {.alphaFactor = 0.5f}},
                            shown(square),
                            shown(square, Matrix::moved(2, 0)),
                            {.kind = Kind::End}};
    const Pixels pixels = painted(commands, 6, 1);
    // The squares overlap in columns 2 and 3. Fading them one by one would make those columns
    // denser than 0x80.
    for (uint32_t pixel : pixels.data) CHECK(pixel == 0x80000080);
}

TEST_CASE("a mask lets through what lies under its fills, however faint") {
    // The fill has an alpha of 0 and still opens the mask, while the stroke along the border is
    // opaque and opens nothing.
    const auto mask = artOf({filled(rectangle(1, 1, 2, 2), 0x00FFFFFF), lined(rectangle(0, 0, 4, 4), 2)});
    const Pixels pixels =
        painted({{.kind = Kind::Mask}, shown(mask), {.kind = Kind::Masked}, shown(square), {.kind = Kind::End}}, 4, 4);
    for (int y = 0; y < 4; ++y)
        for (int x = 0; x < 4; ++x) CHECK((pixels.row(y)[x] != 0) == (x > 0 && x < 3 && y > 0 && y < 3));
}

TEST_CASE("objects without a size in one direction are skipped") {
    // A factor of 0 makes the matrix impossible to invert, so there is no way back from a pixel to
    // a point of the object.
    CHECK(
        painted({shown(square, Matrix::scaled(0, 1)), shown(Pixels(1, 1, ~0u), Matrix::scaled(1, 0))}, 1, 1).data[0] ==
        0);
}

TEST_CASE("the raster cache") {
    Painter painter;
    const auto art =
        artOf({filled(polygon({{-9, -7}, {8, -5}, {2, 9}}), 0xFF4080C0), lined(rectangle(-4, -4, 8, 8), 1.5)});
    // Paints a frame with the long-lived painter and tells whether it equals a fresh painting to
    // the last bit. As the painter keeps its cache, the order and number of calls matter.
    const auto shows = [&painter](const Commands& commands) {
        DrawList list;
        list.commands = commands;
        Pixels pixels(40, 40);
        painter.paint(list, pixels);
        return pixels.data == painted(commands, 40, 40, Quality::High).data;
    };
    const auto turned = [&](int angle) { return shown(art, Matrix::moved(20, 20) * Matrix::turned(angle)); };

    SUBCASE("new art and art at rest are rasterised exactly") {
        CHECK(shows({turned(0), turned(30)}));
        // The results are ignored: while the art turns, it need not match exactly. The ten frames
        // at 45 degrees that follow give it time to come to rest.
        for (int angle = 1; angle < 20; ++angle) shows({turned(angle)});
        for (int i = 0; i < 10; ++i) shows({turned(45)});
        CHECK(shows({turned(45)}));
    }
    SUBCASE("rotating art is not rasterised again") {
        // Many frames at rest fill the cache first, so that the later comparison would reveal an
        // image added for a new angle.
        for (int i = 0; i < 50; ++i) shows({turned(0)});
        const size_t before = painter.cacheBytes();
        for (int angle = 3; angle < 100; ++angle) shows({turned(angle)});
        CHECK(painter.cacheBytes() <= before);
    }
    SUBCASE("only the visible part of large scrolling art is rasterised, and only once") {
        const auto land = artOf({filled(rectangle(0, 0, 4000, 4000), 0xFF60A040)});
        const auto scrolled = [&](double x) { return shown(land, Matrix::moved(-1000 - x, -1000)); };
        // Steps of a third of a pixel make the land scroll through fractional positions, not only
        // whole ones.
        for (int x = 0; x < 10; ++x) shows({scrolled(x / 3.)});
        const size_t before = painter.cacheBytes();
        for (int x = 10; x < 30; ++x) CHECK(shows({scrolled(x / 3.)}));
        CHECK(painter.cacheBytes() <= before);
        // An image of the whole land would take 4000 × 4000 × 4 bytes, 64 million, against a limit
        // of 4 MiB here.
        CHECK(before < 4 << 20);
    }
    SUBCASE("a filtered object keeps its cached image while it moves, and gets a new one when it changes") {
        const Filters filters{Filter::glow(), Filter::dropShadow()};
        const auto filtered = [&](double x, SharedArt inside, uint64_t look) {
            const Matrix matrix = Matrix::moved(x, 15.3);
            // The object number stays 7 throughout and only the revision announces new content.
            // The bounds remain those of the first art, so whatever is put inside must fit into
            // them, as the square from -5 to 4 does.
            return Commands{{.kind = Kind::Layer,
                             .matrix = matrix,
                             .layer = {.filters = &filters, .object = 7, .revision = look, .bounds = art->bounds}},
                            shown(std::move(inside), matrix),
                            {.kind = Kind::End}};
        };
        CHECK(shows(filtered(12.2, art, 1)));
        const size_t before = painter.cacheBytes();
        // The move of 10.5 pixels includes a fraction, and still the cache must neither grow nor
        // shrink.
        CHECK(shows(filtered(22.7, art, 1)));
        CHECK(painter.cacheBytes() == before);
        CHECK(shows(filtered(22.7, artOf({filled(rectangle(-5, -5, 9, 9), 0xFFFF0000)}), 2)));
    }
    SUBCASE("a turned and tinted picture at rest is resampled once, also while it scrolls by whole pixels") {
        DrawList::Command face = shown(wall(0xFFFF0000));
        face.pictureRevision = 1;
        face.color.greenOffset = 90;
        // Paints one frame at the given position, checks it against a fresh painting with a
        // tolerance of one level, and returns the size of the cache.
        const auto at = [&](double x) {
            face.matrix = Matrix::moved(x, 8.6) * Matrix::turned(20) * Matrix::scaled(0.1, 0.1);
            DrawList list;
            list.commands = {face};
            Pixels pixels(40, 40);
            painter.paint(list, pixels);
            CHECK(largestDifference(pixels, painted(list.commands, 40, 40, Quality::High)) <= 1);
            return painter.cacheBytes();
        };
        // As long as the position changes by thirds of a pixel, nothing may be kept.
        for (int i = 0; i < 20; ++i) CHECK(at(i / 3.) == 0);
        for (int i = 0; i < 10; ++i) at(5.3);
        const size_t resting = at(5.3);
        CHECK(resting > 0);
        // Going from 5.3 down to -13.7 in whole steps keeps the position within the pixel, so the
        // image made at rest still fits.
        for (int i = 0; i < 20; ++i) CHECK(at(5.3 - i) == resting);
    }
    SUBCASE("an area that only takes taps costs no image") {
        const auto shadow = filled(rectangle(12, 30, 9, 3), 0x40000000), area = filled(rectangle(0, 0, 40, 40), 0);
        CHECK(shows({shown(artOf({shadow, area})), shown(artOf({area}))}));
        // An image of the whole 40 × 40 area would take 6,400 bytes; the limit of 1,600 leaves
        // room for the shadow of 9 × 3 pixels alone.
        CHECK(painter.cacheBytes() < 20 * 20 * 4);
    }
    SUBCASE("images of destroyed art are evicted") {
        // The art of a frame is destroyed when the call ends. Forty images of 30 × 30 would need
        // 144,000 bytes if they all stayed, more than the 81,920 allowed below.
        for (int i = 0; i < 40; ++i) shows({shown(artOf({filled(rectangle(0, 0, 30, 30), 0xFF000000)}))});
        CHECK(painter.cacheBytes() < 20 * 32 * 32 * 4);
    }
}

TEST_CASE("skipping what is hidden or empty does not change the picture") {
    constexpr int width = 2100, height = 210; // Wide, for low bands and cells of an odd size.
    const Pixels ground(width, height, 0xFF00FF00);
    Painter painter;
    // Puts the opaque green ground behind the given commands and returns the largest deviation
    // from a fresh painting. Parts of the ground wrongly left out under a wall that does not hide
    // them would show up as a large difference.
    const auto differenceOf = [&](std::vector<DrawList::Command> front) {
        DrawList list;
        list.commands = std::move(front);
        list.commands.insert(list.commands.begin(), shown(ground));
        Pixels pixels(width, height);
        painter.paint(list, pixels);
        return largestDifference(pixels, painted(list.commands, width, height, Quality::High));
    };
    const auto difference = [&](const DrawList::Command& front) { return differenceOf({front}); };
    constexpr int rounding = 2; // Sampling may start elsewhere in the row.

    for (const Matrix& shape : {Matrix{}, Matrix::scaled(3.3, 1.2), Matrix::scaled(0.3, 0.4), Matrix::turned(10)})
        for (const double offset : {0.0, 0.5, 3.75, 4.0, 4.25, 11.5, 27.3}) {
            // The offsets lie on, just before and just after whole pixels, and the first ones
            // start the wall above the canvas, since 3 is taken off vertically.
            CAPTURE(shape.a);
            CAPTURE(offset);
            CHECK(difference(shown(wall(0xFFFF0000), Matrix::moved(offset, offset - 3) * shape)) <= rounding);
        }
    for (const ColorTransform& color :
         {ColorTransform{.alphaFactor = 0.5f}, {.alphaOffset = -100}, {.redOffset = 255, .alphaOffset = 100}}) {
        DrawList::Command tinted = shown(wall(0xFFFF0000));
        tinted.color = color;
        CHECK(difference(tinted) == 0);
    }
    SUBCASE("not even of what an opaque light shines on") {
        // Under Add an opaque red pixel over green gives yellow, so opacity alone does not mean
        // that the ground is hidden.
        const DrawList::Command layer{.kind = Kind::Layer, .layer = {.blend = Blend::Add}}, end{.kind = Kind::End};
        CHECK(differenceOf({layer, shown(wall(0xFFFF0000)), end}) == 0);
    }
    SUBCASE("not even after an image has changed in place") {
        const auto image = std::make_shared<Pixels>(wall(0xFFFF0000));
        CHECK(difference({.kind = Kind::Picture, .picture = image, .pictureRevision = 1}) == 0);
        // Reversing moves the empty part from the left to the right in the same object. The
        // address stays the same, so the higher revision below is what tells the two states apart.
        std::ranges::reverse(image->data);
        CHECK(difference({.kind = Kind::Picture, .picture = image, .pictureRevision = 2}) == 0);
    }
}

TEST_CASE("a tile shows the strokes and curves that reach into it from outside") {
    Path spike, bulge;
    spike.moveTo({2, 20}), spike.lineTo({24, 24}), spike.lineTo({2, 28});
    // The curve starts and ends at x 60 but swings out to 60 / 4 + 10 / 2 + 60 / 4 = 35, so tiles
    // without an end point in them must show it.
    bulge.moveTo({60, 2}), bulge.curveTo({10, 8}, {60, 14});
    Figure mitred = lined(spike, 8), fixed = lined(rectangle(4, 52, 22, 2), 12, 0xFF00FF00);
    // The limit has to be generous for the sharp corner at (24, 24): its mitre reaches about 22
    // pixels beyond, to x 46, across several tiles.
    mitred.stroke.join = Stroke::MiterJoin, mitred.stroke.miterLimit = 10;
    fixed.stroke.noHorizontalScale = fixed.stroke.noVerticalScale = true;
    Path islands = rectangle(1, 36, 5, 5);
    islands.add({50, 36, 5, 5});
    const SharedArt art = artOf({mitred, fixed, filled(bulge, 0xFFFF0000), filled(islands, 0xFF0000FF)});

    constexpr int size = 64, tileSize = 8;
    const Pixels whole = painted({shown(art)}, size, size, Quality::Best);
    Pixels joined(size, size);
    for (int top = 0; top < size; top += tileSize)
        for (int left = 0; left < size; left += tileSize) {
            // Moving the art by the negative corner of the tile brings that part of it to the
            // origin of a small canvas of its own.
            const Pixels tile = painted({shown(art, Matrix::moved(-left, -top))}, tileSize, tileSize, Quality::Best);
            for (int y = 0; y < tileSize; ++y) std::copy_n(tile.row(y), tileSize, joined.row(top + y) + left);
        }
    CHECK(largestDifference(joined, whole) <= 16); // One sample that lies exactly on an edge.
}

TEST_CASE("a row of any length is blended exactly like single pixels") {
    std::minstd_rand random(1);
    // One draw has only 31 bits, so a second one, shifted, fills the top of the alpha.
    // Premultiplying keeps the colour channels within the alpha, as blending expects.
    const auto randomPixel = [&] { return premultiplied(uint32_t(random() << 16 ^ random())); };
    for (const uint32_t alpha : {255u, 100u})
        for (int count = 0; count < 24; ++count) {
            std::vector<uint32_t> source(24), target(24);
            std::ranges::generate(source, randomPixel);
            std::ranges::generate(target, randomPixel);
            std::vector<uint32_t> expected = target;
            // Only the first count pixels change. The buffers hold 24 and count stops at 23, so at
            // least one pixel behind the row must stay as it was, and a count of 0 must write
            // nothing.
            for (size_t i = 0; i < size_t(count); ++i) expected[i] = over(faded(source[i], alpha), target[i]);
            blendRow(Blend::Normal)(source.data(), target.data(), count, alpha);
            CHECK(target == expected);
        }
}

TEST_CASE("blend modes") {
    const uint32_t below = 0xFF804020, upper = premultiplied(0x80FF8000);
    const auto blended = [&](Blend blend) {
        return painted(
                   {{.kind = Kind::Layer, .layer = {.blend = blend}}, shown(Pixels(3, 1, upper)), {.kind = Kind::End}},
                   3, 1, Quality::Low, below)
            .data[2];
    };
    // For Normal, the red of the premultiplied upper colour is 0x80 and half of the ground's 0x80
    // shines through, 0x40, which makes 0xC0. Alpha keeps the ground in proportion to the upper
    // alpha, 0x80, and Erase keeps the rest, 0x7F.
    const std::pair<Blend, uint32_t> expected[] = {
        {Blend::Normal, 0xFFC06010},   {Blend::Multiply, 0xFF803010}, {Blend::Screen, 0xFFC07020},
        {Blend::Lighten, 0xFFC06020},  {Blend::Darken, 0xFF804010},   {Blend::Difference, 0xFF804020},
        {Blend::Add, 0xFFFF8020},      {Blend::Subtract, 0xFF000020}, {Blend::Invert, 0xFF808080},
        {Blend::Alpha, 0x80402010},    {Blend::Erase, 0x7F402010},    {Blend::Overlay, 0xFFC04010},
        {Blend::HardLight, 0xFFC04110}};
    for (auto [blend, color] : expected) {
        CAPTURE(int(blend));
        const uint32_t got = blended(blend);
        for (int shift = 0; shift < 32; shift += 8)
            CHECK(std::abs(int(got >> shift & 255) - int(color >> shift & 255)) <= 1);
    }
}
