/*
 * Opens the question box, the progress box and the keyboard over a host, taps their buttons and
 * looks at what the player sees and what the handlers receive. Notes collects answers and typed
 * keys as one text, which keeps their order. The helpers wait until the art or keys they need
 * exist before they return a box, so a case can tap at once. The last case measures the buttons in
 * three view sizes.
 */
#include "game/ui/popup/ConfirmationDialogBox.h"
#include "game/ui/popup/KeyboardPopup.h"
#include "game/ui/popup/ProgressBox.h"
#include "platform/display/TextField.h"
#include "support/ui.h"

using namespace game;

namespace {

struct Boxes : UiGame {
    struct Notes : Object {
        std::string text;
        void note(const std::string& word) { text += word; }
        // A number gets a # in front, so that the key 5 sent as a number differs from one sent as
        // text.
        void type(const Value& key) { text += key.kind() == Value::Kind::Number ? "#" + key.text() : key.text(); }
    };
    Ref<Notes> notes = make<Notes>();

    explicit Boxes(double width = 960, double height = 640) : UiGame(width, height) {
        install({"ui/general/closeButton", "ui/elements/dialogBox", "ui/elements/progress_dialog_box",
                 "ui/keyboard/key", "ui/keyboard/keyboard"});
    }
    Ref<ConfirmationDialogBox> ask(unsigned buttons) {
        const auto box = loaded(host->open<ConfirmationDialogBox>(
            Confirmation{.buttons = buttons,
                         .text = "Are you sure you'd like to restart Family Island? Your items and progress for this "
                                 "island will be lost.",
                         .onConfirm = {notes.get(), &Notes::note, "yes"},
                         .onCancel = {notes.get(), &Notes::note, "no"},
                         .withClose = true,
                         .modal = true}));
        // The box counts as loaded before its clips exist, so the buttons can't be looked up until
        // this one is there.
        REQUIRE(until([&] { return box->screen->child<Clip>("content"); }));
        return box;
    }
    Ref<KeyboardPopup> keyboard() {
        const auto popup = loaded(host->open<KeyboardPopup>());
        popup->keyInput.add(notes.get(), &Notes::type);
        // Waits for all 39 keys, because the cases address them by their place in the sorted list.
        REQUIRE(until([&] { return keys(*popup)->numChildren() == 39; }));
        return popup;
    }
    static Ref<Container> keys(const Popup& popup) { return popup.content->child<Container>("keyContainer"); }

    void checkTappable(const DisplayObject* button) const {
        // Measured in the container's coordinates, so the scale of the box is included. The
        // smaller side decides, as a wide but flat button is just as hard to hit.
        const Rectangle box = button->bounds(host->groupContainer);
        CHECK(std::min(box.width, box.height) >= 44);
        CHECK(box.left() >= 0);
        CHECK(box.top() >= 0);
        CHECK(box.right() <= shell->viewportWidth);
        CHECK(box.bottom() <= shell->viewportHeight);
    }
};

} // namespace

TEST_CASE_FIXTURE(Boxes, "a question box runs the handler of its answer, and none for its close button") {
    // The clip named content stands for the close button: it closes the box and must call neither
    // handler.
    for (const auto& [button, answer] : {std::pair{"okButton", "yes"}, {"cancelButton", "no"}, {"content", ""}}) {
        const auto box = ask(2);
        picture("question");
        tap(box->screen->child<Clip>(button));
        CHECK(std::exchange(notes->text, "") == answer);
        // The answer is a plain character pointer, so one side is made a std::string to compare
        // the letters and not the addresses.
        CHECK(box->confirmed == (answer == std::string("yes")));
        CHECK(box->removalPending);
        CHECK_FALSE(host->paused());
    }
    const auto notice = ask(1);
    // A single button moves to the middle, 960 / 2 = 480, with a tolerance of 0.01 * (1 + 480), or
    // about 4.8.
    CHECK(notice->screen->child<Clip>("okButton")->stageBounds().center().x == doctest::Approx(480).epsilon(0.01));
    CHECK_FALSE(notice->screen->child<Clip>("cancelButton")->visible());
}

TEST_CASE_FIXTURE(Boxes, "a progress box keeps what was set before it loaded, and shows each state's elements") {
    const auto box = host->open<ProgressBox>();
    box->setup({.state = ProgressBox::STATE_LOADING,
                .title = "Island Setup",
                .message = "Downloading update 1 of 2",
                .createClose = true});
    // Set before loading, like the progress below, and still expected to hold after it: the first
    // tap on the button must not close the box.
    box->disableButton();
    box->setProgressPercent(0.5);
    loaded(box);
    REQUIRE(until([&] { return box->screen->child<Clip>("content"); }));
    // Lists the visible elements in a fixed order and then the button's label, which is added even
    // when the button is hidden. "waiting_ticker Complete" therefore means that only the ticker
    // shows.
    const auto shown = [&] {
        frames(2);
        std::string names;
        for (const char* name : {"content", "load_bar", "complete_btn", "waiting_ticker"})
            if (box->screen->child<Clip>(name)->visible()) names += std::string(name) + " ";
        return names + box->screen->child<TextField>("complete_btn.base.tf")->text();
    };
    CHECK(shown() == "load_bar complete_btn CANCEL");
    const Ref<Clip> bar = box->screen->child<Clip>("load_bar.bar");
    // The bar approaches its value gradually: it is still short of 0.5 after 20 frames and exactly
    // there after 40 more.
    frames(20);
    CHECK(bar->scaleX() < 0.5);
    frames(40);
    CHECK(bar->scaleX() == 0.5);
    picture("progress");
    tap(box->screen->child<Clip>("complete_btn"));
    REQUIRE_FALSE(box->isClosing());

    box->setState(ProgressBox::STATE_WAITING);
    CHECK(shown() == "waiting_ticker Complete");
    box->setState(ProgressBox::STATE_NONE);
    CHECK(shown() == "content Complete");
    box->setState(ProgressBox::STATE_COMPLETE);
    CHECK(shown() == "content complete_btn Complete");
    box->disableButton(false);
    tap(box->screen->child<Clip>("complete_btn"));
    CHECK(box->removalPending);
}

TEST_CASE_FIXTURE(Boxes, "the keyboard types letters, numbers and commands, and closing by code only hides it") {
    const auto popup = keyboard();
    picture("keyboard");
    std::vector<Ref<DisplayObject>> all = keys(*popup)->children();
    // Sorted by row and then from left to right, the keys are numbered as they are read: 0 to 9
    // are the digits, 10 to 19 the row below, and so on.
    std::ranges::sort(all, {}, [](const auto& key) { return std::pair(key->y(), key->x()); });
    // 25 is H, as A is 20 in the third row. Then come I, the space, the 5 at index 4, delete and
    // enter.
    for (const int index : {25, 17, 37, 4, 29, 38}) tap(all[index]);
    CHECK(notes->text == "HI #5deleteenter");
    // The sum of the first and last x is twice the middle of a row. The bottom row, 30 to 38, has
    // nine keys against ten at the top, and the two middles may differ by 1 at most.
    CHECK(std::abs(all[30]->x() + all[38]->x() - (all[0]->x() + all[9]->x())) <= 2); // Short rows are centred too.

    popup->close();
    CHECK_FALSE(popup->groupContainer->visible());
    CHECK(host->paused());
    popup->open();
    // In contrast to close() above, the close button really ends the popup, and the host runs
    // again.
    tap(popup->content->child<Clip>("closeButton"));
    CHECK_FALSE(host->paused());
}

TEST_CASE("every button is large enough for a finger and inside the view at 4:3, 16:9 and 21:9") {
    for (const Point size : {Point{1024, 768}, Point{1280, 720}, Point{1680, 720}}) {
        CAPTURE(size.x);
        Boxes game(size.x, size.y);
        const auto question = game.ask(2);
        for (const char* name : {"okButton", "cancelButton", "content"})
            game.checkTappable(question->screen->child<Clip>(name));
        // The keyboard is opened while the question is still there, and its keys are measured one
        // by one, since the outer ones are the first to leave a narrow view.
        const auto keyboard = game.keyboard();
        game.checkTappable(keyboard->content->child<Clip>("closeButton"));
        for (const auto& key : Boxes::keys(*keyboard)->children()) game.checkTappable(key);
    }
}
