/*
 * Checks how text is broken into lines and restyled, and how the screen fades and flashes. The
 * effects run on a clock that the cases hold and move by hand, so the state halfway through a fade
 * can be checked exactly. Time has to be moved and the loop run in turn, since callbacks arrive
 * through the loop.
 */
#include "game/util/TextUtils.h"

#include "engine/util/ScreenEffects.h"
#include "platform/base/Clock.h"
#include "platform/base/Loop.h"
#include "platform/display/Container.h"

#include <doctest/doctest.h>

using namespace game;

TEST_CASE("a text becomes lines of about equal length") {
    struct Case {
        const char *text, *lines;
        int maximum = 30;
    };
    for (const Case& c :
         {Case{"", ""},
          {"Hi there", "Hi there"},
          {"The quick brown fox jumps over the lazy dogs", "The quick brown fox jumps\nover the lazy dogs"},
          {"éé éé éé", "éé éé\néé", 4},
          {"well-known", "well-\nknown", 5},
          {"Loooooooooooong word", "Loooooooooooong\nword", 10}})
        CHECK(TextUtils::formatAsBlock(c.text, c.maximum) == c.lines);
}

TEST_CASE("a field of the art is replaced, styled, and gets a shadow behind it") {
    auto clip = make<Container>();
    auto art = clip->add(make<TextField>());
    // A second child on top shows whether the new field takes the old one's place in the order or
    // just lands in front.
    clip->add(make<Container>());
    art->setName("title");
    art->setFormat({.font = "Arial", .size = 10, .color = 0xFFFFFF, .bold = true});
    art->setWidth(200);
    art->setHeight(80);
    art->setPosition({30, 40});
    art->setText("Six Islands");

    auto field = TextUtils::refreshText(art, "Billy Serif");
    CHECK(clip->child<TextField>("title") == field);
    CHECK(field->text() == "Six Islands");
    CHECK(field->format().font == "Billy Serif");
    CHECK(field->format().size == 10);
    CHECK(field->bounds(clip) == Rectangle{30, 40, 200, 80});

    auto style = make<TextStyleData>();
    style->size = 24;
    style->alignment = Align::Center;
    style->verticalAlign = style->hasShadow = true;
    TextUtils::applyStyle(style, field);
    const TextFormat format = field->formatAt(0);
    // The style sets size, alignment and colour, here its default of 0 in place of white. Font and
    // bold aren't given by it and stay.
    CHECK(format == TextFormat{.font = "Billy Serif", .size = 24, .color = 0, .bold = true, .align = Align::Center});
    CHECK(field->y() > 50);
    // The shadow is a text field too, but the name must still lead to the real one.
    CHECK(clip->child<TextField>("title") == field);
    auto shadow = clip->childAt<TextField>(0);
    REQUIRE(clip->childAt(1) == field);
    CHECK(shadow->formatAt(0).size == 24);
    CHECK(shadow->position() == field->position() + Point{-1, 2});

    TextUtils::refreshText(clip->child<TextField>("none"))->setText("art that lacks a field stops nobody");
}

namespace {
struct Counter : Object {
    int calls = 0;
    void call() { ++calls; }
};
// Holds the clock for as long as it lives and releases it at the end, even when a check ends the
// case early.
struct HeldClock {
    HeldClock() { Clock::hold(); }
    ~HeldClock() { Clock::release(); }
    // Ten steps of a tenth each, in milliseconds: 0.5 seconds are ten times 50. The loop runs
    // after each step, so animations see the time pass gradually.
    static void pass(double seconds) {
        for (int i = 0; i < 10; ++i) Clock::step(static_cast<int64_t>(seconds * 100)), Loop::pass();
    }
};
} // namespace

TEST_CASE("a scene fades from and to black") {
    HeldClock clock;
    auto layer = make<Container>();
    auto effects = make<ScreenEffects>(layer.get(), 960, 640, 0.8);
    auto counter = make<Counter>();
    CHECK(effects->box()->alpha() == 0.8);
    effects->fadeFromBlack(1).then(counter.get(), &Counter::call);
    Loop::pass();
    clock.pass(0.5);
    CHECK(effects->box()->alpha() == doctest::Approx(0.4));
    CHECK(counter->calls == 0);

    SUBCASE("clear, it is hidden") {
        clock.pass(0.5);
        CHECK(counter->calls == 1);
        CHECK(!effects->box()->visible());
    }
    SUBCASE("a new fade takes the box over, and nobody waits for ever") {
        // The fade that is cut short still calls its handler, so the count is 1 right after the
        // start of the new one and 2 at its end.
        effects->fadeToBlack(1).then(counter.get(), &Counter::call);
        Loop::pass();
        CHECK(counter->calls == 1);
        clock.pass(1.1);
        CHECK(counter->calls == 2);
        CHECK(effects->box()->visible());
        // Full black is the 0.8 that the effects were made with, not 1.
        CHECK(effects->box()->alpha() == doctest::Approx(0.8));
    }
    SUBCASE("in no time") {
        effects->fadeFromBlack().then(counter.get(), &Counter::call);
        // Without a duration the box is hidden within the call itself. The handler still waits for
        // the loop.
        CHECK(!effects->box()->visible());
        Loop::pass();
        CHECK(counter->calls == 1);
    }
}

TEST_CASE("a flash stays for a moment, fades and goes") {
    HeldClock clock;
    auto layer = make<Container>();
    ScreenEffects::screenFlash(layer, 960, 640);
    Loop::pass();
    clock.pass(0.1);
    CHECK(layer->childAt(0)->alpha() > 0.9);
    clock.pass(1.2);
    // The flash removes its box from the layer when it has faded, so nothing invisible is left on
    // top.
    CHECK(layer->numChildren() == 0);
}
