/*
 * Plays drag and drop through the pointer, with frames run between press, move and release so that
 * the systems handle them one by one. Puzzle lays out two pieces and two targets by name and hands
 * the layer to a DragDropGroup. The group's signals go to PuzzleLog, which turns them into a short
 * text that most tests read and clear. Many tests end by asking whether the player is free again,
 * because a held or gliding piece locks the input.
 */
#include "EffectsRoom.h"
#include "engine/components/Id.h"
#include "game/components/input/Input.h"
#include "game/dragdrop/DragDropGroup.h"
#include "game/systems/motion/DraggableSystem.h"
#include "game/ui/inputEntity.h"
#include "game/util/InteractionCreator.h"
#include "game/util/SceneUtil.h"
#include "support/drawn.h"

using namespace game;

namespace {

// Turns the outcome of a drag into text: "drag1>drop1 " when the target takes the piece, "drag1
// back " when the piece returns unaccepted, and "missed " when no target was hit.
struct PuzzleLog : Object {
    std::string lines;
    void placed(Entity& drag, Entity& target, bool right) {
        lines += drag.get<Drag>()->id + (right ? ">" + target.get<Id>()->id + " " : " back ");
    }
    void missed() { lines += "missed "; }
    // Reading also empties the log, so the next check sees only what has happened since.
    std::string read() { return std::exchange(lines, ""); }
};

// A stack of three "drag1" and a single "drag2", with a target for each.
struct Puzzle : EffectsRoom {
    static constexpr Point stack{100, 100}, single{200, 100}, stackDrop{100, 400}, singleDrop{400, 400};
    // This is a global setting, so the old value is kept here and the destructor puts it back.
    // Otherwise a test that switches to ANDROID would change the tests that run after it.
    const std::string mobileOS = std::exchange(AppConfig::mobileOS, ""); // Pieces glide only on the desktop.
    Ref<PuzzleLog> log = make<PuzzleLog>();
    Ref<Clip> stackArt = film(3);
    Ref<DragDropGroup> puzzle = group->addChildGroup(make<DragDropGroup>(layer));

    explicit Puzzle(DragDropSettings settings = {.drops = 3}) {
        shell->inputEntity = SceneUtil::createInputEntity(layer, group);
        stackArt->add(square(40));
        // The order matters to the tests: the stack becomes dragList[0] and the single piece
        // dragList[1], with their targets at the same places in dropList. The target "drop2$7"
        // still takes "drag2" in spite of its suffix.
        const std::tuple<Ref<Container>, const char*, Point> clips[] = {{stackArt, "drag1", stack},
                                                                        {square(40), "drag2", single},
                                                                        {square(100), "drop1", stackDrop},
                                                                        {square(100), "drop2$7", singleDrop}};
        for (const auto& [art, name, position] : clips) layer->add(art)->setName(name), art->setPosition(position);
        puzzle->configDragAndDrops(settings);
        puzzle->setUpDragAndDrops({log.get(), &PuzzleLog::placed});
        puzzle->invalidDrop.add(log.get(), &PuzzleLog::missed);
        frames(4);
    }
    ~Puzzle() { AppConfig::mobileOS = mobileOS; }

    // Leaves the button down, so a test can look at the held piece or choose how it is let go. The
    // frames after the press let it take effect at the old place before the pointer moves on.
    void carry(Point from, Point to) {
        mouse.press(from), frames(4);
        mouse.move(to), frames(4);
    }
    // The 40 frames after the release are enough for a piece to finish its glide. A test that
    // wants to catch it in flight calls carry and runs fewer frames.
    void drag(Point from, Point to) {
        carry(from, to);
        mouse.release(), frames(40);
    }
    // Both parts are needed: the input lock may outlast the drag, for instance when a story holds
    // it.
    bool isFree() const { return !puzzle->dragging && !SceneUtil::getInput(group)->lockInput; }
    Point positionOfSingle() const { return puzzle->dragList[1]->get<Spatial>()->position(); }
};

} // namespace

TEST_CASE_FIXTURE(EffectsRoom, "a draggable keeps its distance to the pointer, and never sticks to it") {
    group->addSystem<DraggableSystem>();
    const Ref<Entity> knob = thingAt({100, 100});
    const Ref<Interaction> interaction = InteractionCreator::addToEntity(knob);
    const auto drops = make<Tally>();
    knob->add<Draggable>(Draggable::X)->drop.add(drops.get(), &Tally::add);
    // The press is 10 right of and 5 below the centre of the knob. With the pointer at x 310 the
    // knob is therefore at 300, and its y stays at 100 because it moves along X only.
    mouse.press({110, 105}), frames(4);
    mouse.move({310, 300}), frames(4);
    CHECK(knob->get<Spatial>()->position() == Point{300, 100});

    SUBCASE("released beside it") {}
    SUBCASE("released outside the window") { mouse.leave(), frames(4); }
    // Even a locked interaction has to let go of the knob, or it would follow the next move.
    SUBCASE("released while it is locked") { interaction->lock = true; }
    mouse.release(), frames(4);
    // If the drag were still on, this move would take the knob to 490.
    mouse.move({500, 300}), frames(4);
    CHECK(knob->get<Spatial>()->position() == Point{300, 100});
    CHECK(drops->count == 1);
}

// The stack's clip shows a later frame for each copy taken: 1, 2, 3, then nothing. The second
// round proves that a reset restores everything the first one changed.
TEST_CASE_FIXTURE(Puzzle, "a stack empties frame by frame, and a reset refills it") {
    for (int round = 0; round < 2; ++round) {
        for (const int frame : {1, 2, 3}) {
            CHECK(stackArt->currentFrame() == frame);
            drag(stack, stackDrop);
            CHECK(log->read() == "drag1>drop1 ");
        }
        CHECK(picture()->pixel32(100, 100) == 0);
        CHECK(puzzle->dropList[0]->get<Capacity>()->full());
        // Placed copies can't be dragged back out under these settings, so the log stays empty.
        drag(stackDrop, stack);
        CHECK(log->read() == "");

        puzzle->resetDrops();
        // The copies return one after another, about one in every 32 frames, and the clip runs
        // backwards through its frames as they arrive.
        for (const int frame : {3, 2, 1}) {
            frames(32);
            CHECK(log->read() == "drag1 back ");
            CHECK(stackArt->currentFrame() == frame);
        }
        // The four clips of the setup are left, so no copy has stayed behind on the layer.
        CHECK(layer->numChildren() == 4);
        CHECK(isFree());
    }
}

TEST_CASE_FIXTURE(Puzzle, "a stack whose copies have a picture of their own still shows how many it holds") {
    // With an asset of its own, the copy no longer looks like the stack. The stack's clip must
    // still step on to frame 2.
    puzzle->dragList[0]->get<Drag>()->asset = layer->add(square(10));
    drag(stack, stackDrop);
    CHECK(stackArt->currentFrame() == 2);
}

TEST_CASE_FIXTURE(Puzzle, "a target in a scene that a popup has paused takes none of the popup's pieces") {
    const Ref<Group> scene = make<Group>();
    shell->getManager<GroupManager>()->add(scene);
    Container* behind = stage->add(make<Container>());
    const Ref<Container> target = behind->add(square(100));
    target->setName("drop2");
    target->setPosition({600, 400});
    const Ref<DragDropGroup> other = scene->addChildGroup(make<DragDropGroup>(behind));
    // Both groups report to the same log, so it shows which target took the piece, whichever scene
    // it belongs to.
    other->setUpDragAndDrops({log.get(), &PuzzleLog::placed});
    scene->pause();
    drag(single, {600, 400});
    CHECK(log->read() == "missed ");
    scene->unpause();
    // The same drag works again because the missed piece has already flown back to its start.
    drag(single, {600, 400});
    CHECK(log->read() == "drag2>drop2 ");
}

TEST_CASE_FIXTURE(Puzzle, "a piece that lands leaves a story's lock alone") {
    carry(single, singleDrop);
    mouse.release(), frames(4);
    // Four frames after the release the piece is still gliding. The story takes its lock now, so
    // the landing has to end the lock of the drag without ending this one.
    ScopedLock story = SceneUtil::blockInput(group);
    frames(40);
    CHECK(log->read() == "drag2>drop2$7 ");
    CHECK_FALSE(isFree());
    story.release();
    CHECK(isFree());
}

TEST_CASE_FIXTURE(Puzzle, "a piece is larger only while it is held") {
    const Ref<Spatial> piece = puzzle->dragList[1]->get<Spatial>();
    // The miss has to come first: the point (300, 250) lies outside both targets, so the piece
    // returns to its start and can be picked up there again. The second drag leaves it on its
    // target.
    for (const Point to : {Point{300, 250}, singleDrop}) {
        carry(single, to);
        CHECK(piece->scaleX == doctest::Approx(1.1));
        mouse.release(), frames(40);
        CHECK(piece->scaleX == doctest::Approx(1));
    }
}

TEST_CASE_FIXTURE(Puzzle, "on a touch device a piece lands at once") {
    AppConfig::mobileOS = AppConfig::ANDROID;
    // The release is 30 off the centre in both directions, which is still inside the target, as
    // that reaches 50 to each side.
    carry(single, singleDrop + Point{30, 30});
    mouse.release(), frames(4);
    CHECK(log->read() == "drag2>drop2$7 ");
    CHECK(isFree());
    // The piece must also have left its old place in the picture, not just have been reported as
    // placed.
    CHECK(picture()->pixel32(200, 100) == 0);
}

TEST_CASE_FIXTURE(Puzzle, "a piece that is not taken flies back") {
    SUBCASE("from the wrong target") {
        carry(single, stackDrop);
        mouse.release(), frames(17);
        // The flight goes from y 400 back to y 100, so halfway it is near 250. The wide epsilon
        // allows about 25 to either side.
        CHECK(positionOfSingle().y == doctest::Approx(250).epsilon(0.1));
        CHECK_FALSE(isFree());
        frames(20);
        CHECK(log->read() == "drag2 back ");
    }
    SUBCASE("at once on a touch device") {
        AppConfig::mobileOS = AppConfig::ANDROID;
        carry(single, stackDrop);
        mouse.release(), frames(4);
        CHECK(log->read() == "drag2 back ");
    }
    // A disabled target counts as no target at all, so the log says "missed" and not "back".
    SUBCASE("from a disabled target") {
        puzzle->dropList[1]->get<Drop>()->enabled = false;
        drag(single, singleDrop);
        CHECK(log->read() == "missed ");
    }
    SUBCASE("when its id lacks the index") {
        // Once the puzzle has an index of 7, even its usual target turns drag2 away.
        puzzle->index = 7;
        drag(single, singleDrop);
        CHECK(log->read() == "drag2 back ");
    }
    SUBCASE("a copy released outside the window") {
        carry(stack, stackDrop);
        mouse.leave(), mouse.release(), frames(40);
        CHECK(log->read() == "missed ");
        // The lost copy has gone back into the stack, which shows its first frame again.
        CHECK(stackArt->currentFrame() == 1);
    }
    // These checks hold for every case above: wherever the piece was let go, it is back at its
    // start, no copy is left over, and the input is unlocked.
    CHECK(positionOfSingle() == single);
    CHECK(layer->numChildren() == 4);
    CHECK(isFree());
}

// The settings differ from the default of the fixture, so this test builds its own Puzzle.
TEST_CASE("a hidden piece is taken back out of a refundable target at its old scale") {
    Puzzle game({.dropsRefundable = true});
    game.puzzle->dropList[1]->get<Drop>()->hideContents = true;
    game.drag(Puzzle::single, Puzzle::singleDrop);
    CHECK(game.puzzle->dropList[1]->get<Capacity>()->count == 1);
    // The placed piece is hidden and would only reach 20 from the centre, so a press 30 away can
    // only hit the target itself. Taking the piece out has to work from there, and (700, 100) lies
    // over no target.
    game.drag(Puzzle::singleDrop + Point{30, 30}, {700, 100});
    CHECK(game.log->read() == "drag2>drop2$7 missed ");
    CHECK(game.puzzle->dropList[1]->get<Capacity>()->count == 0);
    // The square reaches 20 from its centre at (200, 100). A pixel 15 away is red only if the
    // piece has come back at more than three quarters of its size.
    CHECK(game.picture()->pixel32(215, 115) == 0xFFFF0000);
}

TEST_CASE_FIXTURE(Puzzle, "removing a piece, a target or the puzzle at any moment leaves the player free") {
    carry(single, singleDrop);
    SUBCASE("the held piece") { group->removeEntity(puzzle->dragList[1]); }
    SUBCASE("the target of a gliding piece") { mouse.release(), frames(10), group->removeEntity(puzzle->dropList[1]); }
    SUBCASE("the puzzle during a glide") { mouse.release(), frames(10), puzzle->remove(); }
    // Here the group is removed while it is still sending the signal, so it has to survive its own
    // removal until the call returns.
    SUBCASE("the puzzle from its own signal") { puzzle->placedEntity.add(puzzle.get(), &Group::remove); }
    // Some cases have released the button already. A second release must do no harm, and for the
    // others this is the first.
    mouse.release(), frames(40);
    CHECK_FALSE(SceneUtil::getInput(group)->lockInput);
    // The fixture's reference keeps the puzzle readable after its removal. Its dragging state only
    // matters if it is still in use.
    CHECK((puzzle->removalPending || !puzzle->dragging));
}
