/*
 * Composes an animated beach scene from clips in the content folder's "stage" directory. The
 * constructor adds the layers from back to front and starts endless tweens for clouds, birds and
 * lantern. After that only pointer input changes the scene: the lantern shows a frame for each
 * pointer state, and a click fades the night layer in or out.
 */
#include "app/beach.h"

#include "platform/base/trace.h"
#include "platform/clip/reader.h"
#include "platform/text/field.h"
#include "platform/tween/tweening.h"

#include <fstream>
#include <iterator>

namespace app {

namespace {
SharedClip load(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    const std::vector<uint8_t> bytes(std::istreambuf_iterator<char>(file), {});
    // This message stands if the file couldn't be opened, as readClip is then not called. Reading
    // through stream buffer iterators doesn't set the stream's own flags, so the test below still
    // tells whether the file opened.
    std::string error = "no such file";
    SharedClip clip = file ? readClip(bytes, error) : nullptr;
    if (!clip) trace("{}: {}", path, error);
    return clip;
}
} // namespace

Beach::Beach(const std::string& content) : content_(content) {
    add("beach", {0, 0});
    // The night layer goes in right after the beach, so it darkens the beach alone; everything
    // added later is drawn above it. The qualified call is needed because Beach::add hides the
    // container's.
    night_ = Container::add(make<Container>());
    night_->drawing().beginFill(0x1C1740).rectangle(0, 0, 960, 640).endFill();
    night_->setAlpha(0);
    for (const auto& [place, scale] : {std::pair{Point{150, 92}, 1.0}, {{790, 88}, 0.7}, {{640, 226}, 0.45}}) {
        Clip* cloud = add("cloud", place, scale);
        cloud->setFilters({Filter::blur(14, 8)});
        // The first cloud drifts from x 150 to 210 in 30 seconds and then back, without end.
        Tweening::to(cloud, 30, {{"x", place.x + 60}}, {.ease = Ease::SineInOut, .repeat = -1, .yoyo = true})->run();
    }
    for (int i = 0; i < 4; ++i) {
        // Later birds are lower, larger and slower: the fourth flies at y 264 and scale 0.86, and
        // crosses in 22 seconds after a delay of 7.5. Both ends of the flight lie outside the
        // 960-unit scene, which hides the jump back to the start.
        Clip* bird = add("bird", {-80, 150.0 + 38 * i}, 0.5 + 0.12 * i);
        Tweening::fromTo(bird, 13 + 3 * i, {{"x", -80}}, {{"x", 1040}},
                         {.ease = Ease::Linear, .delay = 2.5 * i, .repeat = -1})
            ->run();
        // A separate tween for y makes the bird bob while the other one carries it across.
        Tweening::to(bird, 1.9 + 0.3 * i, {{"y", bird->y() - 34}},
                     {.ease = Ease::SineInOut, .repeat = -1, .yoyo = true})
            ->run();
    }
    Clip* reef = add("reef", {150, 520});
    // The mask limits the water to the shape of the reef's window.
    if (Ref<DisplayObject> water = reef->getChildByName("water")) water->setMask(reef->getChildByName("window"));
    write();
    hangLantern();
}

Clip* Beach::add(const char* art, Point place, double scale) {
    Clip* clip = Container::add(make<Clip>(load(content_ + "/stage/" + art + ".swf")));
    clip->setPosition(place);
    clip->setScale(scale);
    return clip;
}

void Beach::write() {
    struct Line {
        const char *text, *font;
        double size, y;
    };
    for (const Line& line :
         {Line{"Six Islands", "CreativeBlock BB", 62, 26}, {"Light the lantern", "Billy Serif", 26, 100}}) {
        auto* field = Container::add(make<TextField>());
        field->setFormat({.font = line.font, .size = line.size, .color = 0xFFF6DF, .align = Align::Center});
        field->setPosition({0, line.y});
        field->setWidth(960);
        field->setText(line.text);
        field->setTakesPointer(false);
        field->setFilters(
            {{.kind = Filter::DropShadow, .distance = 3, .angle = 90, .color = 0x80502F4C, .blurX = 6, .blurY = 6}});
    }
}

void Beach::hangLantern() {
    lantern_ = add("lantern", {590, 330});
    face("up");
    // The lantern answers the pointer as a whole, so moving between its parts doesn't count as
    // leaving it.
    lantern_->setChildrenTakePointer(false);
    lantern_->input(InputKind::Over).add(this, &Beach::face, "over");
    lantern_->input(InputKind::Down).add(this, &Beach::face, "down");
    // On release the pointer is still over the lantern, so it returns to "over" rather than "up".
    lantern_->input(InputKind::Up).add(this, &Beach::face, "over");
    lantern_->input(InputKind::Out).add(this, &Beach::face, "up");
    lantern_->input(InputKind::Click).add(this, &Beach::light);
    const auto sway = [this](double seconds, const char* field, double from, double to) {
        Tweening::fromTo(lantern_, seconds, {{field, from}}, {{field, to}},
                         {.ease = Ease::SineInOut, .repeat = -1, .yoyo = true})
            ->run();
    };
    // The unequal durations, 2.2 and 3.1 seconds, keep the swing and the bobbing from falling into
    // step.
    sway(2.2, "rotation", -5, 5);
    sway(3.1, "y", 320, 344);
}

void Beach::face(std::string label) {
    // Does nothing if the lantern has no clip named "content".
    if (Ref<Clip> lamp = lantern_->child<Clip>("content")) lamp->gotoAndStop(label);
}

// Night falls around the lit lantern, and the evening comes back when it is put out.
void Beach::light() {
    lit_ = !lit_;
    // At 0.6 the beach still shows through the night.
    Tweening::to(night_, 1.2, {{"alpha", lit_ ? 0.6 : 0}}, {.ease = Ease::SineInOut})->run();
}

} // namespace app
