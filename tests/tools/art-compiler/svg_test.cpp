// From SVG through the file format and back: what the game finds in a clip is what its source says.

#include "art-compiler/svg/svg.h"
#include "art-compiler/writer/writer.h"
#include "platform/clip/reader.h"
#include "support/disk.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {

std::string svg(const std::string& content) {
    return "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 100 100\">\n" + content + "\n</svg>";
}

// Compiles the source and reads the bytes back, so checks see what survives the file format. The
// path tells where references such as "/shared/parts.svg" start.
SharedClip clip(const std::string& content, const std::filesystem::path& path = "x.svg") {
    const std::string file = art::writeClip(*art::readSvg(svg(content), path));
    std::string error;
    SharedClip read = readClip({reinterpret_cast<const uint8_t*>(file.data()), file.size()}, error);
    REQUIRE_MESSAGE(read, error);
    return read;
}

// Throws if the character is no timeline. The reference points into the character, which the
// caller must keep alive.
const TimelineDefinition& frames(const SharedCharacter& what) { return std::get<TimelineDefinition>(what->content); }
const Art& shapeIn(const SharedCharacter& what) { return *std::get<SharedArt>(what->content); }

// Frames count from 1; one outside the timeline throws. A frame is a range in the list shown,
// whose entries are indices into placements, so frames can share a placement.
std::vector<Placement> children(const SharedCharacter& what, int frame = 1) {
    const TimelineDefinition& timeline = frames(what);
    const TimelineDefinition::Frame& shown = timeline.frames.at(frame - 1);
    std::vector<Placement> result;
    for (uint32_t i = 0; i < shown.count; ++i) result.push_back(timeline.placements[timeline.shown[shown.first + i]]);
    return result;
}

Placement child(const SharedCharacter& what, std::string_view name, int frame = 1) {
    for (const Placement& one : children(what, frame))
        if (one.name == name) return one;
    FAIL("no child " << name);
    return {};
}

// Writes "-" for a child without a name, and a space after each child, so expected strings end
// with a space.
std::string names(const SharedCharacter& what, int frame = 1) {
    std::string result;
    for (const Placement& one : children(what, frame)) result += (one.name.empty() ? "-" : one.name) + " ";
    return result;
}

} // namespace

TEST_CASE("what has a name is a child, the rest is drawn: neighbours become one shape") {
    const SharedClip read = clip(R"~(
        <rect width="10" height="10"/><g transform="translate(5 5)"><circle r="5"/></g>
        <g id="content" transform="translate(20 30) scale(2)">
            <g data-name="big $hand 1"><circle r="5"/></g>
            <g id="empty"/>
            <circle id="dot" r="1"/>
            <text id="tf" y="10" data-box="50 20">Hello</text>
        </g>
        <g id="layer1" data-name=""><rect width="1" height="1"/></g>)~");
    // The rect and the circle share the first "-". The empty data-name of layer1 outweighs its id,
    // so that group is drawn as the last "-".
    CHECK(names(read->root) == "- content - ");
    CHECK(shapeIn(children(read->root)[0].character).figures.size() == 2);
    const Placement content = child(read->root, "content");
    CHECK(content.matrix == Matrix{2, 0, 0, 2, 20, 30});
    CHECK(names(content.character) == "big $hand 1 empty dot tf ");
    CHECK(children(child(content.character, "empty").character).empty());
    CHECK(names(child(content.character, "dot").character) == "- ");
}

TEST_CASE("frames, their labels, and what stays over them") {
    const SharedCharacter button = child(clip(R"~(
        <g id="button">
            <g id="shadow"/>
            <g data-frame="up"><rect width="9" height="9"/><g id="icon"><circle r="3"/></g></g>
            <g data-frame="over, big" data-hold="2" display="none"><g id="icon" transform="translate(0 1)"><circle r="3"/></g><g id="star"/></g>
            <g data-frame=""/>
            <g id="last" data-on="4"/>
        </g>)~")
                                             ->root,
                                         "button")
                                       .character;
    const TimelineDefinition& timeline = frames(button);
    // One frame for up, two for the held group, one for the empty group: 1 + 2 + 1 = 4. An empty
    // data-frame gives no label.
    REQUIRE(timeline.frames.size() == 4);
    REQUIRE(timeline.labels.size() == 2);
    CHECK(timeline.labels[1].frame == 2);
    CHECK(timeline.labels[1].text == "over, big");
    CHECK(names(button, 1) == "shadow - icon ");
    // The second of the two frames that data-hold gives; display="none" on the group doesn't drop
    // its children.
    CHECK(names(button, 3) == "shadow icon star ");
    CHECK(names(button, 4) == "shadow last ");
    // The icon is drawn twice, and yet one object all along.
    const Placement first = child(button, "icon", 1), second = child(button, "icon", 2);
    CHECK(first.character == second.character);
    CHECK(first.depth == second.depth);
    CHECK(second.matrix.y == 1);
}

TEST_CASE("what moves plays by itself; states, and a movement that ends, wait for the game") {
    // Copies the flag out while the temporary clip still lives; a reference would outlast it.
    const auto plays = [](const std::string& gate) { return frames(child(clip(gate)->root, "gate").character).plays; };
    CHECK(plays(R"~(<g id="gate"><g data-frame=""/><g data-frame=""/></g>)~"));
    CHECK(plays(R"~(<g id="gate" data-frames="9" data-labels="1: swing; 9: gotoAndPlay(0)"/>)~"));
    CHECK_FALSE(plays(R"~(<g id="gate"><g data-frame="shut"/><g data-frame="open"/></g>)~"));
    // The stop at frame 9 ends the movement, while the jump in the second case keeps it going.
    CHECK_FALSE(plays(R"~(<g id="gate" data-frames="9" data-labels="9: stop,open"/>)~"));
}

TEST_CASE("a child moves between the frames that its motion names") {
    const SharedCharacter wheel = child(clip(R"~(
        <g id="wheel" data-frames="8" data-labels="1: spin; 8: mouse.play,gotoAndPlay(0)">
            <g id="blades" transform="translate(10 0)" data-motion="9: turn 360"/>
            <g id="ball" data-motion="1: y 0; 5: y -20 out, alpha .5; 8: y 1"/>
            <g id="lamp" data-motion="3: tint #ff0000 .5 hold"/>
            <g transform="scale(2)" data-motion="8: y 10"><g id="rider" transform="translate(1 1)"/><rect width="9" height="9"/></g>
        </g>)~")
                                            ->root,
                                        "wheel")
                                      .character;
    CHECK(frames(wheel).labels[1].text == "mouse.play,gotoAndPlay(0)");
    // The turn ends at frame 9, one past the last, so a frame adds 360 / 8 = 45 degrees and the
    // loop closes without a doubled angle. Frame 3 is at 90: cosine 0, sine 1.
    const Matrix quarter = child(wheel, "blades", 3).matrix;
    CHECK(quarter.a == doctest::Approx(0));
    CHECK(quarter.b == doctest::Approx(1));
    CHECK(quarter.x == 10);
    CHECK(child(wheel, "ball", 3).matrix.y == -15); // half the time, three quarters of the way
    CHECK(child(wheel, "ball", 5).color.alphaFactor == 0.5);
    // The group at frame 8 scales by 2 and moves down by 10: x = 2 * 1, y = 2 * 1 + 10.
    CHECK(child(wheel, "rider", 8).matrix == Matrix{2, 0, 0, 2, 2, 12}); // carried by a group without a name
    // With hold the value jumps at its key, so frame 2 has nothing of the tint yet.
    CHECK(child(wheel, "lamp", 2).color.plain());
    // A tint of .5 halves the colours and adds half of ff0000: 255 * 0.5 = 127.5, rounded to 128.
    // The value stays after its last key, here from frame 3 on.
    CHECK(child(wheel, "lamp", 8).color.redOffset == 128);
    CHECK(child(wheel, "lamp", 8).color.greenFactor == 0.5);
}

TEST_CASE("a path changes into another one") {
    const SharedClip read = clip(R"~(<g id="flag" data-frames="3">
        <path d="M0 0 H10 V10 H0z" data-motion="3: d M0 0 H30 V10 H0z"/></g>)~");
    const SharedCharacter flag = child(read->root, "flag").character;
    // The edge goes from 10 to 30 over frames 1 to 3, so it is at 20 in frame 2. The outline
    // belongs to the character, so the shape is looked up anew in each frame.
    for (int frame : {1, 2, 3}) CHECK(shapeIn(children(flag, frame)[0].character).bounds.right == frame * 10);
}

TEST_CASE("outlines enclose what SVG says") {
    // Both points are in the coordinates of the SVG, and most lie close to the outline, so a small
    // error in a curve shows.
    struct Case {
        const char* shape;
        Point inside, outside;
    };
    // The points follow from geometry. Circle: 50 + 40 * 0.7071 = 78.28 on the diagonal. Rounded
    // corner: 20 - 7.07 = 12.93. The s curve mirrors the last control point to (50, 30) and passes
    // (70, 25). In "0 1010 0" the flags 1 and 0 stand without a gap before the end point (10, 0),
    // and the arc reaches down to 10 + 19.36 + 20 = 49.36. Radii of 10 and 20 can't span a chord
    // of 60, so they grow threefold and the top is at 50 - 60 = -10.
    const Case cases[] = {
        {R"~(<circle cx="50" cy="50" r="40"/>)~", {78.2, 78.2}, {78.4, 78.4}},
        {R"~(<rect x="10" y="10" width="80" height="40" rx="10"/>)~", {13.2, 13.2}, {12.7, 12.7}},
        {R"~(<path d="M10,10c0-20,40-20,40,0s40,20,40,0V90h-80"/>)~", {70, 26}, {70, 24}},
        {R"~(<path d="M10 50A40 40 0 0 1 90 50"/>)~", {50, 10.1}, {50, 9.9}},
        {R"~(<path d="M50 10a20 20 0 1010 0"/>)~", {55, 48}, {55, 50}},
        {R"~(<path d="M20 50 A10 20 0 1 1 80 50z"/>)~", {50, -9.8}, {50, -10.2}}, // too small: it grows
        {R"~(<path d="M0 0q20 40 40 0t40 0z"/>)~", {60, -19.8}, {60, -20.2}},
        {R"~(<path d="M0 0H90V90H0zM30 30H60V60H30z" fill-rule="evenodd"/>)~", {20, 20}, {45, 45}},
        {R"~(<path d="M0 0H90V90H0zM30 30H60V60H30z"/>)~", {45, 45}, {95, 45}},
        {R"~(<path d="M0 0H90V90H0zM30 30V60H60V30z"/>)~", {20, 45}, {45, 45}},
        {R"~(<polygon points="0,0 90,0 90,90" transform="rotate(90 50 50)"/>)~", {95, 50}, {45, 50}},
        {R"~(<rect width="9000" height="5000" transform="translate(-10)"/>)~", {8980, 4990}, {8995, 10}},
        {R"~(<path d="M10 10H60V60" fill="none" stroke="red" stroke-width="10"/>)~", {62, 40}, {35, 35}},
        {R"~(<path d="M10 10H60V60" fill="gold" stroke="red" stroke-width="10"/>)~", {40, 30}, {30, 36}},
        {R"~(<line x1="10" x2="90" y1="50" y2="50" stroke="red" stroke-width="4" transform="scale(1 5)"/>)~",
         {50, 259},
         {50, 261}},
    };
    // A fill closes an open path, a stroke doesn't: (30, 36) is 4.2 away from the closing diagonal
    // of the gold path, less than half the line's width of 10, and must still be outside. The last
    // line is 4 wide and stretched by 5 downwards, so its edge is at 250 + 10 = 260.
    for (const Case& one : cases) {
        CAPTURE(std::string(one.shape));
        const Placement shape = children(clip(one.shape)->root).at(0);
        // contains works in the shape's own space, so the placement is undone first.
        CHECK(shapeIn(shape.character).contains(shape.matrix.inverted().apply(one.inside)));
        CHECK_FALSE(shapeIn(shape.character).contains(shape.matrix.inverted().apply(one.outside)));
    }
}

TEST_CASE("colours come through exactly, from attributes, classes and styles") {
    struct Case {
        const char* shape;
        Color color;
    };
    // Colours are ARGB. The two opacities multiply: 0.5 * 0.5 * 255 = 63.75, rounded to 64, which
    // is 0x40. The short form #123 doubles its digits. A class outweighs both the rule for rect
    // and the fill attribute, and a style attribute outweighs the class.
    const Case cases[] = {
        {R"~(<rect fill="#00ff00" width="9" height="9"/>)~", 0xFF00FF00},
        {R"~(<rect fill="#123" width="9" height="9"/>)~", 0xFF112233},
        {R"~(<g fill="teal"><rect width="9" height="9"/></g>)~", 0xFF008080},
        {R"~(<rect fill="red" fill-opacity=".5" opacity="50%" width="9" height="9"/>)~", 0x40FF0000},
        {R"~(<rect fill="rgb(1, 2, 3)" width="9" height="9"/>)~", 0xFF010203},
        {R"~(<style>.leaf, #x { fill: #00aa00 } rect { fill: red }</style><rect fill="blue" class="big leaf" width="9" height="9"/>)~",
         0xFF00AA00},
        {R"~(<style>.leaf { fill: #00aa00 }</style><rect class="leaf" style="fill:#010101" width="9" height="9"/>)~",
         0xFF010101}};
    for (const Case& one : cases) {
        CAPTURE(std::string(one.shape));
        CHECK(shapeIn(children(clip(one.shape)->root).at(0).character).figures.at(0).fill.color == one.color);
    }
}

TEST_CASE("gradients run where SVG lets them run") {
    const SharedClip read = clip(R"~(
        <linearGradient id="base"><stop offset="0" stop-color="red"/><stop offset="100%" stop-color="blue" stop-opacity="0"/></linearGradient>
        <linearGradient id="down" href="#base" x2="0" y2="1"/>
        <radialGradient id="ball" href="#base" gradientUnits="userSpaceOnUse" cx="50" cy="50" r="20" fx="50" fy="40" gradientTransform="translate(5)"/>
        <rect x="10" y="20" width="30" height="60" fill="url(#down)"/>
        <circle cx="50" cy="50" r="20" fill="url(#ball)"/>)~");
    const auto& figures = shapeIn(children(read->root).at(0).character).figures;
    auto near = [](Point a, Point b) { return (a - b).length() < 0.1; };
    const Fill& down = figures.at(0).fill;
    // A gradient runs from -half to half in its own space, and the matrix takes it to the shape.
    // Without gradientUnits its ends are fractions of the shape's box: (0, 0) and (0, 1) of a box
    // at (10, 20), 30 wide and 60 high, give (10, 20) and (10, 80).
    CHECK(near(down.matrix.apply(Point{-Gradient::half, 0}), {10, 20}));
    CHECK(near(down.matrix.apply(Point{Gradient::half, 0}), {10, 80}));
    CHECK(down.gradient->stops.at(1).color == 0x000000FF);
    const Fill& ball = figures.at(1).fill;
    CHECK(ball.gradient->radial);
    CHECK(near(ball.matrix.apply(Point{0, 0}), {55, 50}));
    // focus is a share of the radius along the gradient's own x axis: 10 / 20 = 0.5. The focal
    // point lies above the centre, so the matrix has to turn that axis upright.
    CHECK(near(ball.matrix.apply(Point{Gradient::half * ball.gradient->focus, 0}), {55, 40}));
}

TEST_CASE("a clip path masks what it cuts, and nothing else") {
    const SharedClip read = clip(R"~(
        <clipPath id="window"><circle r="10" data-motion="2: x 50"/></clipPath>
        <clipPath id="hole"><circle r="5"/></clipPath>
        <g id="before"/>
        <g clip-path="url(#window)"><g id="view"/><rect width="9" height="9"/></g>
        <g id="after"/>
        <g id="cut" clip-path="url(#hole)" transform="translate(7 7)"><rect width="9" height="9"/></g>
        <g data-frame="a"/><g data-frame="b"/>)~");
    const auto shown = children(read->root, 2);
    // The clipped group has no name, so its mask and its children lie directly in the root. The
    // first "-" is the mask, the second the rect; the indices below rely on this order.
    REQUIRE(names(read->root, 2) == "before - view - after cut ");
    CHECK(shown[1].maskUpTo == shown[3].depth);
    CHECK(shown[1].matrix.x == 50);
    const auto inside = children(child(read->root, "cut").character);
    REQUIRE(inside.size() == 2);
    CHECK(inside[0].maskUpTo == inside[1].depth);
    // cut has a name and thus its own timeline, mask included. The translate(7 7) is on its
    // placement, so the mask inside stays at 0.
    CHECK(inside[0].matrix.x == 0);
}

TEST_CASE("filters, blending and fading") {
    const SharedClip read = clip(R"~(
        <g id="a" filter="drop-shadow(3 4 2 rgba(0, 0, 255, 1)) blur(1)" data-filter="glow #ff00ff blur 8 strength 10 knockout; matrix 0 0 0 0 255 0 1 0 0 0 0 0 1 0 0 0 0 0 1 0"/>
        <g id="b" opacity=".5"><rect width="9" height="9"/><circle r="9"/></g>
        <g id="c" style="mix-blend-mode: multiply"/>
        <g id="d" visibility="hidden"/>)~");
    const Filters filters = child(read->root, "a").filters;
    REQUIRE(filters.size() == 4);
    CHECK(filters[0].kind == Filter::DropShadow);
    // The offset (3, 4) becomes a length and a direction: the root of 9 + 16 is 5, and the arc
    // tangent of 4 / 3 is 53.13 degrees. The deviation of 2 counts double as blur.
    CHECK(filters[0].distance == 5);
    CHECK(filters[0].angle == doctest::Approx(53.13).epsilon(0.001));
    CHECK(filters[0].color == 0xFF0000FF);
    CHECK(filters[0].blurX == 4);
    CHECK(filters[1].kind == Filter::Blur);
    CHECK(filters[2].strength == 10);
    CHECK(filters[2].knockout);
    CHECK(filters[3].matrix[4] == 255);
    const Placement faded = child(read->root, "b");
    CHECK(faded.color.alphaFactor == 0.5);
    // Rect and circle overlap: faded one by one, the rect would show through the circle. A layer
    // fades them as one picture.
    CHECK(faded.blend == Blend::Layer);
    CHECK(child(read->root, "c").blend == Blend::Multiply);
    CHECK_FALSE(child(read->root, "d").visible);
}

TEST_CASE("text fields have box, format and first text") {
    const SharedClip read = clip(R"~(
        <g font-family="'Billy Serif', serif" font-size="20" fill="#336699">
            <text id="title" x="50" y="40" text-anchor="middle" data-box="80 30">
                Hello   there
            </text>
            <text id="rich" data-box="5 6 70 80" data-text="wrap leading 4"><tspan x="0">a &amp; <tspan font-weight="bold">b</tspan></tspan><tspan x="0" dy="20">c</tspan></text>
        </g>)~");
    const Placement title = child(read->root, "title"), rich = child(read->root, "rich");
    const TextDefinition& text = std::get<TextDefinition>(title.character->content);
    CHECK(text.text == "Hello there");
    CHECK(text.format.font == "Billy Serif");
    CHECK(text.format.size == 20);
    CHECK((text.format.color & 0xFFFFFF) == 0x336699);
    CHECK(text.format.align == Align::Center);
    CHECK(text.box == Rectangle{0, 0, 80, 30});
    // The anchor is the middle of the box: 50 - 80 / 2 = 10.
    CHECK(title.matrix.x == 10);
    CHECK_FALSE(text.editable);
    const TextDefinition& markup = std::get<TextDefinition>(rich.character->content);
    CHECK(markup.html);
    // A tspan that sets x again and has a dy starts a new line, hence the break. The ampersand
    // stays escaped, because the text is markup.
    CHECK(markup.text == "a &amp; <b>b</b><br/>c");
    CHECK(markup.wordWrap);
    CHECK(markup.format.leading == 4);
    CHECK(rich.matrix == Matrix::moved(5, 6));
}

TEST_CASE("parts are used again, also from a shared file, and stored once") {
    const Disk disk;
    Disk::put(disk.content / "shared/parts.svg",
              svg(R"~(<defs><linearGradient id="sky"><stop stop-color="red"/></linearGradient>
        <g id="bird" data-frames="3" data-labels="2: flap" transform="scale(2)"><path d="M0 0 h5 v3z" fill="url(#sky)"/><g id="eye"/></g></defs>)~"));
    std::string flock;
    for (int i = 0; i < 100; ++i)
        flock += "<use id=\"bird" + std::to_string(i) + "\" href=\"/shared/parts.svg#bird\" x=\"" + std::to_string(i) +
                 "\"/>";
    // The test doesn't write this file: the source goes in as text, and its path tells which
    // content folder "/shared" starts from.
    const auto place = disk.content / "scenes/x.svg";
    const SharedClip read = clip(flock, place);
    CHECK(art::writeClip(*art::readSvg(svg(flock), place)).size() < 1000);
    const Placement bird = child(read->root, "bird7");
    CHECK(bird.matrix == Matrix{2, 0, 0, 2, 7, 0});
    CHECK(frames(bird.character).labels.at(0).text == "flap");
    CHECK(names(bird.character, 3) == "- eye ");
    CHECK(bird.character == child(read->root, "bird99").character);

    const SharedClip fitted =
        clip(R"~(<symbol id="s" viewBox="10 10 20 10"/><use id="a" href="#s" x="100" width="40" height="40"/>)~");
    // The scale is the smaller of 40 / 20 and 40 / 10, so 2. The drawing is then 20 high and sits
    // 10 down in the box. The viewBox starts at 10, so x = 100 - 2 * 10 = 80 and y = 10 - 2 * 10 =
    // -10.
    CHECK(child(fitted->root, "a").matrix == Matrix{2, 0, 0, 2, 80, -10});
}

TEST_CASE("pictures keep their pixels") {
    // 2 × 1: red, and green at half alpha.
    const SharedClip read = clip(
        R"~(<image x="10" width="20" height="20" href="data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAIAAAABCAYAAAD0In+KAAAAD0lEQVR4nGP4z8DwHwgbABB5A359Y87XAAAAAElFTkSuQmCC"/>)~");
    const Figure& figure = shapeIn(children(read->root).at(0).character).figures.at(0);
    REQUIRE(figure.fill.kind == Fill::Picture);
    // Pixels are ARGB with the colour multiplied by alpha, so full green at alpha 0x80 is stored
    // as 0x80.
    CHECK(figure.fill.picture->data == std::vector<uint32_t>{0xFFFF0000, 0x80008000});
    // The scale is the smaller of 20 / 2 and 20 / 1, so 10. The picture becomes 20 by 10, and half
    // of the 10 left over in height puts y at 5.
    CHECK(figure.fill.matrix.apply(Point{0, 0}) == Point{10, 5}); // as large as fits, in the middle
    CHECK(figure.fill.matrix.apply(Point{2, 1}) == Point{30, 15});
}

TEST_CASE("a fault names file, line and reason") {
    struct Case {
        const char* content;
        const char* fault;
    };
    const Case cases[] = {
        {"\n<g>\n<rect width=\"9\" heigth=\"9\"/></g>", "x.svg:4: the attribute \"heigth\" is unknown"},
        {"<rect width=\"wide\"/>", "x.svg:2: a number is missing before \"wide\""},
        {"<g>", "x.svg:3: Start-end tags mismatch"},
        {"<path d=\"M0 0 L5\"/>", "x.svg:2: a number is missing before \"\""},
        {"<rect width=\"5\" height=\"5\" fill=\"grün\"/>", "x.svg:2: \"grün\" is no colour"},
        {"<path d=\"M0 0h9\" stroke-dasharray=\"4\"/>",
         "x.svg:2: \"stroke-dasharray: 4\" can't be expressed in a clip"},
        {"<use href=\"#gone\"/>", "x.svg:2: nothing has the id \"gone\""},
        {"<g id=\"a\"><use href=\"#a\"/></g>", "x.svg:2: elements refer to themselves, or lie too deep"},
        {"<path class=\"wod\"/>", "x.svg:2: the class \"wod\" is not defined: import /palette.css"},
        {"<g data-repeat=\"900 1; 900 0 1\"/>", "x.svg:2: data-repeat makes from 1 to 5000 whole copies"},
        {"<foreignObject/>", "x.svg:2: <foreignObject> can't be expressed in a clip"},
        {"<g id=\"a\" data-motion=\"5: x 9\"/>", "x.svg:2: this needs 2 frames, but its clip has 1: see data-frames"},
        {"<g opacity=\".5\"><g id=\"a\"/></g>",
         "x.svg:2: this fades or filters the child \"a\" and so needs an id of its own"},
    };
    for (const Case& one : cases) {
        CAPTURE(std::string(one.content));
        // Stays "none" if nothing is thrown, so the check then fails with a readable text.
        // Exceptions of other types aren't caught here.
        std::string fault = "none";
        try {
            art::readSvg(svg(one.content), "x.svg");
        } catch (const art::SvgError& error) { fault = error.what(); }
        CHECK(fault == one.fault);
    }
}

namespace {

SharedClip withPalette(const std::string& content) {
    return clip("<style>@import \"/palette.css\";</style>" + content, "content/x.svg");
}

// Returns the colour of the topmost figure at a point, or 0.
Color colorAt(const SharedCharacter& parent, Point point) {
    Color color = 0;
    // Goes on after a hit, because later figures are painted over earlier ones. The point is taken
    // in the shape's own coordinates; the placement's matrix isn't applied.
    for (const Figure& figure : shapeIn(children(parent).at(0).character).figures) {
        Art single;
        single.figures = {figure};
        single.measure();
        if (single.contains(point)) color = figure.isStroke ? figure.stroke.fill.color : figure.fill.color;
    }
    return color;
}

} // namespace

TEST_CASE("a palette class gives a body its shade, highlight and outline, lit from the upper left") {
    constexpr Color red = 0xFFEF5B4C, shade = 0xFFC23F45, light = 0xFFFFB59C, ink = 0xFF4B2E39;
    const char* ball = R"~(<circle class="red shine" r="40"/>)~";
    // The light belongs to the picture, not to the shape: a mirrored circle still has its shade at
    // the lower right.
    const char* mirrored = R"~(<circle class="red" r="40" transform="scale(-1)"/>)~";
    // Two legs, at x 0 to 30 and 60 to 90, stand on a base. The shade lies along the right edge of
    // the left leg (27), doesn't spill into the gap (34) and spares the left edge of the right leg
    // (63).
    const char* cup = R"~(<path class="red" d="M0 0h30v60h30V0h30v90H0z"/>)~";
    // The second circle's left edge is at 30 - 40 = -10, inside the first circle. Without the
    // merge an outline would run there.
    const char* merged = R"~(<g class="red merge"><circle r="40"/><circle cx="30" r="40"/></g>)~";
    const struct {
        const char* source;
        Point at;
        Color color;
    } cases[] = {{ball, {0, 0}, red},
                 {ball, {24, 26}, shade},
                 {ball, {-19, -21}, light},
                 {ball, {40, 0}, ink},
                 {mirrored, {24, 26}, shade},
                 {mirrored, {-24, -26}, red},
                 {cup, {27, 30}, shade},
                 {cup, {34, 30}, 0},
                 {cup, {63, 30}, red},
                 {merged, {-10, 0}, red},
                 {R"~(<circle class="red flat" r="40"/>)~", {24, 26}, red},
                 {R"~(<g class="red"><circle fill="#123456" r="40"/></g>)~", {24, 26}, 0xFF123456}};
    for (const auto& one : cases) {
        CAPTURE(std::string(one.source));
        CAPTURE(one.at.x);
        CHECK(colorAt(withPalette(one.source)->root, one.at) == one.color);
    }
}

TEST_CASE("the palette's line keeps its width at any scale, and an explicit width scales") {
    const SharedClip read = withPalette(R"~(<path d="M0 0h9" transform="scale(5 2)"/>
        <path d="M0 0h9" transform="scale(5)" stroke-width="2"/><path id="big" d="M0 0h9" transform="scale(3)"/>)~");
    const auto& figures = shapeIn(children(read->root).at(0).character).figures;
    CHECK(figures.at(0).stroke.width == doctest::Approx(3));
    CHECK(figures.at(1).stroke.width == doctest::Approx(10));
    const SharedCharacter inside = children(child(read->root, "big").character).at(0).character;
    // big has a name, so its scale of 3 stays on its placement and widens the line later: 1 * 3 =
    // 3, as above.
    CHECK(shapeIn(inside).figures.at(0).stroke.width == doctest::Approx(1));
}

TEST_CASE("repeats number their children, stagger their rows and vary the same way each time") {
    // Two columns 30 apart and two rows 10 apart, with the second row shifted by 15. b4 is the
    // second in that row: x = 30 + 15 = 45, y = 10.
    const SharedClip wall = clip(R"~(<g id="b" data-repeat="2 30; 2 0 10 stagger 15"/>)~");
    CHECK(names(wall->root) == "b1 b2 b3 b4 ");
    CHECK(child(wall->root, "b4").matrix == Matrix::moved(45, 10));

    const auto varied = [](int seed) {
        const std::string vary = "y 50 seed " + std::to_string(seed);
        return child(clip("<g id=\"b\" data-repeat=\"2 30\" data-vary=\"" + vary + "\"/>")->root, "b2").matrix.y;
    };
    CHECK(varied(1) == varied(1));
    CHECK(varied(1) != varied(2));
}

TEST_CASE("a text without a name or box becomes lettering with its outline behind it") {
    const SharedClip read =
        withPalette(R"~(<text class="gold" x="50" font-size="40" text-anchor="middle">HOH</text>)~");
    const Art& letters = shapeIn(children(read->root).at(0).character);
    REQUIRE(letters.figures.size() == 2);
    CHECK(letters.figures[0].isStroke);
    // HOH looks the same from both sides, so its middle is at the anchor, but for small gaps
    // beside the letters.
    CHECK(std::abs(letters.bounds.box().center().x - 50) < 2);
}
