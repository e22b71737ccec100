#pragma once
#include "platform/clip/definition.h"
#include "platform/clip/svg/motion.h"

namespace platform::svg {

struct FrameSpan {
    int first = 1, last = 1;
};

// Something drawn in a clip, on the frames of its span.
struct Item {
    Placement look; // on all its frames, before its motion
    FrameSpan span;
    int from = 1; // the frame at which its motion begins
    Motion motion;
    std::function<SharedCharacter(const Outline&)> redraw; // where the motion changes the outline
    int masked = 0;                                        // how many of the next items it masks; 0: no mask
};

// Collects what a clip holds, in painting order, and makes its frames. Plain figures that follow each other
// become one shape.
class Frames {
public:
    static constexpr int all = 1 << 30;

    void draw(const Figure&, bool bothRules, FrameSpan); // bothRules: the fill rule makes no difference
    void add(Item);
    void mask(Item mask, const std::function<void()>& content); // cuts what `content` adds
    void label(int frame, std::string text) { labels_.push_back({frame, std::move(text)}); }
    FrameSpan next(int count); // the frames after those taken so far
    void atLeast(int count) { count_ = std::max(count_, count); }
    int count() const { return std::max(count_, taken_); }

    const std::vector<Item>& items() { return flush(), items_; }
    Timeline finish();

private:
    void flush();
    void layOut(Timeline&);

    std::vector<Item> items_;
    std::vector<FrameLabel> labels_;
    Art art_; // the figures of the next item
    FrameSpan artSpan_;
    bool ruleMatters_ = false;
    int count_ = 1, taken_ = 0;
};

SharedCharacter shapeOf(Art);

} // namespace platform::svg
