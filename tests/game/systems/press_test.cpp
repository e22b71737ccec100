/*
 * Plays presses of a finger or mouse in a level and checks what each one turns into: talking,
 * answering, leading the player, or nothing. A table row names the place of the press and a
 * function that plays what happens before the release. One test runs all rows on both devices,
 * each time in a new Square, so that no lock, walk or count carries over. The other tests cover
 * locks that end under a resting finger, a change of mind on the way, and double taps.
 */
#include "game/scene/tapping.h"
#include "game/util/SceneUtil.h"
#include "support/avatarLevel.h"

#include <functional>

// What a press becomes: one row for each way in which it can begin, go on and end.

using namespace game;

namespace {

// A person at 800, a sign with an answer at 250, and a lever at 350. The player stands at 500.
struct Square : AvatarLevel {
    // The files are written before enter() is called, so that the scene can find its person and
    // the dialog. The sign covers x 210 to 290 and y 480 to 560, the lever x 330 to 370.
    explicit Square(Device device) : AvatarLevel(device) {
        file("npcs.xml", "<npcs><npc id='rita'><position><x>800</x><y>600</y></position><skin/></npc></npcs>");
        file("dialog.xml", "<dialogs><npc id='rita'><statement>Hello.</statement></npc></dialogs>");
        enter("<rect id='sign' transform='translate(250 520)' x='-40' y='-40' width='80' height='80'/>"
              "<rect id='lever' transform='translate(350 520)' x='-20' y='-40' width='40' height='80'/>");
        for (const char* name : {"sign", "lever"}) {
            const Thing answer = clip(scene(), scene()->hitContainer(), name);
            setTappable(answer);
            answer.onClick(tally.get(), &Tally::count);
        }
        // Only the lever can be pulled. That is why sliding off it still answers, while sliding
        // off the sign does not.
        setPullable(thing(scene(), "lever"));
    }
    struct Tally : Object {
        int answers = 0;
        void count() { ++answers; }
    };
    const Ref<Tally> tally = make<Tally>();
    // As a member it holds a lock until the Square is destroyed, so a row can start a story that
    // is still on at the release and during the checks.
    ScopedLock story; // Goes on when the finger lifts.
};

// The sign's corner is 35 from its centre on both axes, 5 inside the edge. A finger that moves
// there slips without leaving the sign.
constexpr Point person{800, 560}, sign{250, 520}, signsCorner{215, 485}, lever{350, 520}, ground{1000, 590}, elsewhere{1000, 300};
// The values are bits, so one row can expect two things: LEADS | TALKS is 5.
enum Outcome : uint8_t { NOTHING = 0, TALKS = 1, ANSWERS = 2, LEADS = 4 };

struct Case {
    const char* name;
    Point place;
    std::function<void(Square&)> play; // Between the press and the end of the finger.
    int outcome;
};

void hold(Square& square, double seconds) { square.play(seconds); }
void slide(Square& square, Point to = elsewhere) { square.pointer.move(square.shell->sceneToStage(to)); }
// The lock ends with this function, while the finger is still down.
void lockFor(Square& square, double seconds) {
    const ScopedLock locked = square.scene()->lockControls();
    square.play(seconds);
}

// Rows with the same place differ in time or movement. On the person 0.7 seconds still count as a
// tap and 1.2 lead the player. On the sign 0.7 answer and 2 lead, unless the player is held in
// place. In the functions the comma keeps the order: first the slide, then the wait.
const Case cases[] = {
    {"a tap on somebody", person, [](Square& s) { hold(s, 0.1); }, TALKS},
    {"a slow one of a small child", person, [](Square& s) { hold(s, 0.7); }, TALKS},
    {"a finger that leads to somebody and then lifts", person, [](Square& s) { hold(s, 1.2); }, LEADS | TALKS},
    {"one that slides off", person, [](Square& s) { slide(s), hold(s, 0.2); }, NOTHING},
    {"one that slides off and stays", person, [](Square& s) { slide(s), hold(s, 1); }, LEADS},
    {"a tap on an answer", sign, [](Square& s) { hold(s, 0.1); }, ANSWERS},
    {"a slow one", sign, [](Square& s) { hold(s, 0.7); }, ANSWERS},
    {"a finger that leads the player away from an answer", sign, [](Square& s) { hold(s, 2); }, LEADS},
    {"a finger that slides off an answer", sign, [](Square& s) { slide(s), hold(s, 0.1); }, NOTHING},
    {"a finger that pulls a lever", lever, [](Square& s) { s.play(0.1), slide(s), hold(s, 1); }, ANSWERS},
    {"a finger that stays on the ground", ground, [](Square& s) { hold(s, 1); }, LEADS},
    {"a tap during which a story begins", person, [](Square& s) { lockFor(s, 0.1); }, NOTHING},
    {"a tap on an answer during which a story begins", sign, [](Square& s) { lockFor(s, 0.1); }, NOTHING},
    {"a finger that outlasts a story", ground, [](Square& s) { lockFor(s, 1), hold(s, 1); }, LEADS},
    {"the same on somebody", person, [](Square& s) { lockFor(s, 1), hold(s, 1); }, LEADS},
    {"a story begins where a finger has led the player", person,
     [](Square& s) { hold(s, 1.2), s.story = s.scene()->lockControls(); }, LEADS},
    {"a finger that slips on an answer", sign, [](Square& s) { slide(s, signsCorner), hold(s, 0.1); }, NOTHING},
    {"the same while the player is held in place", sign,
     [](Square& s) { s.story = s.scene()->lockAvatar(), slide(s, signsCorner), hold(s, 0.1); }, ANSWERS},
    {"a finger that rests on an answer meanwhile", sign,
     [](Square& s) { s.story = s.scene()->lockAvatar(), hold(s, 2); }, ANSWERS},
    {"the mouse leaves the window, or a call comes in", person, [](Square& s) { s.pointer.cancel(); }, NOTHING},
    {"a second press without a release between them", person, [](Square& s) { s.press(sign), s.play(0.1); }, ANSWERS},
};

} // namespace

TEST_CASE("a press becomes one thing") {
    for (const auto device : {AvatarLevel::TOUCH, AvatarLevel::MOUSE})
        for (const Case& test : cases) {
            CAPTURE(device);
            CAPTURE(std::string(test.name));
            Square square(device);
            const double start = square.position().x;
            square.press(test.place);
            test.play(square);
            // Measured before the release, because a tap on the person may make the player walk to
            // her afterwards, and that walk must not count as being led.
            const bool led = std::abs(square.position().x - start) > 160;
            square.release();
            // Gives the player up to three seconds to arrive and begin. A row without talk uses up
            // all that time, so a late answer is still counted below.
            const bool talks = square.within(3, [&] { return square.character("rita").isSpeaking(); });
            CHECK(led == bool(test.outcome & LEADS));
            CHECK(talks == bool(test.outcome & TALKS));
            // The count is compared with 0 or 1, so an answer given twice fails as well.
            CHECK(square.tally->answers == bool(test.outcome & ANSWERS));
        }
}

TEST_CASE("a finger leads the player as soon as he may walk, whatever had stopped him") {
    Square square(AvatarLevel::TOUCH);
    {
        const ScopedLock locked = square.scene()->lockControls();
        square.press(ground);
        square.play(0.5);
        // The tolerance is 0.01 * (1 + 500), about 5 units, so he may settle a little but not
        // walk.
        CHECK(square.position().x == doctest::Approx(500).epsilon(0.01));
    }
    SceneUtil::lockInput(square.scene(), false); // Unlocking what is not locked changes nothing.
    CHECK(square.within(1, [&] { return square.position().x > 600; }));
    // Now he is walking, and the needless unlock must not stop him either.
    SceneUtil::lockInput(square.scene(), false);
    square.play(0.1);
    CHECK(square.velocity().x > 0);
}

TEST_CASE("whoever is on his way to somebody goes where he taps next") {
    for (const auto device : {AvatarLevel::TOUCH, AvatarLevel::MOUSE}) {
        CAPTURE(device);
        Square square(device);
        square.tap(person);
        square.play(0.2);
        // This lies behind the start at 500, away from the person at 800, so he has to turn round
        // and can't pass by her.
        square.tap({430, 590});
        square.play(2);
        CHECK(std::abs(square.position().x - 430) < 40);
        CHECK(!square.character("rita").isSpeaking());
    }
}

TEST_CASE("the second half of a double tap answers nothing, unless it may") {
    for (const DoubleTaps counted : {DoubleTaps::Ignored, DoubleTaps::Counted}) {
        Square square(AvatarLevel::TOUCH);
        const std::vector<Thing> things{clip(square.scene(), square.scene()->hitContainer(), "sign")};
        square.tap(sign);
        // The wait begins between the two taps, so the next tap is the first that it can see, but
        // the second for the sign.
        const Race answer = anyTapped(things, counted);
        square.tap(sign);
        square.play(0.1);
        CHECK(answer.isOver() == (counted == DoubleTaps::Counted));
        // By now 0.6 seconds have passed since the double tap, so the following tap is a new one
        // and ends the wait in either mode.
        square.play(0.5);
        square.tap(sign);
        square.play(0.1);
        CHECK(answer.isOver());
    }
}
