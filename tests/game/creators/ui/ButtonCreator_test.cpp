/*
 * Checks buttons from the pointer to the handler: what a pointer does on the stage changes the
 * button's state, the state picks a labelled frame of its clip or bitmap, and a tap calls the
 * handler that was given at creation. Panel supplies the game, both kinds of pointer and a Quiz
 * that writes down the calls it gets. A face appears some frames after the change, so reading it
 * runs the game first.
 */
#include "game/creators/ui/ButtonCreator.h"

#include "art-compiler/writer/writer.h"
#include "engine/components/Display.h"
#include "game/components/timeline/BitmapTimeline.h"
#include "game/components/timeline/TimelineClip.h"
#include "game/components/ui/Button.h"
#include "game/components/ui/ToolTip.h"
#include "game/ui/UIView.h"
#include "platform/display/TextField.h"
#include "platform/input/Pointer.h"
#include "support/disk.h"
#include "support/drawn.h"
#include "support/game.h"
#include "support/wait.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

// A button of 40 × 40 around (100, 100), with eight faces.
const std::string art = R"svg(<g id="ok" transform="translate(100 100)"><rect x="-20" y="-20" width="40" height="40"/>
    <g data-frame=""/><g data-frame="up"/><g data-frame="over"/><g data-frame="down"/><g data-frame="disabled"/>
    <g data-frame="selected_up"/><g data-frame="selected_over"/><g data-frame="selected_disabled"/>)svg";

// Appends to one string, so a single comparison shows which calls came, how often and in what
// order.
struct Quiz : Object {
    std::string answers;
    void answer(Entity& button) { answers += button.get<Button>()->value.text(); }
    void ready(Entity&) { answers += "ready "; }
};

struct Panel {
    Turn turn;
    TestGame game;
    Ref<Group> group = game.shell->groupManager()->create<Group>();
    Ref<Quiz> quiz = make<Quiz>();
    Pointer finger{*game.stage, Pointer::Touch}, mouse{*game.stage, Pointer::Mouse};
    Ref<Entity> entity;

    Button& button(const std::string& inside = "", const ButtonSpec& spec = {}) {
        // The art leaves its group open so that a test can put more children into it; the closing
        // tag is added here.
        const Ref<Clip> sheet = game.stage->add(drawn(art + inside + "</g>"));
        entity = ButtonCreator::createButtonEntity(sheet->child<Clip>("ok"), group, {quiz.get(), &Quiz::answer}, spec);
        entity->get<Button>()->value = "A";
        return *entity->get<Button>();
    }
    std::string face() { // that is shown some frames later
        game.frames(3);
        const Ref<Clip> clip = entity->get<TimelineClip>()->mc;
        for (const FrameLabel& label : clip->labels())
            if (label.frame == clip->currentFrame()) return label.text;
        return "";
    }
};

} // namespace

TEST_CASE_FIXTURE(Panel, "a button shows what the pointer does to it, and reports a click") {
    button();
    CHECK(face() == "");
    mouse.move({100, 100});
    CHECK(face() == "over");
    mouse.leave();
    CHECK(face() == "up");
    finger.press({100, 100});
    CHECK(face() == "down");
    // Dragging off lets go of the down face, and a release out there is no click, so no answer is
    // written.
    finger.move({300, 100});
    CHECK(face() == "up");
    finger.release();
    CHECK((face() == "up" && quiz->answers == ""));
    finger.tap({100, 100});
    CHECK((face() == "up" && quiz->answers == "A"));
}

TEST_CASE_FIXTURE(Panel, "disabled, it ignores the pointer and its tooltip is off") {
    Button& ok = button();
    ok.setDisabled(true);
    CHECK((face() == "disabled" && !entity->has<ToolTipActive>()));
    // Disabling fixes the face but does not stop the click, which still adds its A.
    finger.press({100, 100});
    CHECK(face() == "disabled");
    finger.release();
    game.frames(1);
    CHECK(quiz->answers == "A"); // whoever minds locks its Interaction

    ok.setSelected(true);
    ok.setDisabled(false);
    CHECK((face() == "selected_up" && entity->has<ToolTipActive>()));
    ok.setDisabled(true);
    CHECK(face() == "selected_disabled");
    // Setting a state by hand enables the button again but leaves it selected.
    ok.setState(Button::OVER);
    CHECK((face() == "selected_over" && !ok.isDisabled()));
    // The state becomes down all the same, and the picture stays on selected_over because there is
    // no frame to go to.
    ok.setState(Button::DOWN); // has no selected face
    CHECK(face() == "selected_over");
    // An unknown state is dropped, so the one before it stands.
    ok.setState("asleep");
    CHECK(ok.currentState() == "down");

    // While inactive the button takes changes without showing them; they appear once it is active
    // again.
    ok.active = false;
    ok.setSelected(false);
    ok.setState(Button::UP);
    CHECK(face() == "selected_over");
    ok.active = true;
    CHECK(face() == "up");
}

TEST_CASE_FIXTURE(Panel, "one without a tooltip never gets one") {
    Button& ok = button("", {.cursorType = ToolTipType::NONE});
    ok.setDisabled(true);
    face();
    ok.setDisabled(false);
    face();
    CHECK_FALSE((entity->has<ToolTip>() || entity->has<ToolTipActive>()));
}

TEST_CASE_FIXTURE(Panel, "a child named hit is where it can be tapped, also when its faces are bitmaps") {
    ButtonSpec spec{.cursorType = ""};
    SUBCASE("a clip") {}
    SUBCASE("bitmaps") { spec.bitmap = true, spec.bitmapScale = 2; }
    button(
        R"(<rect id="hit" x="20" y="-20" width="30" height="40" fill-opacity="0"/><rect x="20" width="9" height="9"/>)",
        spec);
    CHECK(entity->get<ToolTip>()->type == "click");
    game.frames(1);
    // The art reaches from x 80 to 120 on the stage and hit from 120 to 150, so 90 is on the art
    // but outside the hit area, and 125 is inside it.
    finger.tap({90, 100});
    game.frames(1);
    CHECK(quiz->answers == "");
    finger.tap({125, 105});
    game.frames(1);
    CHECK(quiz->answers == "A");
    entity->get<Button>()->setDisabled(true);
    game.frames(3);
    // Bitmap frames keep the order of the faces in the art, where disabled is the fifth.
    if (spec.bitmap) CHECK(entity->get<BitmapTimeline>()->frame == 5);
}

TEST_CASE_FIXTURE(Panel, "a view names the clip, the handler and its bound arguments") {
    struct Choice : UIView {
        int chosen = 0;
        void choose(Entity&, int answer) { chosen = answer; }
    };
    const auto view = game.shell->groupManager()->create<Choice>();
    view->screen = game.stage->add(drawn(art + "</g>"));
    view->button("ok", &Choice::choose, 3);
    // The screen has no clip of this name; the call must simply pass and leave the other button
    // working.
    view->button("missing", &Choice::choose, 4);
    finger.tap({100, 100});
    game.frames(1);
    CHECK(view->chosen == 3);
}

TEST_CASE_FIXTURE(Panel, "a loaded button is ready when its art has come, and works without it") {
    const Disk disk;
    const auto clip = art::readSvg(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9">
        <g id="content" transform="translate(5 5)"><rect width="9" height="9"/></g></svg>)svg");
    SUBCASE("with art") { Disk::put(disk.content / "assets/ui/general/closeButton.swf", art::writeClip(*clip)); }
    SUBCASE("without") {}
    const Ref<Container> screen = game.stage->add(make<Container>());
    const auto load = [&] {
        return ButtonCreator::loadCloseButton(group, screen, {quiz.get(), &Quiz::answer}, {},
                                              {quiz.get(), &Quiz::ready});
    };
    // Removed before its art arrives, this one must not report ready, or answers would hold the
    // word twice, and it must leave nothing on the screen.
    group->removeEntity(load()); // it never comes
    const Ref<Entity> close = load();
    CHECK_FALSE(close->has<Button>());
    REQUIRE(waitUntil([&] { return quiz->answers == "ready "; }));
    CHECK(screen->numChildren() == 1);
    // The value can be set only now, since the Button component is not there until loading has
    // ended.
    close->get<Button>()->value = "closed";
    game.frames(1);
    finger.tap({960 - 45, 55});
    game.frames(1);
    CHECK(quiz->answers == "ready closed");
}

TEST_CASE("a caption is centred as the art is drawn, whatever its scale, and lets the pointer through") {
    CHECK(ButtonCreator::addLabel(nullptr, "Go")->text() == "Go"); // its art is missing
    struct Case {
        ButtonCreator::Orientation orientation;
        Point middle; // of the caption
    };
    const Ref<Clip> sheet = drawn(R"svg(<g id="ok" transform="scale(2)"><rect width="120" height="80"/></g>)svg");
    for (const Case& c : {Case{ButtonCreator::ORIENT_TOPLEFT, {60, 40}}, Case{ButtonCreator::ORIENT_CENTERED, {}}}) {
        const Ref<Clip> ok = sheet->child<Clip>("ok");
        const Ref<TextField> label = ButtonCreator::addLabel(ok, "Go", ButtonCreator::FONT_DEFAULT, c.orientation);
        // Measured in the clip's own space, so its scale of 2 plays no part: 120 × 80 has its
        // middle at (60, 40), while ORIENT_CENTERED takes the origin as the middle.
        CHECK((label->bounds(ok).center() - c.middle).length() < 0.01);
        label->setText("Go on, please"); // later, too
        CHECK((label->bounds(ok).center().x - c.middle.x) < 0.01);
        CHECK_FALSE(label->pointerEnabled());
        label->removeFromParent();
    }
    const Ref<TextField> below =
        ButtonCreator::addLabel(sheet->child<Clip>("ok"), "Go", {}, ButtonCreator::ORIENT_BOTTOM_CENTERED);
    // Half of the height of 80 puts the caption at 40, under art that is centred on its origin.
    CHECK((below->y() == 40 && below->x() == -below->width() / 2));
}
