/*
 * Collects the items of a clip and builds a timeline of placements, depths and frames from them.
 * Figures drawn in succession gather in a pending shape, which flush() closes before another item
 * is added, so the list keeps the drawing order. finish() arranges the depths over all frames and
 * numbers them afterwards, since a later frame may still put a slot between two earlier ones.
 * Frames refer to placements by index, so an item that doesn't change shares one placement among
 * its frames.
 */
#include "art-compiler/svg/frames.h"

#include <algorithm>
#include <list>

namespace art {

namespace {

// A depth. A child that reappears under the same name reuses its depth, and so stays the same instance.
struct Slot {
    std::string name;
    // Stays 0 until Depths::number() runs.
    int depth = 0;
};
using Slots = std::list<Slot>;

// Merges the drawing orders of the frames into one list of slots. Inserting into a linked list
// leaves the iterators kept in slotOf_ and places_ valid. The calls must run in this order:
// arrange() for the frames, number() once, then of().
class Depths {
public:
    // Gives each of these items, from back to front, a slot above the one before.
    void arrange(const std::vector<const Item*>& shown) {
        // The end iterator stands for "no slot yet" throughout this class.
        places_.assign(shown.size(), slots_.end());
        for (size_t i = 0; i < shown.size(); ++i)
            if (const auto known = slotOf_.find(shown[i]); known != slotOf_.end()) places_[i] = known->second;
        // Named items look for their former slots before unnamed ones are placed, because each
        // slot found narrows the gap in which later searches may look.
        for (size_t i = 0; i < shown.size(); ++i)
            if (places_[i] == slots_.end() && !shown[i]->look.name.empty()) places_[i] = find(i, shown[i]->look.name);
        // By now everything behind item i has a slot, so a new one goes directly above its
        // neighbour. With slots a and b, a frame showing a, c, b yields the order a, c, b.
        for (size_t i = 0; i < shown.size(); ++i) {
            const std::string& name = shown[i]->look.name;
            if (places_[i] == slots_.end() && name.empty()) places_[i] = find(i, name);
            if (places_[i] == slots_.end()) places_[i] = slots_.insert(above(i), {name});
            slotOf_[shown[i]] = places_[i];
        }
    }
    void number() {
        int depth = 0;
        for (Slot& slot : slots_) slot.depth = ++depth;
    }
    int of(const Item& item) const { return slotOf_.at(&item)->depth; }

private:
    // Returns the first slot above the items behind this one.
    Slots::iterator above(size_t index) {
        while (index > 0)
            if (places_[--index] != slots_.end()) return std::next(places_[index]);
        return slots_.begin();
    }
    // A free slot of that name between its neighbours.
    Slots::iterator find(size_t index, const std::string& name) {
        const auto next =
            std::find_if(places_.begin() + index, places_.end(), [&](auto place) { return place != slots_.end(); });
        // The search ends at the slot of the next placed item in front. A slot of the same name
        // beyond it would break the drawing order, so the item gets a new one instead.
        const auto end = next == places_.end() ? slots_.end() : *next;
        const auto found = std::find_if(above(index), end, [&](const Slot& slot) { return slot.name == name; });
        // The limit may be a real slot, so a failed search is turned into the marker that
        // arrange() tests for.
        return found == end ? slots_.end() : found;
    }

    Slots slots_;
    std::map<const Item*, Slots::iterator> slotOf_;
    std::vector<Slots::iterator> places_; // of the items that are being arranged
};

// Decides whether a frame can reuse an item's last placement. A field of Placement that is missing
// here could change without the timeline showing it.
bool equal(const Placement& a, const Placement& b) {
    return a.character == b.character && a.depth == b.depth && a.name == b.name && a.matrix == b.matrix &&
           a.color == b.color && a.maskUpTo == b.maskUpTo && a.blend == b.blend && a.visible == b.visible &&
           a.filters == b.filters;
}

// Whether fading its parts is not the same as fading the whole.
bool hasSeveralParts(const CharacterDefinition& character) {
    if (const SharedArt* art = std::get_if<SharedArt>(&character.content)) return (*art)->figures.size() > 1;
    const TimelineDefinition* timeline = std::get_if<TimelineDefinition>(&character.content);
    if (!timeline) return false;
    // A timeline with a single child per frame can still have several parts further down, hence
    // the recursion.
    return std::any_of(timeline->frames.begin(), timeline->frames.end(), [](auto& frame) { return frame.count > 1; }) ||
           std::any_of(timeline->placements.begin(), timeline->placements.end(),
                       [](auto& child) { return hasSeveralParts(*child.character); });
}

} // namespace

Matrix AnimatedTransform::place(int frame) const {
    // Both levels receive the clip's frame number and convert it themselves: a motion with `from`
    // 5 is at its own frame 3 in frame 7. The outer matrix stands on the left and so acts last.
    const Matrix own = motion.place(rest, this->own(frame));
    return outer ? outer->place(frame) * own : own;
}

ColorTransform AnimatedTransform::color(int frame) const {
    const ColorTransform own = motion.color(this->own(frame));
    return outer ? outer->color(frame) * own : own;
}

SharedCharacter shapeOf(Art art) {
    // Must happen before the art is moved into a const object.
    art.measure();
    auto character = std::make_shared<CharacterDefinition>();
    character->content = std::make_shared<const Art>(std::move(art));
    return character;
}

void TimelineLayout::draw(const Figure& figure, bool bothRules, const Item& as) {
    // ruleMatters_ is true only while the pending shape has figures, so front() exists when it is
    // read.
    const bool otherRule = ruleMatters_ && !bothRules && figure.nonZero != art_.figures.front().nonZero;
    const bool otherFrames = as.span.first != artItem_.span.first || as.span.last != artItem_.span.last;
    if (!art_.figures.empty() && (otherRule || otherFrames || as.animation != artItem_.animation)) flush();
    artItem_ = as;
    art_.figures.push_back(figure);
    // The first figure whose rule matters decides for the whole shape. Those merged earlier look
    // the same under either rule, so they can adopt it; later ones of that sort take it over in
    // the other branch.
    if (!bothRules && !ruleMatters_) {
        ruleMatters_ = true;
        for (Figure& earlier : art_.figures) earlier.nonZero = figure.nonZero;
    } else art_.figures.back().nonZero = art_.figures.front().nonZero;
}

void TimelineLayout::flush() {
    if (art_.figures.empty()) return;
    artItem_.look.character = shapeOf(std::move(art_));
    art_ = {};
    ruleMatters_ = false;
    items_.push_back(std::move(artItem_));
}

void TimelineLayout::add(Item item) {
    flush();
    items_.push_back(std::move(item));
}

void TimelineLayout::mask(Item mask, const std::function<void()>& content) {
    add(std::move(mask));
    // An index is kept rather than a reference, since content() may grow the vector and move its
    // elements.
    const size_t at = items_.size();
    content();
    // Figures that the content drew last are still pending and would otherwise be missing from the
    // count.
    flush();
    // If the mask is item 4, `at` is 5, and a final size of 8 means that it masks three items.
    // With none, the mask itself is dropped.
    items_[at - 1].masked = static_cast<int>(items_.size() - at);
    if (items_.size() == at) items_.pop_back();
}

FrameSpan TimelineLayout::next(int count) {
    // The first next(3) returns frames 1 to 3, and a next(2) after it returns 4 to 5.
    const FrameSpan span{taken_ + 1, taken_ + count};
    taken_ = span.last;
    return span;
}

TimelineDefinition TimelineLayout::finish() {
    flush();
    TimelineDefinition timeline;
    // Nor does a movement that comes to an end begin by itself.
    const auto stops = [](const FrameLabel& label) {
        // The added commas make "stop" match as a whole entry: "a,stop" is found, "stopped" is
        // not.
        return (',' + label.text + ',').find(",stop,") != label.text.npos;
    };
    timeline.plays = !standsStill_ && std::ranges::none_of(labels_, stops);
    // Labels on the same frame keep the order in which they were added.
    std::stable_sort(labels_.begin(), labels_.end(),
                     [](const FrameLabel& a, const FrameLabel& b) { return a.frame < b.frame; });
    timeline.labels = std::move(labels_);
    layOut(timeline);
    return timeline;
}

// Returns an item's state in one frame, without its depth.
Placement TimelineLayout::at(int frame, const Item& item) const {
    Placement look = item.look;
    if (const AnimatedTransform* animation = item.animation.get()) {
        // The animation acts on top of the item's own matrix and colour, so it stands on the left.
        look.matrix = animation->place(frame) * look.matrix;
        look.color = animation->color(frame) * look.color;
        if (item.redraw) look.character = item.redraw(animation->motion.outline(animation->own(frame)));
    }
    // SVG fades an object as a whole.
    if (look.color.alphaFactor != 1 && look.blend == Blend::Normal && hasSeveralParts(*look.character))
        look.blend = Blend::Layer;
    return look;
}

void TimelineLayout::layOut(TimelineDefinition& timeline) {
    // Spans are cut off at count(), so an item that lasts until `all` doesn't lengthen the clip.
    std::vector<std::vector<const Item*>> shown(count());
    for (const Item& item : items_)
        for (int frame = item.span.first; frame <= std::min(item.span.last, count()); ++frame)
            shown[frame - 1].push_back(&item);
    Depths depths;
    // A frame that shows the same items as the one before needs no new arrangement.
    for (size_t i = 0; i < shown.size(); ++i)
        if (i == 0 || shown[i] != shown[i - 1]) depths.arrange(shown[i]);
    depths.number();

    std::map<const Item*, uint32_t> newest; // each item's last placement
    std::vector<uint32_t> before;
    for (int frame = 1; frame <= count(); ++frame) {
        std::vector<uint32_t> now;
        for (const Item* item : shown[frame - 1]) {
            Placement child = at(frame, *item);
            // The masked items directly follow the mask in items_, so stepping the pointer reaches
            // them. Those visible in this frame count, and the highest of their depths becomes
            // maskUpTo.
            child.depth = depths.of(*item);
            for (const Item* covered = item + 1; covered <= item + item->masked; ++covered)
                if (covered->span.first <= frame && frame <= covered->span.last)
                    child.maskUpTo = std::max(child.maskUpTo, depths.of(*covered));
            if (item->masked && !child.maskUpTo) continue; // a mask without content would be drawn as a shape

            // The comparison is with the item's latest placement alone. A state that changes and
            // then returns is stored again: A, B, A makes three placements.
            const auto known = newest.find(item);
            if (known == newest.end() || !equal(timeline.placements[known->second], child)) {
                newest[item] = static_cast<uint32_t>(timeline.placements.size());
                timeline.placements.push_back(std::move(child));
            }
            now.push_back(newest[item]);
        }
        // The first frame must take this branch even if it is empty, because the other one repeats
        // the previous entry. Each entry is a start and a count within timeline.shown, so
        // unchanged frames share one range.
        if (frame == 1 || now != before) {
            timeline.frames.push_back(
                {static_cast<uint32_t>(timeline.shown.size()), static_cast<uint32_t>(now.size())});
            timeline.shown.insert(timeline.shown.end(), now.begin(), now.end());
            before = std::move(now);
        } else timeline.frames.push_back(timeline.frames.back());
    }
}

} // namespace art
