/*
 * Checks how a mouse, a finger and the keyboard turn into events on display objects. The cases
 * build squares on a stage, move a Pointer or send Keys, and compare the words that Diary has
 * written down since it was last read. A press remembers the object under it, and the later moves
 * and the release decide whether a click follows. Many checks build on the pointer position left
 * by the lines before, so their order cannot be changed freely.
 */
#include "platform/display/TextField.h"
#include "platform/input/Keys.h"
#include "platform/input/Pointer.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {
// The kind of an event is used as the index, so the order has to match InputKind. The loop in
// follow() counts up to the same 9.
const char* const words[] = {"down", "up", "click", "over", "out", "move", "release", "key", "keyUp"};

// Records the events that its objects get: "door:down ".
struct Diary : Object {
    std::string lines, pressed; // who heard of a press first
    void note(const InputEvent& event, std::string who) {
        // The innermost listener is called first, so this keeps the object that took the press and
        // ignores its parents.
        if (event.kind == InputKind::Down && pressed.empty()) pressed = who;
        if (event.kind != InputKind::Move) lines += who + ":" + words[int(event.kind)] + " ";
    }
    // Returns the lines and empties them, so that a check sees only what happened since the one
    // before.
    std::string read() { return std::exchange(lines, ""); }
    void follow(DisplayObject& object) {
        // The name is read here, so an object has to be named before it is followed.
        for (int kind = 0; kind < 9; ++kind) object.input(InputKind(kind)).add(this, &Diary::note, object.name());
    }
};

// Adds a painted, named square to a container. The result is a plain pointer that keeps nothing
// alive; the container does that.
Container* square(Container& in, const char* name, double x, double y, double size = 100, double alpha = 1) {
    Container* box = in.add(make<Container>());
    box->setName(name);
    box->setPosition({x, y});
    box->drawing().beginFill(0, alpha).rectangle(0, 0, size, size).endFill();
    return box;
}
} // namespace

TEST_CASE("a mouse: press, release, click, leaving and entering") {
    Turn turn;
    auto stage = make<Stage>();
    auto diary = make<Diary>();
    auto* door = square(*stage, "door", 0, 0);
    auto* handle = square(*door, "handle", 10, 10, 20);
    auto* window = square(*stage, "window", 200, 0);
    for (Container* box : {door, window}) diary->follow(*box);
    Pointer mouse(*stage);

    mouse.move({50, 50});
    mouse.move({15, 15}); // onto the handle: still the door
    CHECK(diary->read() == "door:over ");
    mouse.press({15, 15});
    // (35, 35) lies outside the handle, which ends at 30, but on the door. Press and release have
    // the door in common, so it is a click.
    mouse.move({35, 35});
    mouse.release(); // on another child of the same door
    CHECK(diary->read() == "door:down door:up door:click ");
    mouse.press({15, 15});
    mouse.move({70, 70}); // more than a fingertip away, but still on the door
    mouse.release();
    CHECK(diary->read() == "door:down door:up door:click ");
    mouse.press({15, 15});
    // Once the press has become a drag, the release gives no click, although the door is still
    // under the pointer.
    stage->press().drag();
    mouse.move({70, 70});
    mouse.release();
    CHECK(diary->read() == "door:down door:up ");
    mouse.press({50, 50});
    // A pulled press keeps its click even when let go outside the door. There the door gets
    // "release" instead of "up".
    stage->press().pull();
    mouse.move({150, 50});
    mouse.release();
    mouse.move({50, 50});
    CHECK(diary->read() == "door:down door:out door:click door:release door:over ");
    mouse.press({50, 50});
    // The door now ends at x = 40, while the pointer still rests at 50. The click counts because
    // the object moved and not the pointer.
    door->setPosition({-60, 0}); // it slips away under the finger, and was meant all the same
    mouse.release();
    CHECK(diary->read() == "door:down door:click door:release ");
    door->setPosition({0, 0});
    mouse.press({50, 50});
    // Pressed on the door and released on the window: the window gets the "up", the door its
    // "release", and neither a click.
    mouse.move({250, 50});
    mouse.release();
    CHECK(diary->read() == "door:down door:out window:over window:up door:release ");
    mouse.press({250, 50});
    mouse.cancel(); // the window was hidden: over, but no click
    mouse.leave();
    // Nothing is pressed any more, so a second cancel adds no event.
    mouse.cancel();
    CHECK(diary->read() == "window:down window:up window:out ");

    // The handle is followed after the door and is still told first: depth decides, not the order
    // in which listeners were added.
    diary->follow(*handle); // the innermost hears first
    mouse.press({15, 15});
    CHECK(diary->read() == "handle:over door:over handle:down door:down ");
}

TEST_CASE("a finger enters with its press and leaves with its release") {
    Turn turn;
    auto stage = make<Stage>();
    auto diary = make<Diary>();
    auto* door = square(*stage, "door", 100, 0);
    diary->follow(*door);
    Pointer finger(*stage, Pointer::Touch);
    // Without a press a finger is nowhere, so moving it enters nothing.
    finger.move({150, 50});
    CHECK(diary->read() == "");
    finger.tap({150, 50});
    CHECK(diary->read() == "door:over door:down door:up door:click door:out ");
    // The door stands at x = 100, so 150 on the stage is 50 in its own space.
    CHECK(door->pointer() == Point{50, 50}); // the last touched point stays
}

TEST_CASE("hit testing picks the object that gets a press") {
    Turn turn;
    auto stage = make<Stage>();
    auto diary = make<Diary>();
    Pointer finger(*stage, Pointer::Touch);
    auto* ground = square(*stage, "ground", 0, 0, 900);
    auto* scene = stage->add(make<Container>());
    auto* art = square(*scene, "art", 0, 0, 300);
    auto* door = square(*scene, "door", 0, 0, 100, 0); // invisible paint
    door->setAlpha(0);
    diary->follow(*ground);
    diary->follow(*door);
    // Taps a place and names the innermost followed object that got the press. The empty string
    // means that none of them did.
    const auto takes = [&](Point place) {
        diary->pressed = "";
        finger.tap(place);
        return diary->pressed;
    };

    CHECK(takes({50, 50}) == "door");
    CHECK(takes({200, 50}) == "ground"); // art that nobody listens to lets it through
    // A solid scene keeps the presses on its art although nobody listens to them, so the ground
    // below gets nothing.
    scene->setSolid(true);
    CHECK(takes({200, 50}) == "");
    scene->setSolid(false);

    // doctest runs the case from its beginning for each SUBCASE, so the changes in one are not
    // seen by the next.
    SUBCASE("hidden") {
        door->setVisible(false);
        CHECK(takes({50, 50}) == "ground");
    }
    SUBCASE("its own flag off") {
        door->setPointerEnabled(false);
        CHECK(takes({50, 50}) == "ground");
    }
    SUBCASE("the children's flag of a parent off") {
        scene->setPointerChildren(false);
        CHECK(takes({50, 50}) == "ground"); // nobody listens to the scene
        scene->setName("scene");
        diary->follow(*scene);
        CHECK(takes({50, 50}) == "scene");
    }
    SUBCASE("cut away by a mask") {
        // The mask covers 0 to 40, so (50, 50) is cut away and (30, 30) is not. It was added to
        // the stage last and lies on top, yet takes no press itself.
        door->setMask(square(*stage, "mask", 0, 0, 40));
        CHECK(takes({50, 50}) == "ground");
        CHECK(takes({30, 30}) == "door");
    }
    SUBCASE("a hit area that lies nowhere") {
        // The area sits in a container that is not on the stage. It replaces the door's own paint:
        // the door is hit at 250 to 260 and no longer where it is drawn.
        auto area = make<Container>();
        door->setHitArea(square(*area, "area", 250, 0, 10));
        CHECK(takes({50, 50}) == "ground");
        CHECK(takes({255, 5}) == "door");
    }
    SUBCASE("a text lets it through when it takes none") {
        auto* label = door->add(make<TextField>());
        CHECK(takes({50, 50}) == "door");
        label->setPointerEnabled(false);
        CHECK(takes({50, 50}) == "door");
    }
    CHECK(art->parent() == scene);
}

TEST_CASE("listeners may remove the object that they listen to") {
    struct Popup : Object {
        Ref<Container> box;
        int clicks = 0;
        // Runs while the release is still being handed out, and gives up both the parent's hold on
        // the box and the popup's own. The delivery must not rely on the box being there
        // afterwards.
        void close() { box->removeFromParent(), box = nullptr; }
        void click() { ++clicks; }
    };
    auto stage = make<Stage>();
    auto popup = make<Popup>();
    popup->box = square(*stage, "popup", 0, 0);
    square(*popup->box, "button", 0, 0, 50)->input(InputKind::Up).add(popup.get(), &Popup::close);
    popup->box->input(InputKind::Click).add(popup.get(), &Popup::click);
    Pointer mouse(*stage);
    mouse.press({20, 20});
    mouse.release();
    CHECK(stage->numChildren() == 0);
    // The click would have followed the "up", but its receiver had left the stage by then.
    CHECK(popup->clicks == 0);
    // The place is empty now, and a new press must not reach for the removed box.
    mouse.press({20, 20});
}

TEST_CASE("no pointer reads as (5, 5) on the picture, and a real one never does") {
    Turn turn;
    auto stage = make<Stage>();
    auto* shell = stage->add(make<Container>());
    // A crooked factor, so that going to the stage and back would round. The background has to
    // read exactly (5, 5), and the door, 30 further right, 5 - 30 = -25.
    shell->setScale(2.1333333);
    auto* background = square(*shell, "background", 0, 0);
    auto* door = square(*shell, "door", 30, 0);
    Pointer mouse(*stage);
    CHECK(background->pointer() == Point{5, 5});
    CHECK(door->pointer().x == doctest::Approx(-25));
    shell->setScale(2);
    // With a scale of 2 this is exactly (5, 5) on the picture. A real pointer there has to read
    // slightly different, or it would pass for none.
    mouse.move({10, 10});
    CHECK(background->pointer() != Point{5, 5});
    mouse.leave();
    CHECK(background->pointer() == Point{5, 5});
}

TEST_CASE("keys reach all that listen, and a focused field gets what is typed") {
    Turn turn;
    auto stage = make<Stage>();
    auto diary = make<Diary>();
    auto* hidden = square(*stage, "hidden", 500, 500);
    // Key events are not aimed by position, so even an invisible object gets them.
    hidden->setVisible(false);
    diary->follow(*hidden);
    auto* field = stage->add(make<TextField>());
    Pointer mouse(*stage);
    Keys keys(*stage);
    // Nothing has the focus yet, so this text goes nowhere and must not turn up in the field
    // later.
    keys.type("lost");
    field->setEditable(true);
    mouse.press({10, 10});
    CHECK(stage->focus() == field);
    // press() and type() are separate: the first tells the listeners of a key, the second puts
    // letters into the focused field. So the text has one "a", and the diary one "key".
    keys.press('A');
    keys.type("a");
    keys.type("`"); // opens the console
    keys.release('A');
    CHECK(diary->read() == "hidden:key hidden:keyUp ");
    CHECK(field->text() == "a");
    // A press beside the field takes the focus away from it.
    mouse.press({300, 300});
    CHECK(stage->focus() == nullptr);
}
