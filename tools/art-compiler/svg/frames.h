#pragma once
#include "art-compiler/svg/keyframes.h"
#include "platform/clip/ClipDefinition.h"

namespace platform::svg {

struct FrameSpan {
    int first = 1, last = 1;
};

// An element that moves, and with it all that is drawn inside.
struct Carrier {
    std::shared_ptr<const Carrier> outer;
    Matrix rest;
    Motion motion;
    int from = 1; // the frame at which the motion begins

    int own(int frame) const { return frame - from + 1; }
    Matrix place(int frame) const;
    ColorTransform color(int frame) const;
};

// Something drawn in a clip, on the frames of its span.
struct Item {
    Placement look; // on all its frames, beside what carries it
    FrameSpan span;
    std::shared_ptr<const Carrier> carrier;                // or none
    std::function<SharedCharacter(const Outline&)> redraw; // where the carrier changes the outline
    int masked = 0;                                        // how many of the next items it masks; 0: no mask
};

// Collects what a clip holds, in painting order, and makes its frames. Plain figures that follow each other
// become one shape.
class Frames {
public:
    static constexpr int all = 1 << 30;

    void draw(const Figure&, bool bothRules, const Item& as); // bothRules: the fill rule makes no difference
    void add(Item);
    void mask(Item mask, const std::function<void()>& content); // cuts what `content` adds
    void label(int frame, std::string text) { labels_.push_back({frame, std::move(text)}); }
    FrameSpan next(int count); // the frames after those taken so far
    void atLeast(int count) { count_ = std::max(count_, count); }
    int count() const { return std::max(count_, taken_); }

    const std::vector<Item>& items() { return flush(), items_; }
    TimelineDefinition finish();

private:
    void flush();
    void layOut(TimelineDefinition&);
    Placement at(int frame, const Item&) const;

    std::vector<Item> items_;
    std::vector<FrameLabel> labels_;
    Art art_;      // the figures of the next item,
    Item artItem_; // and what holds for all of them
    bool ruleMatters_ = false;
    int count_ = 1, taken_ = 0;
};

SharedCharacter shapeOf(Art);

} // namespace platform::svg
