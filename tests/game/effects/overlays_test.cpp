/*
 * Checks three effects by playing frames in a small room and reading back pixels: darkness with
 * holes cut by lights, figures mirrored onto a bitmap, and a wire hanging between two points. Each
 * test sets up its entities and components, plays at least one frame and then reads the colours.
 * Where the picture must stay as it is, the test compares revision numbers from before and after
 * some idle frames.
 */
#include "EffectsRoom.h"
#include "game/creators/LightCreator.h"
#include "game/systems/DynamicWireSystem.h"
#include "game/systems/ReflectionSystem.h"
#include "platform/display/Bitmap.h"

using namespace game;

TEST_CASE_FIXTURE(EffectsRoom, "lights cut holes into the darkness") {
    const auto lampAt = [&](Point position, LightCreator::LightOptions options) {
        const auto lamp = make<Entity>();
        lamp->add<Spatial>(position.x, position.y);
        group->addEntity(lamp);
        LightCreator::addSimpleLight(lamp, options);
        return lamp;
    };
    // Plays a frame first, so that a lamp just added or changed is already in the picture; 0 is
    // fully lit and 255 fully dark.
    const auto darknessAt = [&](int x, int y) {
        frames(1);
        return int(alphaOf(picture()->pixel32(x, y)));
    };
    LightCreator::setupLight(group, layer, {.darkAlpha = 1, .range = true});
    SUBCASE("a gradient fades into the darkness without a seam") {
        // The light reaches to x = 550. Half way, at 425, the alpha is 255 / 2, rounded to 128;
        // the loop below crosses the rim, where a seam would show as a dip.
        const Ref<Entity> lamp = lampAt({300, 300}, {.radius = 250});
        CHECK(darknessAt(300, 300) == 0);
        CHECK(darknessAt(425, 300) == 128);
        for (int x = 547; x < 553; ++x) CHECK(darknessAt(x, 300) > 250);
        const uint64_t drawn = layer->revision();
        frames(10);
        CHECK(layer->revision() == drawn); // Nothing is repainted while nobody moves.
        group->pause();
        CHECK(darknessAt(300, 300) == 0);
        group->unpause();
        lamp->sleeping = true;
        CHECK(darknessAt(300, 300) == 255);
    }
    SUBCASE("two hard lights are dark where they overlap") {
        // The lights cover x from 200 to 400 and from 350 to 550, so 210 lies in one and 375 in
        // both. The lamp at NaN must not spoil the other two.
        for (const double x : {300., 450., double(NAN)}) lampAt({x, 300}, {.radius = 100, .gradient = false});
        CHECK(darknessAt(210, 300) == 0);
        CHECK(darknessAt(375, 300) == 255);
    }
    SUBCASE("a range deepens the darkness") {
        lampAt({100, 100}, {.radius = 10, .range = true, .rangeMax = 400});
        frames(1);
        CHECK(darknessAt(900, 600) == 128);
    }
}

TEST_CASE_FIXTURE(EffectsRoom, "each kind of surface mirrors at its own edge") {
    group->addSystem<ReflectionSystem>();
    const auto pixels = make<Surface>(100, 100);
    const auto bitmap = make<Bitmap>(pixels);
    bitmap->setPosition({500, 400});
    Reflective* surface = EntityUtils::createSpatialEntity(group, bitmap, layer)->add<Reflective>();
    const Ref<Entity> figure = thingAt({});
    EntityUtils::getDisplayObject(figure)->add(square(4, 0x00FF00))->setPosition({10, 10});
    figure->add<Reflection>();

    // The bitmap covers x 500 to 600 and y 400 to 500. For SURFACE_BACK the figure stands within
    // it, for the others 50 beyond one edge: y 350 is 50 above the top.
    const struct {
        Reflective::Surface kind;
        Point figure;
        int markX, markY;
    } cases[] = {{Reflective::SURFACE_BACK, {550, 450}, 70, 50},
                 {Reflective::SURFACE_DOWN, {550, 350}, 70, 30},
                 {Reflective::SURFACE_UP, {550, 550}, 70, 30},
                 {Reflective::SURFACE_LEFT, {650, 450}, 50, 50},
                 {Reflective::SURFACE_RIGHT, {450, 450}, 50, 50}};
    for (const auto& each : cases) {
        surface->surface = each.kind;
        figure->get<Spatial>()->setPosition(each.figure);
        frames(1);
        CHECK(pixels->pixel32(each.markX, each.markY) == 0xFF00FF00);
    }
    // doctest runs the test anew for each subcase, so every one of them starts with a visible
    // reflection and has to make it vanish alone.
    SUBCASE("hidden") { figure->get<Display>()->visible = false; }
    SUBCASE("removed") { group->removeEntity(figure); }
    SUBCASE("of another type") { surface->type = "puddle"; }
    frames(1);
    CHECK_FALSE(pixels->anythingVisible());
}

TEST_CASE_FIXTURE(EffectsRoom, "a wire hangs by half its slack, behind its entity") {
    group->addSystem<DynamicWireSystem>();
    const Ref<Entity> socket = thingAt({100, 100});
    socket->add<TargetSpatial>(make<Spatial>(160, 100).get());
    const Ref<DynamicWire> wire = socket->add<DynamicWire>(100);
    frames(3);
    // The ends are 60 apart, which leaves 40 of the wire's 100 as slack; half of it puts the
    // middle at y = 120.
    CHECK(picture()->pixel32(130, 120) == 0xFFFFFFFF);
    CHECK(picture()->pixel32(100, 100) == 0xFFFF0000);
    const uint64_t drawn = wire->wireSprite->revision();
    frames(10);
    CHECK(wire->wireSprite->revision() == drawn);
    socket->remove<DynamicWire>();
    CHECK(layer->numChildren() == 1);
}
