/*
 * Plays a user's part against the game's widgets and checks what they show: tabs, sliders,
 * scrolling grids, typewriter text, toggles, loaded buttons and progress bars. Most cases put art
 * or entities into the fixture's host group, feed it taps, presses or moves, let frames run, and
 * then look at positions, frames of the art or log text. State changes need those frames, so the
 * order of input, frames and check matters throughout. Ratios and entity pools are also tested by
 * calling them directly.
 */
#include "game/components/ui/GridSlot.h"
#include "game/creators/ui/GridScrollableCreator.h"
#include "game/creators/ui/ProgressBarCreator.h"
#include "game/creators/ui/SliderCreator.h"
#include "game/systems/ui/GridScrollingSystem.h"
#include "game/systems/ui/ProgressBarSystem.h"
#include "game/systems/ui/TextDisplaySystem.h"
#include "game/ui/elements/elementButtons.h"
#include "game/ui/tabs/TabView.h"
#include "game/util/EntityUtils.h"
#include "engine/util/TweenUtils.h"
#include "support/drawn.h"
#include "support/ui.h"

using namespace game;

namespace {

// Collects what the widgets' signals report as one string. A handler is bound together with its
// mark, so the same method can serve two opposite signals, "+" for one and "-" for the other, and
// the order between them stays visible.
struct WidgetLog : Object {
    std::string text;
    void add(const std::string& word, const std::string& mark) { text += mark + word + " "; }
    void slot(Entity& entity, const std::string& mark) { add(std::to_string(entity.get<GridSlot>()->index), mark); }
    // Hands out the text and empties the log in one go, so that the next check sees just what was
    // reported after this one.
    std::string take() { return std::exchange(text, ""); }
};

struct Widgets : UiGame {
    Ref<WidgetLog> log = make<WidgetLog>();
    Ref<Clip> show(const std::string& svg) { return host->groupContainer->add(drawn(svg)); }
};

} // namespace

TEST_CASE_FIXTURE(Widgets, "tabs switch one at a time and stay edge to edge in every frame") {
    draw("tab", R"(<svg><use id="content" href="/assets/shared/ui.svg#tab"/></svg>)");
    const auto view = host->addChildGroup(make<TabView>(host->groupContainer));
    view->tabSelected.add(log.get(), &WidgetLog::add, "-");
    view->tabOpened.add(log.get(), &WidgetLog::add, "+");
    view->create("tab", {make<TabElement>("a"), make<TabElement>("b"), make<TabElement>("c")});
    loaded(view);
    const auto art = [&](size_t index) { return view->getTabByIndex(index)->displayObject; };
    // Checks in each of 30 frames that every tab begins exactly where the one before it ends, so a
    // gap or overlap halfway through the animation fails too. Returns what was reported meanwhile.
    const auto play = [&] {
        for (int i = 0; i < 30; ++i) {
            frame();
            CHECK(art(1)->x() == art(0)->x() + art(0)->width());
            CHECK(art(2)->x() == art(1)->x() + art(1)->width());
        }
        return log->take();
    };
    view->getTabById("a", true);
    // This request comes before the first has run a frame, and it is dropped: the log shows "a"
    // opening and nothing of "b".
    view->getTabById("b", true);
    CHECK(play() == "+a ");
    CHECK(art(0)->width() > art(1)->width());
    tap(art(1));
    tap(art(2)); // During the switch.
    CHECK(play() == "-b +b ");
    // The two closed tabs end at equal widths, so the tap on the third during the switch has left
    // no trace in the layout either.
    CHECK(art(0)->width() == art(2)->width());
    tap(art(1));
    CHECK(play() == "");
    CHECK_FALSE(view->getTabById("z", true));
}

TEST_CASE_FIXTURE(Widgets, "tabs without labels or without art still open") {
    const auto view = host->addChildGroup(make<TabView>(host->groupContainer));
    view->create("nothing", {make<TabElement>("a"), make<TabElement>("b")});
    loaded(view);
    // The last "a" goes back to a tab that was open before, which must work as well as opening it
    // the first time.
    for (const char* id : {"a", "b", "a"}) {
        view->getTabById(id, true);
        frames(3);
        CHECK(view->currentTab()->id == id);
    }
}

TEST_CASE_FIXTURE(Widgets, "a held knob sets its ratio and snaps back onto the track; an idle one follows the ratio") {
    const Ref<Clip> knob =
        show(R"svg(<g id="knob" transform="translate(0 50)"><circle r="30"/></g>)svg")->child<Clip>("knob");
    const auto ratio = make<Ratio>(0.5);
    // The track runs from x 100 to 100 + 280 = 380, and its height of 0 ties the knob to y 50. A
    // ratio of 0.5 puts the knob at 100 + 0.5 * 280 = 240.
    SliderCreator::create(knob, host, {100, 50, 280, 0}, {.ratio = ratio});
    frames(4);
    CHECK(knob->x() == 240);
    finger.press({240, 50});
    frames(4);
    // (170 - 100) / 280 = 0.25. The finger is 40 below the track here, which must not affect the
    // ratio.
    finger.move({170, 90});
    frames(6);
    CHECK(ratio->decimal() == 0.25);
    // 50 beyond the right end: the ratio stops at 1, and the knob rests at 380 after the release.
    finger.move({430, 50});
    frames(6);
    finger.release();
    frames(6);
    CHECK(ratio->decimal() == 1);
    CHECK(knob->position() == Point{380, 50});

    // Nobody holds the knob now, so the direction is reversed: the tween changes the ratio and the
    // knob follows it to the start of the track.
    TweenUtils::globalTo(host, ratio, 0.1, {{"decimal", 0}});
    frames(12);
    CHECK(knob->x() == 100);
}

TEST_CASE("a ratio stays finite and within its range") {
    const auto ratio = make<Ratio>(2, 1, 0);
    CHECK(ratio->decimal() == 1);
    // An empty range would mean a division by zero. Instead a value at the limit counts as 1, and
    // one below it as 0.
    ratio->setFrom(5, 5, 5);
    CHECK(ratio->decimal() == 1);
    ratio->setFrom(4, 5, 5);
    CHECK(ratio->decimal() == 0);
    ratio->setPercent(50);
    // A maximum below the minimum pulls the minimum down with it, so the range never turns inside
    // out.
    ratio->setMax(-1);
    CHECK(ratio->min() == -1);
    CHECK(ratio->decimal() == 0);
}

TEST_CASE_FIXTURE(Widgets, "a grid recycles the entities of slots that scroll out") {
    const Rectangle cell{0, 0, 100, 100};
    const Ref<Entity> entity = GridScrollableCreator::create({0, 0, 300, 120}, cell, host, {.rows = 1});
    // Four entities serve five slots, which is enough because the view of 300 shows at most part
    // of the row at a time.
    for (int i = 0; i < 4; ++i)
        GridScrollableCreator::addSlotEntity(entity, EntityUtils::createSpatialEntity(host), {0, 0, 50, 50},
                                             {log.get(), &WidgetLog::slot, "+"}, {log.get(), &WidgetLog::slot, "-"});
    const Ref<GridControlScrollable> grid = entity->get<GridControlScrollable>();
    grid->createSlots(5);
    frames(1);
    // The numbers fit slots 110 apart: five cells of 100 and four gaps of 10 make 540, of which
    // 300 are in view, so 240 remain to scroll.
    CHECK(grid->totalLength == 240);
    CHECK(log->take() == "+2 +1 +0 ");
    const Ref<Entity> first = entity->get<EntityPoolComponent>()->pool.getPool("active")->front();
    // The middle of the first cell. The content of 50 is scaled by 2 to fill a cell of 100.
    CHECK(first->get<Spatial>()->x == 50);
    CHECK(first->get<Spatial>()->scale() == 2);

    entity->get<Ratio>()->setDecimal(0.5);
    frames(1);
    CHECK(log->take() == "+3 "); // The entity of slot 0 takes over at once.
    // Slot 3 starts at 330, and half of 240 has been scrolled away: 330 - 120 + 50 = 260. Slot 0
    // now ends at -20, so its entity was free to move.
    CHECK(first->get<Spatial>()->x == 260);

    entity->add<ScrollBox>(host->groupContainer.get(), Rectangle{0, 0, 300, 120}, 100, 50);
    mouse.press({250, 50}); // On a touch device, only a finger that is down scrolls.
    frames(1);
    // The mouse is 50 deep in the zone of 100 at the right edge, which gives half of the full
    // speed of 50.
    CHECK(grid->delta == doctest::Approx(-25));
    frames(10);
    // Ten steps of 25 would go beyond the 120 that were left, so the last slot must stop flush
    // with the edge of the view.
    CHECK(grid->slots.back()->rect.right() == doctest::Approx(300));
    grid->lock = true;
    mouse.move({0, 50});
    frames(2);
    // The scroll box goes on measuring the mouse, now at full speed towards the other end, but the
    // locked grid stays where it was.
    CHECK(entity->get<ScrollBox>()->velocity == -50);
    CHECK(grid->currentPercent == 1);

    log->take();
    grid->createSlots(2); // They fit, so the old scroll position must not shift them.
    frames(1);
    CHECK_FALSE(grid->canScroll());
    // Two slots take 210 of the 300, so they are centred with about 45 free on either side. The
    // tolerance is wide on purpose of the comparison being between two margins.
    CHECK(grid->slots[0]->rect.left() == doctest::Approx(300 - grid->slots[1]->rect.right()).epsilon(0.3));
    CHECK(std::ranges::count(log->take(), '+') == 2);
}

TEST_CASE_FIXTURE(Widgets, "a full pool forgets its oldest entity, and removes it only if it sleeps") {
    EntityPool pool;
    pool.setSize("any", 1);
    const Ref<Entity> asleep = EntityUtils::createSpatialEntity(host), awake = EntityUtils::createSpatialEntity(host),
                      last = EntityUtils::createSpatialEntity(host);
    asleep->sleeping = true;
    // With room for one, each release pushes out the entity before it. The sleeping one leaves its
    // group as well, while the one that is awake lives on outside the pool.
    for (const auto& entity : {asleep, awake, last}) CHECK(pool.release(entity));
    // An entity that is already in the pool is refused, so it can't be handed out twice.
    CHECK_FALSE(pool.release(last));
    CHECK_FALSE(asleep->group);
    CHECK(awake->group);
    CHECK_FALSE(pool.transfer("any", "other", awake));
    CHECK(pool.transfer("any", "other") == last);
    pool.empty(host);
    frames(1);
    CHECK_FALSE(last->group);
    CHECK_FALSE(pool.getPool("other"));
}

TEST_CASE_FIXTURE(Widgets, "typewriter text keeps to its limits") {
    const Ref<Entity> sign = EntityUtils::createSpatialEntity(host);
    host->addSystem<TextDisplaySystem>();
    TextDisplay& display = *sign->add<TextDisplay>();
    // Queues the text, lets the given number of frames run and returns what the field shows. An
    // empty text just lets time pass.
    const auto type = [&](const char* text, int count = 1) {
        display.queue += text;
        frames(count);
        return display.tf->text();
    };
    display.hasCaret = true;
    SUBCASE("one character every few frames") {
        display.delay = 3;
        CHECK(type("añb") == "a");
        CHECK(type("", 2) == "a");
        // The second character comes in the fourth frame, three after the first. It is two bytes
        // long in UTF-8 and must not be split.
        CHECK(type("") == "añ");
    }
    SUBCASE("characters per line, and scrolling") {
        display.lineCharMax = 5;
        display.lineMax = 3;
        // The first line takes two characters more than lineCharMax, 7 at a limit of 5, and the
        // lines after it take 5.
        CHECK(type("abcdefghijklmnop") == "abcdefg\nhijkl\nmnop");
        CHECK(type("\nq") == "hijkl\nmnop\nq");
        display.deleteLine();
        CHECK(type("") == "hijkl\nmnop");
    }
    SUBCASE("a full display drops characters until it is cleared") {
        display.lineCharMax = display.lineMax = 1;
        display.lineScroll = false;
        CHECK(type("abcde") == "abc");
        display.clear();
        // The clearing still takes effect in this frame, and what was queued before it goes too.
        // Text queued later shows again.
        CHECK(type("lost") == "");
        CHECK(type("x") == "x");
        CHECK(display.caret()->x() == std::ceil(display.tf->boxOf(0).right()));
    }
    SUBCASE("the field wraps") {
        display.tf->setWordWrap(true);
        type("The quick brown fox jumps over the lazy dog");
        CHECK(display.lines().size() > 1);
        // The display's own list of lines has to agree with the breaks that the field makes by
        // itself.
        CHECK(std::ssize(display.lines()) == display.tf->numLines());
    }
    SUBCASE("a field narrower than a character") {
        display.tf->setWordWrap(true);
        display.tf->setWidth(1);
        // Each line takes at least one character, however narrow the field is, or the wrapping
        // would never get on.
        CHECK(type("abc") == "a\nb\nc");
    }
}

TEST_CASE_FIXTURE(Widgets, "a toggle flips on release, unless it is grouped or disabled") {
    const Ref<Clip> art = show(R"(<g id="t"><rect width="50" height="50"/><g data-frame="up"/><g data-frame="down"/>
                                  <g data-frame="selectedUp"/><g data-frame="selectedDown"/></g>)")
                              ->child<Clip>("t");
    const auto toggle = ButtonCreator::createMultiStateToggleButton(art, host);
    finger.press({20, 20});
    // The press already shows the look of the state that the release will bring.
    CHECK(art->currentFrame() == art->frameOf("selectedDown"));
    finger.release();
    CHECK(toggle->selected());
    CHECK(art->currentFrame() == art->frameOf("selectedUp"));

    toggle->setActivated(false);
    tap(art);
    CHECK(toggle->state() == "selectedDisabled");
    // The art has no frame for the disabled state, so the button is dimmed instead.
    CHECK(art->alpha() == 0.5);
    toggle->setActivated(true);
    // In a group a tap doesn't flip the toggle by itself, so it stays selected.
    toggle->grouped = true;
    tap(art);
    CHECK(toggle->selected());
    CHECK(art->alpha() == 1);
    host->removeElement(toggle);
    CHECK_FALSE(art->parent());
}

TEST_CASE_FIXTURE(Widgets, "a loaded button reports its release, and its loading even without art") {
    install({"ui/general/closeButton"});
    const auto note = [](Ref<WidgetLog>& notes) { notes->text += "x"; };
    // No such art is installed, yet the handler for loading is called, so whoever waits for it
    // gets on. It writes the first "x".
    ButtonCreator::loadStandardButton("nothing", host, {}, {}, {log.get(), note, log});
    const auto button =
        ButtonCreator::loadStandardButton("ui/general/closeButton", host, {log.get(), note, log},
                                          {.container = host->groupContainer, .position = Point{50.7, 50}});
    REQUIRE(until([&] { return button->displayObject && log->text == "x"; }));
    // The position of 50.7 is cut to a whole pixel.
    CHECK(button->displayObject->x() == 50);
    tap({50, 50});
    CHECK(log->text == "xx");
}

TEST_CASE_FIXTURE(Widgets, "a loaded progress bar counts its source down, and is visible only while it moves") {
    install({"ui/general/progressBar"});
    const Ref<Entity> entity = ProgressBarCreator::create(host, host->groupContainer);
    const Ref<ProgressBar> bar = entity->get<ProgressBar>();
    bar->sourceComponent = make<Ratio>(0.5);
    bar->sourceProperty = "decimal";
    // The bar shows what is left of the range: 1 - 0.5 / 2 = 0.75 of its full width.
    bar->range = 2;
    REQUIRE(until([&] { return entity->has<Display>(); }));
    const Ref<Display> display = entity->get<Display>();
    frames(100);
    CHECK(display->object<Clip>()->child<Clip>("bar")->scaleX() == 0.75 * bar->barMaxScaleX);
    CHECK(display->alpha == 1);
    frames(130);
    CHECK(display->alpha == 0);
}
