/*
 * Opens a small popup over a host and ends it by its button, by code, by removal from outside and
 * by failures. Popups draws the art and connects a log to each popup that its open() creates, and
 * checkUsable() then looks for anything left behind on the host: a child, a pause, an input lock,
 * a display object or a changed cursor. Time advances in frames, so the positions checked depend
 * on the frames run before.
 */
#include "game/ui/popup/Popup.h"

#include "game/components/input/Input.h"
#include "game/data/ParamList.h"
#include "game/util/SceneUtil.h"
#include "support/ui.h"

using namespace game;

namespace {

struct Riddle : Popup {
    explicit Riddle(std::string art = "riddle", bool breaks = false)
        : Popup({.art = std::move(art), .darken = 0.6, .layout = CENTER, .slide = true, .closeButton = true}),
          breaks(breaks) {}
    // The broken variant takes the input lock before it throws, so the popup's ending has to give
    // back a lock that build() never released.
    void build() override {
        button("key", &Riddle::unlock);
        if (!breaks) return;
        lockInput();
        throw Error("a broken popup");
    }
    void unlock() {
        // Counted before closing, so a second tap that gets through would show as 2.
        ++answers;
        close();
    }
    // Nothing else sets the flag, and the last case expects it after a throwing build() as well as
    // for art that can't be found.
    void artIsMissing() override { countsAsDone = true; }
    bool breaks, countsAsDone = false;
    int answers = 0;
};

struct PopupLog : Object {
    std::string text;
    void watch(Popup& popup) {
        popup.closeClicked.add(this, [this] { text += "closeClicked "; });
        popup.popupRemoved.add(this, [this] { text += "popupRemoved "; });
        popup.removed.add(this, [this] { text += "removed "; });
    }
};

struct Popups : UiGame {
    Ref<PopupLog> log = make<PopupLog>();
    Popups() {
        install({"ui/general/closeButton"});
        draw("riddle", R"(<svg><g id="content"><rect width="400" height="300"/>
                          <g id="key"><rect x="170" y="120" width="60" height="60"/></g></g></svg>)");
        shell->setDefaultCursor("target");
    }
    template <class... A> Ref<Riddle> open(A... arguments) {
        // The log is connected after open() has returned, so it holds only what is signalled
        // later.
        const auto popup = host->open<Riddle>(arguments...);
        log->watch(*popup);
        return popup;
    }
    Ref<Riddle> shown() {
        const auto popup = loaded(open());
        // Long enough to arrive: the first case finds the popup in place after 8 + 4 + 20 = 32
        // frames, the delay of 12 included.
        frames(35);
        return popup;
    }
    void checkUsable() {
        // The popup must have left the host before the rest is looked at, and the two frames after
        // it let the clean-up finish.
        REQUIRE(until([&] { return host->children().empty(); }));
        frames(2);
        CHECK_FALSE(host->paused());
        CHECK_FALSE(SceneUtil::getInput(host)->lockInput);
        CHECK(host->groupContainer->numChildren() == 0);
        CHECK(shell->defaultCursor() == "target");
    }
};

} // namespace

TEST_CASE_FIXTURE(Popups,
                  "a popup slides in after its delay over a paused opener, and its close button undoes it all") {
    const auto popup = loaded(open());
    CHECK(host->paused());
    CHECK_FALSE(popup->paused());
    CHECK(shell->defaultCursor() == "arrow");
    // Centred in a view of 960 by 640: (960 - 400) / 2 = 280 and (640 - 300) / 2 = 170.
    CHECK(popup->content->position() == Point{280, 170});
    frames(8);
    // Still one view height above its place, as the delay is not over after 8 frames.
    CHECK(popup->screen->y() == -640);
    frames(4); // The delay is 12 frames.
    CHECK(popup->screen->y() > -640);
    frames(20);
    CHECK(popup->screen->y() == 0);

    // A point outside the art, which covers 280 to 680 across and 170 to 470 down.
    finger.press({20, 600});
    frames(2);
    CHECK_FALSE(SceneUtil::getInput(host)->inputActive); // The dark box swallows the press.
    finger.release();

    // The tap has to wait for the second child of the screen, as the close button is not there
    // from the start.
    REQUIRE(until([&] { return popup->screen->numChildren() == 2; }));
    tap({910, 50});
    CHECK(host->paused()); // It is still sliding out.
    checkUsable();
    CHECK(log->text == "closeClicked popupRemoved removed ");
}

TEST_CASE_FIXTURE(Popups, "at low quality a transition takes no time after its delay") {
    PerformanceUtils::qualityLevel = 50;
    const auto popup = loaded(open());
    // One frame more than the delay of 12, and the popup is already in place.
    frames(13);
    CHECK(popup->screen->y() == 0);
}

TEST_CASE_FIXTURE(Popups, "whatever goes wrong, a popup ends once and leaves a usable screen") {
    // Each SUBCASE runs in a fresh run of the whole case and ends in the common checks below. The
    // pointer stays null where the art is sound.
    Ref<Riddle> unplayable;
    SUBCASE("missing art") { unplayable = open("nothing"); }
    SUBCASE("a set-up that throws") { unplayable = open("riddle", true); }
    SUBCASE("closed before the art has come") { open()->close(); }
    SUBCASE("closed twice, and removed") {
        const auto popup = shown();
        popup->close();
        popup->close();
        popup->remove();
        popup->remove();
    }
    SUBCASE("closed while it slides in") { loaded(open())->close(); }
    SUBCASE("a double tap") {
        const auto popup = shown();
        // The middle of the key: it starts at 280 + 170 = 450 and 170 + 120 = 290 and is 60 wide
        // and high.
        tap({480, 320});
        tap({480, 320});
        CHECK(popup->answers == 1);
    }
    checkUsable();
    // No closeClicked here, since the close button is not used, and each of the others once, even
    // after repeated calls.
    CHECK(log->text == "popupRemoved removed ");
    CHECK((!unplayable || unplayable->countsAsDone));
}

TEST_CASE_FIXTURE(Popups, "a popup that is removed from outside, while it slides, releases its opener") {
    host->removeGroup(loaded(open()));
    checkUsable();

    // Held weakly, so that the check below can tell whether anything still keeps the popup alive
    // after its host has gone.
    const Weak<Popup> second = loaded(open());
    host->remove(); // As in a scene change.
    frames(40);
    CHECK_FALSE(second);
}

TEST_CASE_FIXTURE(Popups, "a popup opened from a closing one takes its place and keeps the opener paused") {
    const auto first = shown();
    first->close();
    const auto second = loaded(first->open<Riddle>());
    REQUIRE(until([&] { return first->removalPending; }));
    // The second popup was opened from the first, but must belong to the host, or it would go away
    // together with the first.
    CHECK(second->parent() == host);
    CHECK(host->paused());
    CHECK(shell->defaultCursor() == "arrow");
    second->close();
    checkUsable();
}

TEST_CASE_FIXTURE(Popups, "a popup takes input although a story that it has paused holds a lock") {
    struct Walk : ScriptedGroup {
        using ScriptedGroup::blockInput;
    };
    ScopedLock lock = host->addChildGroup(make<Walk>())->blockInput();
    const Ref<Input> input = SceneUtil::getInput(host);
    const auto popup = open();
    REQUIRE(until([&] { return popup->isReady(); }));
    CHECK_FALSE(input->lockInput);

    popup->remove();
    // The popup only suspends the story's lock: it is back once the popup has gone, and ends when
    // its holder releases it.
    CHECK(input->lockInput);
    lock.release();
    CHECK_FALSE(input->lockInput);
}

TEST_CASE_FIXTURE(Popups, "a popup closed without removal keeps its opener paused and can be opened again") {
    const auto popup = shown();
    const Done closed = popup->close(false);
    REQUIRE(until([&] { return closed.isOver(); }));
    // The popup is closed but not removed, so the host stays paused until the tap on the key
    // closes it for good.
    CHECK(host->paused());
    CHECK_FALSE(popup->isOpened());
    const Done opened = popup->open();
    REQUIRE(until([&] { return opened.isOver(); }));
    tap({480, 320});
    checkUsable();
}

TEST_CASE("a popup's parameters are texts, except its direction") {
    ParamList params;
    params.addParam("alignDirection", "True");
    params.addParam("xml", 42);
    const auto popup = make<Popup>();
    popup->setParams(params);
    // The direction is turned into a truth value, and "True" with a capital does not count as
    // true. The number 42 becomes the text "42".
    CHECK((*popup->data)["alignDirection"] == Value(false));
    CHECK((*popup->data)["xml"] == Value("42"));
}
