/*
 * Plays popups that talk, from a wrong drop to a window that closes after its last line. The
 * Learning fixture draws the art and gives the host rita's lines; the tests then open a popup, act
 * with the finger or ask for a line, and let frames pass until the result shows. Sorting is the
 * drag-and-drop popup under test and keeps a record of what was said. Speech takes time, so the
 * tests wait on a condition or a Done before they look at balloons, text or removal.
 */
#include "game/data/ParamList.h"
#include "game/dialog/CharacterDialogGroup.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/TalkingEntityUtils.h"
#include "game/ui/popup/CharacterDialogWindow.h"
#include "game/ui/popup/DragAndDropPopup.h"
#include "game/ui/popup/OneShotPopup.h"
#include "platform/data/classes.h"
#include "platform/display/TextField.h"
#include "support/ui.h"

using namespace game;

namespace {

// The statements "first" and "second" link to each other, so a reader that followed links blindly
// would never finish; the window test depends on this circle.
const char* ritasLines = R"(<dialogs><character id="rita">
    <statement id="well done">Well done!</statement><statement id="try again">Try again.</statement>
    <statement id="first" link="second">One</statement><statement id="second" link="first">Two</statement></character></dialogs>)";

struct Sorting : DragAndDropPopup {
    Sorting() : DragAndDropPopup("sorting") { addSpeaker({"rita", {400, 200}}); }
    // Listening to the start of a line rather than its end means that heard is filled as soon as
    // the speaker begins.
    void build() override { mainSpeaker()->get<Dialog>()->start.add(this, &Sorting::hear); }
    void hear(DialogData& line) { heard += line.dialog; }
    using RoredorPopup::ask, RoredorPopup::mainSpeaker;
    // Its last child is the balloon, if one is up.
    int balloons() const { return dialogContainer->numChildren(); }
    // Lines are joined without a separator: "Try again." followed by "Well done!" reads "Try
    // again.Well done!". The whole string therefore also proves that nothing was said twice.
    std::string heard;
};

struct Learning : UiGame {
    Learning() {
        install({"ui/general/closeButton", "ui/elements/wordBalloon"});
        // The drawing is 480 by 320 and appears at twice that size, so drag1 at (100, 250) is
        // pressed at (200, 500) and drop2 at (300, 100) is reached at (600, 200).
        draw("sorting", R"svg(<svg><g id="content"><rect width="480" height="320" fill="#fff4dc"/>
            <g id="drop1" transform="translate(100 100)"><circle r="30"/></g><g id="drop2" transform="translate(300 100)"><circle r="30"/></g>
            <g id="drag1" transform="translate(100 250)"><circle r="20"/></g><g id="drag2" transform="translate(300 250)"><circle r="20"/></g>
            </g></svg>)svg");
        make<CharacterDialogGroup>()->setupGroup(host, Xml::read(ritasLines), host->groupContainer);
    }
    // Takes points on the stage, not in the drawing. Frames pass after each step so that press,
    // move and release are seen as separate events.
    void drag(Point from, Point to) {
        finger.press(from);
        frames(6);
        finger.move(to);
        frames(6);
        finger.release();
        frames(6);
    }
};

} // namespace

TEST_CASE_FIXTURE(Learning, "the speaker of a drag-and-drop popup comments, and the last right piece completes it") {
    const auto popup = loaded(host->open<Sorting>());
    CHECK(popup->content->scaleX() == 2);
    // The first piece goes to the second target, which is wrong. The next drag starts from the
    // same point, so the piece must be home again by then.
    drag({200, 500}, {600, 200});
    REQUIRE(until([&] { return popup->heard == "Try again."; }));
    frames(20);
    picture("sorting");
    drag({200, 500}, {200, 200});
    REQUIRE(until([&] { return popup->heard == "Try again.Well done!"; }));
    drag({600, 500}, {600, 200});
    // Completion does not come in the same moment as the last drop, which leaves a gap in which
    // the player can close the popup.
    CHECK_FALSE(popup->complete);
    // The test runs twice, with and without this tap, and what follows must hold both times.
    SUBCASE("also if the player closes it at once") { tap({910, 50}); }
    REQUIRE(until([&] { return popup->complete; }));
    CHECK(host->paused());
    REQUIRE(until([&] { return !host->paused(); }));
    frames(2);
    CHECK(host->groupContainer->numChildren() == 0);
}

TEST_CASE_FIXTURE(Learning, "a question stands, silently, until the speaker's next line") {
    const auto popup = loaded(host->open<Sorting>());
    // The container may hold other children already, so balloons are counted relative to this
    // number.
    const int without = popup->balloons();
    const Done asked = popup->ask("try again");
    // The question counts as over although its balloon stays; the 60 frames show that it does not
    // fade later either.
    REQUIRE(until([&] { return asked.isOver(); }));
    frames(60);
    CHECK(popup->balloons() == without + 1);
    CHECK_FALSE(popup->mainSpeaker().isSpeaking());
    const Done praised = popup->mainSpeaker().say("well done");
    frames(10);
    // The count is still one higher, so the new line took the place of the question instead of
    // standing beside it.
    CHECK(popup->balloons() == without + 1);
    CHECK(popup->mainSpeaker().isSpeaking());
    REQUIRE(until([&] { return praised.isOver(); }));
    frames(2);
    CHECK(popup->balloons() == without);
}

TEST_CASE_FIXTURE(Learning, "a one-shot popup made by name shows the art of its parameters") {
    // The class can only be created by its name once it is registered.
    registerPopups();
    const Ref<Popup> popup = dynamic_cast<Popup*>(create("game.ui.popup.OneShotPopup", Kind::Popup).get());
    ParamList params;
    params.addParam("screenAsset", "sorting.swf");
    popup->setParams(params);
    host->addChildGroup(popup)->init(host->groupContainer);
    CHECK(loaded(popup)->content->size() == Point{960, 640});
    // The tap is repeated on each try, so the check does not depend on the close button taking the
    // very first one.
    CHECK(until([&] {
        tap({910, 50});
        return popup->removalPending;
    }));
}

TEST_CASE_FIXTURE(Learning, "a dialog window shows linked lines in turn, each of a circle once, and then closes") {
    const auto window = make<CharacterDialogWindow>("sorting");
    // With these switched off, the test itself supplies the speaker, the text field and the moment
    // of speaking.
    window->useLocalNpcs = window->useLocalDialog = window->autoOpen = false;
    host->addChildGroup(window)->init(host->groupContainer);
    loaded(window);
    TalkingEntityUtils::createTalkingEntity(*window, window->screen, {}, "rita");
    window->adjustChar("rita");
    const auto field = make<TextField>();
    window->assignTextField(field, window->screen);

    // An unknown statement gives a Done that is over at once, so a caller that waits for it is not
    // stuck.
    CHECK(window->playMessage("nothing").isOver());
    const Done replaced = window->playMessage("well done");
    frames(30);
    const Done message = window->playMessage("first", {.removeOnComplete = true});
    // A new message ends the one before it, whose waiting callers are released.
    CHECK(replaced.isOver());
    frames(65); // Three characters take 1.15 s.
    CHECK(field->text() == "One");
    // At 60 frames a second, 65 frames are 1.08 s and these ten more make 1.25 s, so the change at
    // 1.15 s falls between the two checks.
    frames(10);
    CHECK(field->text() == "Two");
    // "second" links back to "first", which was already shown, so the chain ends here.
    REQUIRE(until([&] { return message.isOver(); }));
    CHECK_FALSE(window->isOpened());
    CHECK_FALSE(window->removalPending);
}
