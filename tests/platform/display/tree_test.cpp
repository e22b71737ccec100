/*
 * Checks the display tree: order and ownership of children, transforms, sizes, bounds, hit tests
 * and the drawings that give objects their extent. Small trees are built by hand and changed step
 * by step, and results are compared with numbers that can be worked out from the matrices on the
 * way up. Several cases change an object or an ancestor after its bounds were read, so that a
 * result kept from before would show.
 */
#include "platform/display/Container.h"
#include "platform/display/Shape.h"

#include <doctest/doctest.h>

using namespace platform;
using doctest::Approx;

namespace {
// The offset goes into the drawing, not into the shape's position, so x() stays free for the tests
// to change.
Ref<Shape> filledBox(double x, double y, double width, double height) {
    return make<Shape>(Drawing().beginFill(0xFF0000).rectangle(x, y, width, height).art());
}
// Joins the names from the bottom child to the top one. With names of one letter the string is the
// order itself.
std::string childOrder(const Container& container) {
    std::string names;
    for (auto& child : container.children()) names += child->name();
    return names;
}
} // namespace

TEST_CASE("children: childOrder, moves, names") {
    Turn turn;
    auto layer = make<Container>(), other = make<Container>();
    for (const char* name : {"a", "b", "c", "d"}) layer->add(make<Container>())->setName(name);
    const Ref<DisplayObject> a = layer->childAt(0), d = layer->getChildByName("d");

    // The index counts after the child was taken out: "abcd" without "a" is "bcd", and place 2
    // gives "bcad".
    layer->setIndex(a, 2);
    CHECK(childOrder(*layer) == "bcad");
    layer->swap(a, d);
    CHECK(childOrder(*layer) == "bcda");
    layer->add(layer->childAt(0)); // again: to the top
    CHECK(childOrder(*layer) == "cdab");
    // An index past the end means the top. The list is empty here, so the child lands at 0, and
    // the one added below is found at 1.
    other->addAt(a, 99); // leaves its parent first
    CHECK(childOrder(*layer) == "cdb");
    CHECK(a->parent() == other);
    CHECK(layer->indexOf(a) == -1);
    layer->remove(a); // not its child
    CHECK(a->parent() == other);

    auto inner = layer->child<Container>("c");
    // "c" is a child of the layer, so taking the layer in would close a circle. The call has to
    // leave both where they are.
    inner->add(layer); // would hold itself
    CHECK(layer->parent() == nullptr);
    CHECK(layer->holds(inner));
    inner->add(make<Container>())->setName("deep");
    // Dots lead down one level for each name. A plain name is looked for among the direct children
    // only, and a missing step on the way gives null.
    CHECK(layer->child<Container>("c.deep")->parent() == inner);
    CHECK(!layer->child<Container>("deep"));
    CHECK(!layer->child<Container>("none.deep"));

    const std::string unnamed = other->add(make<Container>())->name();
    CHECK(unnamed.starts_with("instance"));
    CHECK(other->getChildByName(unnamed) == other->childAt(1));
}

TEST_CASE("a transform is read back as it was written") {
    auto clip = make<Container>();
    clip->setScale(-2, 3);
    clip->setRotation(190);
    // A scale of 0 wipes the x axis out of the matrix, so the angle could not be worked out from
    // it again. The written values have to be kept beside it, and 190 is not turned into -170.
    clip->setScaleX(0);
    CHECK(clip->rotation() == 190);
    CHECK(clip->scaleX() == 0);
    clip->setScaleX(-2);
    clip->setX(NAN); // what is not finite changes nothing
    clip->setRotation(NAN);
    CHECK(clip->x() == 0);
    CHECK(clip->rotation() == 190);

    // Many pairs of angle and scale give the same matrix, and the table fixes which one is read. A
    // mirrored matrix reads as a negative scale without a turn, not as half a turn with the other
    // axis mirrored. In the leaning case the angle comes from the first axis, (0.5, 0.5), and each
    // scale is the length of its own axis.
    struct {
        Matrix matrix;
        double rotation, scaleX, scaleY;
    } const cases[] = {
        {{-1, 0, 0, 1, 5, 6}, 0, -1, 1},
        {{1, 0, 0, -2, 0, 0}, 0, 1, -2},
        {{-1, 0, 0, -1, 0, 0}, 180, 1, 1},
        {{0, 2, -3, 0, 0, 0}, 90, 2, 3},
        {{0.5, 0.5, 0.2, 1, 0, 0}, 45, std::sqrt(0.5), std::hypot(0.2, 1)}, // leaning
    };
    for (auto& c : cases) {
        auto object = make<Container>();
        object->setMatrix(c.matrix);
        CHECK(object->rotation() == Approx(c.rotation));
        CHECK(object->scaleX() == Approx(c.scaleX));
        CHECK(object->scaleY() == Approx(c.scaleY));
        // The leaning case is the hard one: its axes are not at right angles, and rebuilding the
        // matrix from angle and scales alone would straighten it.
        object->setRotation(object->rotation() + 30); // there and back keeps the matrix
        object->setRotation(object->rotation() - 30);
        CHECK(object->matrix().c == Approx(c.matrix.c));
        CHECK(object->matrix().d == Approx(c.matrix.d));
    }
}

TEST_CASE("sizes are those in the parent; writing them changes the scale") {
    auto parent = make<Container>();
    auto clip = parent->add(make<Container>());
    CHECK(clip->width() == 0);
    // Nothing times a scale makes 50 out of a width of 0.
    clip->setWidth(50); // empty: stays as it is
    CHECK(clip->scaleX() == 1);
    clip->add(filledBox(10, 0, 40, 20));
    clip->setScaleX(-1);
    // The content is 40 wide, so 80 needs a factor of 2, and the sign stays.
    clip->setWidth(80);
    CHECK(clip->scaleX() == -2); // still mirrored
    clip->setHeight(0);
    // The new scale has to come from the unscaled height, 10 / 20, since the current height is 0
    // and cannot be divided by.
    clip->setHeight(10);
    CHECK(clip->scaleY() == 0.5);
    clip->setMatrix(Matrix::turned(90));
    CHECK(clip->width() == Approx(20));

    // A rotated box inside a rotated box counts by its own corners, not by a box around a box.
    clip->setMatrix(Matrix::turned(45));
    // The turns cancel out, so the true width is 40. A box around the turned box would be about
    // 42.4 on each side, and turning that again would give 60.
    clip->childAt(0)->setMatrix(Matrix::turned(-45));
    CHECK(clip->width() == Approx(40));
}

TEST_CASE("bounds follow changes of descendants and ancestors, in any space") {
    Turn turn;
    auto stage = make<Container>();
    auto layer = stage->add(make<Container>());
    auto door = layer->add(make<Container>());
    auto part = door->add(filledBox(0, 0, 10, 10));
    part->setVisible(false); // hidden counts
    CHECK(door->stageBounds() == Rectangle{0, 0, 10, 10});
    part->setX(5);
    CHECK(door->stageBounds() == Rectangle{5, 0, 10, 10});
    // The part spans 5 to 15 and is mirrored and doubled to -30 to -10, which is why -11 hits and
    // -9 does not.
    layer->setScale(-2, 2);
    CHECK(door->stageBounds() == Rectangle{-30, 0, 20, 20});
    CHECK(door->hitsBox(Point{-11, 1}));
    CHECK_FALSE(door->hitsBox(Point{-9, 1}));

    auto player = stage->add(make<Container>());
    player->add(filledBox(0, 0, 4, 4));
    CHECK_FALSE(player->hitsBox(*door));
    // The player now spans -12 to -8 and overlaps the door as far as -10. Divided by the door's -2
    // that is 4 to 6, the x and width expected below.
    player->setX(-12);
    CHECK(player->hitsBox(*door));
    const Rectangle seen = player->bounds(door);
    CHECK(seen.x == Approx(4));
    CHECK(seen.width == Approx(2));

    // With a turned layer the way into the door and back has to undo itself: (1, 2) in the player
    // is (-11, 2) on the stage.
    layer->setRotation(30);
    const Point there = door->fromStage(player->toStage(Point{1, 2}));
    CHECK(door->toStage(there).x == Approx(-11));
    CHECK(door->toStage(there).y == Approx(2));

    layer->remove(door); // off the tree it stands by itself
    CHECK(door->stageBounds() == Rectangle{5, 0, 10, 10});
}

TEST_CASE("the painted shape is hit, hidden or not, and what is cut out is not") {
    auto ring = make<Container>();
    // The second circle in the same fill cuts a hole of radius 20 into the first. The fill has
    // alpha 0 and still counts as paint. The point 35 from the centre hits, the centre itself
    // falls into the hole, and (140, 140) is about 56.6 away, past the outer radius.
    ring->drawing().beginFill(0, 0).circle(0, 0, 50).circle(0, 0, 20).endFill();
    ring->setPosition({100, 100});
    ring->setRotation(20);
    ring->setVisible(false);
    CHECK(ring->hitsShape({135, 100}));
    CHECK_FALSE(ring->hitsShape({100, 100}));
    CHECK(ring->hitsBox(Point{100, 100}));
    CHECK_FALSE(ring->hitsShape({140, 140})); // inside the box alone
    // A scale of 0 cannot be inverted, so no point can be brought into the ring's space, and the
    // answer has to be a miss.
    ring->setScale(0);
    CHECK_FALSE(ring->hitsShape({100, 100}));
}

TEST_CASE("drawing: the style lasts, open outlines fill, clear forgets") {
    Drawing pen;
    pen.lineStyle(4, 0x00FF00, 1.8).moveTo(0, 0).lineTo(10, 0);
    pen.beginFill(0xFF0000).lineTo(10, 10).lineTo(0, 10); // not closed, not ended
    const SharedArt art = pen.art();
    // The fill closes by itself. Even the straight way from (0, 10) back to (10, 0), where x + y
    // is 10, leaves (4, 7) inside.
    CHECK(art->contains({4, 7}));
    // Half of the line width of 4 lies outside the outline, so the full bounds end at 12 and the
    // fill at 10.
    CHECK(art->bounds.right == Approx(12));
    CHECK(art->fillBounds.right == 10);
    CHECK(pen.art() == art); // made once
    pen.lineTo(0, 50);
    CHECK(pen.art()->fillBounds.bottom == 50);
    pen.clear().lineTo(20, 0); // without a style nothing is drawn, but the pen moves
    CHECK(pen.empty());
    // A width that is not a number switches the line off instead of spoiling the bounds.
    CHECK(pen.lineStyle(std::nan("")).lineTo(30, 0).empty());
    pen.moveTo(20, 0).lineStyle(2).lineTo(20, 10);
    // Half of the width of 2 reaches left of x = 20.
    CHECK(pen.art()->bounds.left == 19);
}
