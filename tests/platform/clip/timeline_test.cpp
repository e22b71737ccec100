/*
 * Builds timelines from tags and checks which children each frame shows and in what state. Tags
 * change a list of children by depth, and showFrame ends a frame with the list as it then is. The
 * reader keeps placements once per timeline, and each frame refers to a range of them, so
 * childrenOf() can look up a frame without playing those before it. Labels, buttons and late
 * definitions are checked the same way.
 */
#include "reading.h"

using namespace platform;

namespace {
std::string label(const char* text) {
    BitWriter out;
    out.text(text);
    return tag(Tag::FrameLabel, out);
}

int idOf(const Placement* child) { return child->character->id; }
} // namespace

TEST_CASE("each frame knows its children with all their state") {
    const std::string tags =
        squareShape(1) + squareShape(2) +
        // frame 1: two children, placed from front to back
        place({.depth = 5, .character = 1, .name = "door", .matrix = Matrix::moved(3, 4)}) +
        place({.depth = 2, .character = 2, .maskUpTo = 5}) + showFrame +
        // frame 2: one moves, one goes
        place({.depth = 5, .changes = true, .matrix = Matrix::moved(7, 4)}) + tag(Tag::Remove2, words({2})) +
        showFrame +
        // frame 3: nothing changes
        showFrame +
        // frame 4: another thing takes the place and keeps the rest; moving an empty depth is ignored
        place({.depth = 5, .character = 2, .changes = true}) + place({.depth = 9, .changes = true}) + showFrame;
    const SharedClip clip = readWell(clipFile(tags + endTag));
    const TimelineDefinition& root = rootOf(clip);
    REQUIRE(root.frames.size() == 4);

    auto children = childrenOf(root, 1);
    REQUIRE(children.size() == 2);
    // Children are sorted by depth, not by the order of their tags: depth 2 comes before depth 5,
    // though it was placed second.
    CHECK(idOf(children[0]) == 2);
    CHECK(children[0]->maskUpTo == 5);
    CHECK(children[1]->name == "door");
    CHECK(children[1]->matrix == Matrix::moved(3, 4));

    children = childrenOf(root, 2);
    REQUIRE(children.size() == 1);
    CHECK(children[0]->name == "door");
    CHECK(children[0]->matrix == Matrix::moved(7, 4));
    // Compares pointers, so frame 3 must refer to the very placements of frame 2, not to equal
    // copies.
    CHECK(childrenOf(root, 3) == children);
    // Both frames start at the same index, so a frame without changes adds nothing to the list.
    CHECK(root.frames[1].first == root.frames[2].first);

    children = childrenOf(root, 4);
    REQUIRE(children.size() == 1);
    // Only the character is new, while the name from frame 1 and the matrix from frame 2 stay.
    CHECK(idOf(children[0]) == 2);
    CHECK(children[0]->name == "door");
    CHECK(children[0]->matrix == Matrix::moved(7, 4));
}

TEST_CASE("labels are read from frame tags or from the scene list") {
    const auto labelsOf = [](const std::string& tags) {
        const SharedClip clip = readWell(clipFile(tags + endTag));
        std::string found;
        for (const FrameLabel& l : rootOf(clip).labels) found += std::to_string(l.frame) + l.text + "/";
        return found;
    };
    BitWriter list;
    // One scene with its first frame and name, then the number of labels. The frames in this list
    // count from 0, so the 1 before " walk " means frame 2.
    list.u8(1), list.u8(0), list.text("Scene 1");
    list.u8(3);
    list.u8(1), list.text(" walk ");
    list.u8(0), list.text("start");
    // The two bytes are one number in groups of seven bits, lowest first: 72 + 128 = 200. The clip
    // has two frames, so this label is dropped.
    list.u8(200), list.u8(1), list.text("beyond the end");
    const std::string listed = tag(Tag::SceneLabels, list);
    // The result is sorted by frame, although the list names frame 2 first, and the spaces around
    // a label are kept.
    CHECK(labelsOf(listed + showFrame + showFrame) == "1start/2 walk /");
    // A label given in both ways appears once, a frame may have two different ones, and "late" is
    // dropped because no frame follows it.
    CHECK(labelsOf(listed + label("start") + showFrame + label(" walk ") + label("walk2") + showFrame +
                   label("late")) == "1start/2 walk /2walk2/");
}

TEST_CASE("a placement carries colour, filters, blend mode and visibility") {
    const SharedClip clip = readWell(clipFile(squareShape(1) + richPlacement(1, 1) + showFrame + endTag));
    // Points into the clip, which has to stay in scope for all the checks below.
    const Placement& child = *childrenOf(rootOf(clip), 1).at(0);
    CHECK(child.matrix == Matrix::scaled(2, 0.5));
    CHECK(child.color == ColorTransform{0.5, 1, 0, 0.5, -255, 0, 17, 0});
    CHECK(child.ratio == 1);
    CHECK(child.blend == Blend::Multiply);
    CHECK(child.cached);
    CHECK(!child.visible);
    REQUIRE(child.filters.size() == 2);
    const Filter &shadow = child.filters[0], &bevel = child.filters[1];
    CHECK(shadow.kind == Filter::DropShadow);
    CHECK(shadow.color == 0x80112233);
    CHECK(shadow.blurY == 300);
    // The angle is compared with a tolerance, while the other numbers must match exactly.
    CHECK(shadow.angle == doctest::Approx(180));
    CHECK(shadow.distance == 7);
    CHECK(shadow.strength == 1.5);
    CHECK((shadow.inner && !shadow.knockout && !shadow.hideObject && shadow.quality == 3));
    CHECK(bevel.highlight == 0xFFAAAAAA);
    CHECK(bevel.color == 0xFF555555);
    CHECK((bevel.side == Filter::Full && bevel.quality == 2));
}

TEST_CASE("a button has four frames and stops on the first") {
    const SharedCharacter what = readPart(squareShape(2) + squareShape(3) + button(1, 2, 3));
    // From here on this name hides the helper function button(), which is called on the line above
    // for that reason.
    const auto& button = std::get<TimelineDefinition>(what->content);
    CHECK(!button.plays);
    std::string states;
    for (int frame = 1; frame <= 4; ++frame) {
        for (const Placement* child : childrenOf(button, frame)) states += std::to_string(idOf(child));
        states += "/";
    }
    // Character 2 is shown in the first three frames and character 3 in the last three.
    CHECK(states == "2/23/23/3/");
}

TEST_CASE("characters may be defined after their use, and a missing one leaves a gap") {
    const std::string tags =
        sprite(1, place({.depth = 1, .character = 2}) + place({.depth = 2, .character = 77}) + showFrame) +
        squareShape(2) + place({.depth = 1, .character = 1}) + showFrame;
    const SharedClip clip = readWell(clipFile(tags + endTag));
    // Goes from the main timeline through its only child into the sprite's own timeline.
    const auto& inner = std::get<TimelineDefinition>(childrenOf(rootOf(clip), 1).at(0)->character->content);
    REQUIRE(childrenOf(inner, 1).size() == 1);
    CHECK(idOf(childrenOf(inner, 1)[0]) == 2);
}
