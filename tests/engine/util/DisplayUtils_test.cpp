/*
 * Checks the display helpers by their visible outcome: art turned into bitmaps is painted and
 * compared pixel by pixel, and placing, fitting and grid functions are compared with worked-out
 * rectangles. Many cases use turned, mirrored or off-origin art, because a helper that takes an
 * object's position for its top left corner would pass with plain boxes. The small functions at
 * the top paint a stage, count differing pixels and spell out the child order.
 */
#include "engine/util/DisplayUtils.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Tween.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/managers/GroupManager.h"
#include "engine/util/BitmapUtils.h"
#include "engine/util/DisplayAlignment.h"
#include "engine/util/DisplayPositionUtils.h"
#include "platform/display/Clip.h"
#include "platform/display/Shape.h"
#include "platform/display/Stage.h"
#include "support/box.h"

#include <doctest/doctest.h>

using namespace game;
using doctest::Approx;

namespace {

Pixels pictureOf(Stage& stage) {
    Pixels pixels(200, 150);
    stage.paint(pixels);
    return pixels;
}

// How many pixels are another colour; edges may be a little harder.
int different(const Pixels& a, const Pixels& b) {
    // A pixel counts once if one of its three low bytes differs by more than 70, hence the break;
    // the top byte is not compared.
    int count = 0;
    for (size_t i = 0; i < a.data.size(); ++i)
        for (int shift = 0; shift < 24; shift += 8)
            if (std::abs(int(a.data[i] >> shift & 255) - int(b.data[i] >> shift & 255)) > 70) {
                ++count;
                break;
            }
    return count;
}

std::string order(const Container& container) {
    std::string names;
    for (auto& child : container.children()) names += child->name();
    return names;
}

} // namespace

TEST_CASE("art made into bitmaps looks the same at its place, and is found there") {
    auto stage = make<Stage>(200, 150);
    auto art = make<Clip>();
    // The two shapes overlap and are translucent, so drawing them in the wrong order or blending
    // them twice would show in the picture.
    for (Rectangle r : {Rectangle{-20, -10, 60, 30}, {10, 5, 40, 60}}) {
        auto shape = make<Shape>(Drawing().beginFill(0x3388FF).rectangle(r.x, r.y, r.width, r.height).art());
        shape->setAlpha(0.6);
        art->add(shape);
    }
    art->setName("boat");
    art->setRotation(30);
    art->setScale(-1.5, 1);
    art->setPosition({100, 50});
    // Neighbours below and above give the art the index 1, which its replacement must take over.
    stage->add(make<Container>());
    stage->add(art);
    stage->add(box({150, 0, 10, 150}, 0xFFFFFF));
    const Pixels before = pictureOf(*stage);

    SUBCASE("as one sprite") {
        auto wrapper = DisplayUtils::convertToBitmapSprite(art, {.scale = 2});
        CHECK(stage->getChildByName("boat") == wrapper->sprite);
        wrapper->sourceVisible();
    }
    SUBCASE("as a bitmap") {
        auto wrapper = DisplayUtils::convertToBitmap(art, {.scale = 2});
        CHECK(stage->getChildByName("boat") == wrapper->bitmap);
        // At scale 2 a bitmap pixel is half a unit wide, so twice the position has to be a whole
        // number.
        CHECK(std::abs(std::remainder(wrapper->bitmap->x() * 2, 1)) < 1e-6); // Otherwise it is blurred.
    }
    SUBCASE("as tiles") {
        auto wrapper = DisplayUtils::convertToTiledBitmap(art, {20, 20}, {.scale = 2});
        CHECK_FALSE(wrapper->sprite->parent());
        // The tiled form is not put into the tree by the conversion; the caller has to swap it in.
        DisplayUtils::swap(wrapper->sprite, art);
        // The art spans 70 by 75 units, which takes 4 by 4 tiles of 20. The lower two in the left
        // column touch neither rectangle.
        CHECK(wrapper->tileData.size() == 14); // of 16: the others have nothing to show
        const double scale = 1.37;
        for (auto& tile : DisplayUtils::convertToTiledBitmap(art, {20, 20}, {.scale = scale})->sprite->children()) {
            CHECK(std::abs(std::remainder(tile->x() * scale, 1)) < 1e-6); // They meet on whole pixels.
            CHECK(std::abs(std::remainder(tile->y() * scale, 1)) < 1e-6);
        }
    }
    SUBCASE("piece by piece") {
        std::vector<Ref<BitmapWrapper>> made;
        BitmapUtils::convertContainer(art, 2, &made);
        // The container itself stays and each of its two shapes gets a bitmap, so the name is
        // still found on the original art.
        CHECK(made.size() == 2);
    }
    // doctest runs the test from the top for each SUBCASE, so these checks judge one conversion at
    // a time.
    CHECK(stage->indexOf(stage->getChildByName("boat")) == 1);
    CHECK(different(before, pictureOf(*stage)) < 40);
}

TEST_CASE("a masked object and its mask keep their roles") {
    auto layer = make<Container>();
    auto mask = make<Shape>(Drawing().beginFill(0).circle(0, 0, 5).art()), picture = make<Shape>(mask->art());
    layer->add(mask);
    layer->add(picture)->setMask(mask);
    BitmapUtils::convertContainer(layer);
    // The mask must remain the same object, since the replaced picture still has to refer to it.
    CHECK(layer->childAt(0) == mask);
    CHECK(layer->childAt(1) != picture);
    CHECK(layer->childAt(1)->mask() == mask);
}

TEST_CASE("an object goes directly above or below another one") {
    struct Case {
        char moved, other;
        bool over;
        const char* after;
    };
    // Taking out a lower child shifts the ones above it down, so the target index depends on the
    // direction of the move. Moving an object next to itself changes nothing.
    for (Case c : {Case{'a', 'c', true, "bcad"},
                   {'d', 'b', true, "abdc"},
                   {'a', 'c', false, "bacd"},
                   {'d', 'b', false, "adbc"},
                   {'b', 'a', true, "abcd"},
                   {'b', 'b', true, "abcd"}}) {
        auto layer = make<Container>();
        for (const char* name : {"a", "b", "c", "d"}) layer->add(make<Container>())->setName(name);
        // The view covers the single character of the parameter, which lives until the lookup is
        // done.
        const auto child = [&](char name) { return layer->getChildByName({&name, 1}); };
        DisplayUtils::moveToOverUnder(child(c.moved), child(c.other), c.over);
        CHECK(order(*layer) == c.after);
    }
}

TEST_CASE("points and dragging through turned and mirrored parents") {
    auto stage = make<Stage>();
    Container* turned = stage->add(make<Container>());
    turned->setRotation(90);
    turned->setScale(2, -2);
    turned->setPosition({300, 100});
    Container* inside = turned->add(make<Container>());
    inside->setPosition({10, 20});
    CHECK(DisplayUtils::localToLocal(inside, turned) == Point{10, 20});
    const Point there = DisplayUtils::localToLocal(inside, stage);
    // Scaling turns (10, 20) into (20, -40), the quarter turn into (40, 20), and the position adds
    // (300, 100).
    CHECK(there.x == Approx(340));
    CHECK(there.y == Approx(120));
    const Point back = DisplayUtils::localToLocalPoint(there, stage, inside);
    CHECK(std::hypot(back.x, back.y) < 1e-9);
}

TEST_CASE("art drawn for one size fills the viewport, with bars that go with the group") {
    auto shell = make<ShellApi>();
    shell->viewportWidth = 1024, shell->viewportHeight = 600;
    auto groups = shell->addManager(make<GroupManager>(make<Engine>()));
    auto group = groups->create<Group>();
    auto layer = make<Container>();
    auto art = layer->add(box(640, 480));
    art->setX(7);
    // The smaller of 1024 / 640 = 1.6 and 600 / 480 = 1.25 is used, so the whole art fits.
    CHECK(DisplayUtils::fitDisplayToScreen(group, art, {640, 480}) == 1.25);
    // At 800 wide the art leaves 224, half of it on either side; 112 is added to the x of 7 it
    // had.
    CHECK(art->position() == Point{119, 0});
    const Ref<Display> bars = group->getEntityById("border")->get<Display>();
    CHECK(bars->displayObject->parent() == layer);
    // The bars cover 0 to 112 and 912 to 1024, so these points lie one unit to either side of an
    // edge.
    CHECK(bars->displayObject->paintedAt({111, 300}));
    CHECK(!bars->displayObject->paintedAt({113, 300}));
    CHECK(bars->displayObject->paintedAt({913, 300}));
    shell->removeManager<GroupManager>();
}

TEST_CASE("a bounce goes beyond its scale, and back in two swings") {
    auto tween = make<Tween>();
    auto button = box(10, 10);
    DisplayUtils::customBounceTransition(*tween, button, {.scale = 2, .axis = "x"});
    std::vector<double> turns; // where the scale goes the other way
    double before = 0, scale = 1;
    for (int i = 0; i < 60; ++i) {
        tween->updateDelta(0.01);
        // Two successive changes with opposite signs have a negative product, which marks scale as
        // a turning point. The first round is left out because before does not hold a real sample
        // yet.
        if (i > 0 && (scale - before) * (button->scaleX() - scale) < 0) turns.push_back(scale);
        before = std::exchange(scale, button->scaleX());
    }
    REQUIRE(turns.size() == 3);
    // The way from 1 to 2 is overshot by its full length, then the scale swings to 0.2 below and
    // 0.1 above the goal.
    CHECK(turns[0] == Approx(3));
    CHECK(turns[1] == Approx(1.8));
    CHECK(turns[2] == Approx(2.1));
    CHECK(scale == 2);
    CHECK(button->scaleY() == 1);
}

TEST_CASE("anchor positions in an area") {
    constexpr Point area{960, 640}, margins{20, 20};
    struct Case {
        std::string_view name;
        Point box, absolute;
    };
    // The absolute point is the anchor in the area less its margins, and the box is set back from
    // it by its own size: for rightCenter 940 - 100 and 320 - 25. An unknown name leaves the
    // display where it was and yields {0, 0}.
    for (const Case& c : {Case{"topLeft", {20, 20}, {20, 20}},
                          {"rightCenter", {840, 295}, {940, 320}},
                          {"bottomRight", {840, 570}, {940, 620}},
                          {"center", {430, 295}, {480, 320}},
                          {"nowhere", {5, 5}, {0, 0}}}) {
        auto display = box(100, 50);
        display->setPosition({5, 5});
        DisplayPositionUtils::position(display, c.name, area, margins);
        CHECK(display->position() == c.box);
        CHECK(DisplayPositionUtils::getPosition(c.name, area, margins) == c.absolute);
    }
    CHECK(DisplayUtils::getBounds(box(100, 60), "rightCenter") == Rectangle{-100, -30, 100, 60});
}

TEST_CASE("fitting and filling an area preserve mirroring") {
    auto display = box(200, 100);
    display->setScale(-3, 1);
    DisplayPositionUtils::fitToDimensions(display, {100, 100}, true);
    // The old scale of 3 is replaced and just its sign survives: 100 / 200 gives -0.5 and 0.5. The
    // height of 50 leaves 25 above.
    CHECK(display->matrix() == Matrix{-0.5, 0, 0, 0.5, 0, 25});
    DisplayPositionUtils::fillDimensions(display, {100, 100});
    CHECK(display->width() == Approx(200));
    CHECK(display->scaleX() == -1);

    auto centred = box({-50, -10, 100, 20});
    centred->setPosition({7, 7});
    DisplayPositionUtils::centerWithinArea(centred, {300, 200});
    // The drawing is centred on its own origin, so that origin lands in the middle of the area,
    // whatever the position was before.
    CHECK(centred->position() == Point{150, 100});
}

TEST_CASE("alignment in an area") {
    using namespace DisplayAlignment;
    const Rectangle area{10, 20, 100, 100};
    struct Case {
        // The four functions share one signature, so a table can hold them as pointers.
        decltype(&alignFit) size;
        Position position;
        Rectangle after;
    };
    // Unscaled, the right edge goes to 110 and x to 110 - 200 = -90. Fitting halves the size and
    // leaves 25 above, while filling keeps 200 by 100 and lets it stick out to the right.
    for (const Case& c : {Case{align, MAX_X_MIN_Y, {-90, 20, 200, 100}},
                          {alignStretch, MID_X_MID_Y, {10, 20, 100, 100}},
                          {alignFit, MID_X_MID_Y, {10, 45, 100, 50}},
                          {alignFill, MIN_X_MAX_Y, {10, 20, 200, 100}}}) {
        auto display = box({-30, 5, 200, 100});
        display->setPosition({40, 40});
        CHECK(c.size(display, area, c.position, {}) == c.after);
        CHECK(display->bounds(nullptr) == c.after);
    }
    auto framed = box({-50, -50, 300, 200}); // drawn beyond its frame
    alignFit(framed, area, MID_X_MID_Y, Rectangle{0, 0, 200, 100});
    // The frame, not the larger drawing, is fitted: 100 / 200 = 0.5, and the frame's corner lands
    // at (10, 45).
    CHECK(framed->matrix() == Matrix{0.5, 0, 0, 0.5, 10, 45});
    alignEdge(framed, 0, MAX_X);
    CHECK(framed->bounds(nullptr).right() == Approx(0));
}

TEST_CASE("displays in a grid") {
    using namespace DisplayAlignment;
    const auto placed = [](int count, auto&& distribute) {
        Displays displays;
        for (int i = 0; i < count; ++i) displays.push_back(box(10, 10));
        distribute(displays);
        std::vector<Rectangle> boxes;
        for (auto& display : displays) boxes.push_back(display->bounds(nullptr));
        return boxes;
    };
    const auto pictures = placed(7, [](auto& all) {
        distributeVertically(all, {0, 0, 320, 480}, {.columns = 3, .gapX = 10, .size = alignStretch});
    });
    // The width is (320 - 2 * 10) / 3 = 100, and the height follows the area's proportions: 100 *
    // 480 / 320 = 150.
    CHECK(pictures[0] == Rectangle{0, 0, 100, 150});
    CHECK(pictures[6] == Rectangle{0, 300, 100, 150});
    const auto five = placed(5, [](auto& all) { distributeScaledAuto(all, {0, 0, 30, 20}, {}); });
    CHECK(five[3] == Rectangle{0, 10, 10, 10});
    const auto back = placed(3, [](auto& all) {
        distribute(all, {0, 0, 10, 10}, {0, 0, 20, 20}, {.columns = 2, .rows = 2, .order = UP_AND_LEFT});
    });
    // Filling starts at the bottom right, goes up the column and then moves one column to the
    // left.
    CHECK(back == std::vector<Rectangle>{{10, 10, 10, 10}, {10, 0, 10, 10}, {0, 10, 10, 10}});
    CHECK(getCells({0, 0, 100, 50}, {.columns = 2, .gapX = 10}) ==
          std::vector<Rectangle>{{0, 0, 45, 50}, {55, 0, 45, 50}});
}

TEST_CASE("a bitmap that is not swapped in is added to the original's parent") {
    const auto layer = make<Container>();
    const auto wrapper = DisplayUtils::convertToBitmap(layer->add(box({0, 0, 10, 10}, 0xFF)), {.swap = false});
    // The original keeps index 0, so the bitmap lies directly above it.
    CHECK(layer->indexOf(wrapper->bitmap) == 1);
}
