/*
 * Display objects are drawn into surfaces and single pixels are read back. The tests cover what a
 * snapshot leaves out, drawing a surface into itself, painting put off until the pixels are read,
 * masks in various places of the tree, and filtered bitmaps whose pixels change. The small helpers
 * build coloured squares and transparent canvases, with low quality so that exact colours can be
 * compared.
 */
#include "platform/display/Bitmap.h"
#include "platform/display/Shape.h"
#include "platform/display/Stage.h"
#include "platform/display/snapshot.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {
Container* square(Container& in, double x, double y, double size, Color color) {
    // The parent keeps the new box; the plain pointer returned is good only as long as something
    // holds the object.
    auto* box = in.add(make<Container>());
    box->setPosition({x, y});
    box->drawing().beginFill(color).rectangle(0, 0, size, size).endFill();
    return box;
}
Ref<Surface> canvas(int width = 40, int height = 20) { return make<Surface>(width, height, true, 0); }
constexpr SnapshotOptions hard{.quality = Quality::Low};
} // namespace

TEST_CASE("a snapshot shows the object without its own transform and colour") {
    Turn turn;
    auto box = make<Container>();
    square(*box, 0, 0, 10, 0xFF0000);
    auto* hidden = square(*box, 10, 0, 10, 0x00FF00);
    box->setPosition({500, 500});
    box->setAlpha(0.2);
    box->setVisible(false);
    // Position, alpha, visibility and mask are box's own state and must not affect its picture.
    // Its child's visibility does count, so hidden is not drawn.
    box->setMask(hidden);
    hidden->setVisible(false);
    auto picture = canvas();
    drawInto(*picture, *box, Matrix::scaled(2, 1), hard);
    // Scaled by 2 across, the red square covers x 0 to 19 and y 0 to 9, so this is its last pixel.
    // The next check falls where hidden would be, the one after just below the square.
    CHECK(picture->pixel32(19, 9) == 0xFFFF0000);
    CHECK(picture->pixel32(25, 5) == 0);
    CHECK(picture->pixel32(5, 10) == 0);

    SnapshotOptions part = hard;
    part.clip = {0, 0, 5, 20};
    // Takes the red away and adds full blue, so the red square is drawn as blue.
    part.color = {.redFactor = 0, .blueOffset = 255};
    drawInto(*picture, *box, {}, part); // over what is there
    CHECK(picture->pixel32(4, 5) == 0xFF0000FF);
    // Outside the 5-pixel clip the red of the first drawing remains.
    CHECK(picture->pixel32(6, 5) == 0xFFFF0000);
}

TEST_CASE("a surface may be drawn into itself") {
    auto picture = canvas();
    picture->setPixel32(0, 0, 0xFFFF0000);
    drawInto(*picture, *make<Bitmap>(picture), Matrix::moved(1, 0), hard);
    CHECK(picture->pixel(1, 0) == 0xFF0000);
    // Reading pixels that this same drawing had already written would smear the red on to here.
    CHECK(picture->pixel(2, 0) == 0);
}

TEST_CASE("a snapshot that is painted when it is read shows what there was") {
    Turn turn;
    // Each row of the matrix has four factors and an offset. The source's colours are dropped, red
    // comes from the offset and alpha is kept, so a blue square turns red with 255 and black with
    // 0.
    const auto recoloured = [](float red) {
        return Filter{.kind = Filter::ColorMatrix,
                      .matrix = {0, 0, 0, 0, red, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1}};
    };
    auto box = make<Container>();
    auto* left = square(*box, 0, 0, 10, 0x0000FF);
    left->setFilters({recoloured(255)});
    auto surface = make<Surface>(10, 10, true, 0);
    surface->setPixel32(0, 0, 0xFF00FF00);
    auto* right = box->add(make<Bitmap>(surface));
    right->setPosition({10, 0});

    // From here on drawInto may put off the painting, so each picture must remember its sources as
    // they are at the call. The switch is global and has to be turned off again.
    paintOnlyWhatIsRead(true);
    auto filtered = canvas(), whole = canvas(), disposed = canvas();
    drawInto(*filtered, *left, {}, hard);
    drawInto(*whole, *box, {}, hard);
    drawInto(*disposed, *left, {}, hard);
    // Thrown away before it was read, so nothing may be painted into it later.
    disposed->dispose();
    left->setFilters({recoloured(0)});
    left->drawing().clear();
    surface->setPixel32(0, 0, 0xFFFFFFFF);
    // Releases the whole tree, so left and right must not be used after this line.
    box = nullptr;
    paintOnlyWhatIsRead(false);
    CHECK(filtered->pixel32(5, 5) == 0xFFFF0000);
    CHECK(whole->pixel32(5, 5) == 0xFFFF0000);
    CHECK(whole->pixel32(10, 0) == 0xFF00FF00);
    CHECK(disposed->pixel32(5, 5) == 0);
}

TEST_CASE("a mask clips from anywhere in the tree, and is not drawn") {
    Turn turn;
    auto stage = make<Stage>(40, 20);
    auto* layer = stage->add(make<Container>());
    auto* elsewhere = stage->add(make<Container>());
    layer->setPosition({10, 0});
    auto* art = square(*layer, 0, 0, 20, 0xFF0000);
    square(*art, 0, 10, 20, 0x0000FF);
    const auto look = [&] { // at the left, the middle and the right of the stage's upper half
        auto picture = canvas();
        drawInto(*picture, *stage, {}, hard);
        std::string colors;
        // Red gives r, an empty pixel a dot and any other colour a question mark, which would
        // betray a mask that gets drawn.
        for (int x : {12, 20, 28}) colors += picture->pixel(x, 5) == 0xFF0000 ? 'r' : picture->pixel(x, 5) ? '?' : '.';
        return colors;
    };
    CHECK(look() == "rrr");

    // doctest runs the test anew for each subcase, with the lines before and after shared. Each
    // mask covers x 17 to 22 of the stage, here 10 + 7 and 6 wide, so of the three points only 20
    // stays red.
    SUBCASE("as a sibling") { art->setMask(square(*layer, 7, 0, 6, 0x00FF00)); }
    SUBCASE("in another container, scaled") {
        // Doubled, 8.5 becomes 17 and 3 becomes 6: the same area as before.
        elsewhere->setScale(2);
        art->setMask(square(*elsewhere, 8.5, 0, 3, 0x00FF00));
    }
    SUBCASE("inside the object that it masks, faded out") {
        auto* mask = square(*art, 7, 0, 6, 0x00FF00);
        // The mask's shape clips, whatever its alpha.
        mask->setAlpha(0);
        art->setMask(mask);
    }
    SUBCASE("without a parent, as if a sibling") {
        auto away = make<Container>();
        // The Ref must be taken before the mask leaves its parent, which may have been its only
        // holder. After the subcase it is up to art to keep the mask, which is used again below.
        Ref<DisplayObject> mask = square(*away, 7, 0, 6, 0x00FF00);
        mask->removeFromParent();
        art->setMask(mask);
    }
    CHECK(look() == ".r.");
    DisplayObject* mask = art->mask();
    mask->setMask(art); // what is cut can't cut its own mask
    CHECK(look() == ".r.");
    art->setMask(nullptr);
    // Otherwise its green could cover the red in the middle.
    mask->setVisible(false); // an ordinary object again
    CHECK(look() == "rrr");
}

// Only the surface's pixels are touched between the two paints, not the tree, so a filtered
// picture kept from the first paint would still show red.
TEST_CASE("a bitmap whose pixels change under a filter is rendered again") {
    Turn turn;
    auto stage = make<Stage>(20, 20);
    auto surface = make<Surface>(20, 20, false, 0xFFFF0000);
    auto* box = stage->add(make<Container>());
    box->add(make<Bitmap>(surface));
    box->setFilters({{.kind = Filter::ColorMatrix}}); // changes nothing
    Pixels screen(20, 20);
    stage->paint(screen);
    CHECK(screen.row(10)[10] == 0xFFFF0000);
    surface->fill(surface->box(), 0xFF00FF00);
    stage->paint(screen);
    CHECK(screen.row(10)[10] == 0xFF00FF00);
}
