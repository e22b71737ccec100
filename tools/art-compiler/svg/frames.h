#pragma once
#include "art-compiler/svg/keyframes.h"
#include "platform/clip/ClipDefinition.h"

namespace art {

struct FrameSpan {
    int first = 1, last = 1;
};

// The animated transform of an element with "data-motion". It applies to all the element's descendants.
struct AnimatedTransform {
    std::shared_ptr<const AnimatedTransform> outer;
    Matrix rest;
    Motion motion;
    int from = 1; // The frame at which the motion begins.

    int own(int frame) const { return frame - from + 1; }
    Matrix place(int frame) const;
    ColorTransform color(int frame) const;
};

// A shape or child of a clip that is shown on a range of frames.
struct Item {
    Placement look; // The state on all its frames, before the animation is applied.
    FrameSpan span;
    std::shared_ptr<const AnimatedTransform> animation;    // It is null for a static item.
    std::function<SharedCharacter(const Outline&)> redraw; // Rebuilds the shape if the animation morphs its outline.
    int masked = 0; // The number of following items that it masks; 0 if it is not a mask.
};

// Collects a clip's items in drawing order and builds its timeline. Consecutive unnamed figures are merged into one
// shape.
class TimelineLayout {
public:
    static constexpr int all = 1 << 30;

    // Adds a figure. `bothRules` says that it looks the same under either fill rule.
    void draw(const Figure&, bool bothRules, const Item& as);
    void add(Item);
    void mask(Item mask, const std::function<void()>& content); // Masks the items that `content` adds.
    void label(int frame, std::string text) { labels_.push_back({frame, std::move(text)}); }
    void standStill() { standsStill_ = true; } // Until code plays it.
    FrameSpan next(int count);                 // Reserves the next `count` frames.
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
    Art art_;      // The figures of the shape that is being merged.
    Item artItem_; // The span and animation that those figures fraction.
    bool ruleMatters_ = false, standsStill_ = false;
    int count_ = 1, taken_ = 0;
};

SharedCharacter shapeOf(Art);

} // namespace art
