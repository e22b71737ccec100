/*
 * Builds timelines from the tags of a clip and from the records of a button. Tags edit a running
 * display list in TimelineBuilder, and each finished frame records that list as a range of
 * `shown`, whose entries are indices into `placements`. A change appends a new placement instead
 * of editing the old one, so earlier frames keep what they showed. A button goes through the same
 * builder and becomes a stopped timeline with one frame per state. finish() moves the result out,
 * so it must be the last call on a builder.
 */
#include "platform/clip/timelines.h"

#include "platform/clip/ClipLibrary.h"
#include "platform/clip/filters.h"

#include <algorithm>
#include <map>

namespace platform {

namespace {
// Covers the placement and what its name and filters hold, but not its character, which it only
// refers to.
size_t memoryOf(const Placement& child) {
    size_t memory = sizeof(Placement) + child.name.size();
    for (const Filter& f : child.filters)
        memory += sizeof(Filter) + f.stops.size() * sizeof(Filter::Stop) + f.kernel.weights.size() * sizeof(float);
    return memory;
}

// A child counts as itself plus the fullest frame of its own timeline: a sprite that shows 10
// objects counts as 11. The character must not be null, so callers check it before put().
uint32_t objectsOf(const Placement& child) {
    const auto* timeline = std::get_if<TimelineDefinition>(&child.character->content);
    return 1 + (timeline ? timeline->objects : 0);
}

// Tracks the current display list and records it at the end of each frame.
class TimelineBuilder {
public:
    explicit TimelineBuilder(ClipLibrary& library) : library_(library) {}

    // The pointer goes into a vector that put() extends, so it must not be kept across that call;
    // place() copies from it at once.
    const Placement* at(int depth) const {
        const auto found = children_.find(depth);
        return found == children_.end() ? nullptr : &made_.placements[found->second];
    }

    void put(Placement child) {
        library_.charge(memoryOf(child));
        // Takes the old child's objects off the total before the new ones are added. Its placement
        // stays in the vector for the frames that show it.
        remove(child.depth);
        children_[child.depth] = static_cast<uint32_t>(made_.placements.size());
        objects_ += objectsOf(child);
        made_.placements.push_back(std::move(child));
        changed_ = true;
    }

    // An empty depth is left alone and doesn't count as a change.
    void remove(int depth) {
        const auto found = children_.find(depth);
        if (found == children_.end()) return;
        objects_ -= objectsOf(made_.placements[found->second]);
        children_.erase(found);
        changed_ = true;
    }

    void removeAll() {
        children_.clear();
        objects_ = 0;
        changed_ = true;
    }

    void endFrame() {
        // An unchanged frame repeats the last range, so a long still costs one small entry per
        // frame and no new list.
        if (changed_) {
            constexpr uint64_t most = 200'000; // Nested sprites multiply: a few can expand to millions.
            // Three levels are enough: a sprite of 100 shapes, placed 100 times, makes 10,100
            // objects, and 100 of that sprite make 1,010,100. The total has 64 bits, and this
            // check comes before the cast to 32 below.
            if (objects_ > most) throw MalformedClip{"it shows too many objects at once"};
            library_.charge(children_.size() * sizeof(uint32_t));
            // The start of the range must be taken before the loop extends `shown`. The map yields
            // its children by rising depth, so that is their order in each frame.
            now_ = {static_cast<uint32_t>(made_.shown.size()), static_cast<uint32_t>(children_.size())};
            for (const auto& [depth, placement] : children_) made_.shown.push_back(placement);
            // The maximum over all frames is what objectsOf() adds when this timeline is itself
            // placed.
            made_.objects = std::max(made_.objects, static_cast<uint32_t>(objects_));
            changed_ = false;
        }
        library_.charge(sizeof now_);
        made_.frames.push_back(now_);
    }

    // A label precedes the end of its frame, so after four finished frames it belongs to frame 5.
    // The still label only stops playback and isn't kept.
    void label(std::string text) {
        if (text == stillLabel) made_.plays = false;
        else add({static_cast<int>(made_.frames.size()) + 1, std::move(text)}, made_.labels);
    }
    void listLabel(FrameLabel label) { add(std::move(label), listed_); }

    TimelineDefinition finish() {
        // Gives even an empty timeline one frame. Otherwise, changes after the last finished frame
        // are not shown.
        if (made_.frames.empty()) endFrame();
        auto& labels = made_.labels;
        if (labels.empty()) labels = std::move(listed_); // The list usually repeats the frames' own labels.
        // Can be done only now that the number of frames is known.
        std::erase_if(labels, [&](const FrameLabel& l) { return static_cast<size_t>(l.frame) > made_.frames.size(); });
        // Stable, so labels on the same frame keep their order.
        std::stable_sort(labels.begin(), labels.end(), [](const auto& a, const auto& b) { return a.frame < b.frame; });
        // Done once at the end and not in put(): place() starts from a copy of the present child,
        // so its matrix would gain the offset again with each change.
        for (Placement& child : made_.placements) // a text field begins at the corner of its box
            if (const auto* text = std::get_if<TextDefinition>(&child.character->content))
                child.matrix = child.matrix * Matrix::moved(text->box.x, text->box.y);
        return std::move(made_);
    }

private:
    void add(FrameLabel label, std::vector<FrameLabel>& to) {
        library_.charge(sizeof label + label.text.size());
        to.push_back(std::move(label));
    }

    ClipLibrary& library_;
    TimelineDefinition made_;
    std::vector<FrameLabel> listed_;
    // Values are indices into made_.placements.
    std::map<int, uint32_t> children_; // by depth
    uint64_t objects_ = 0;             // in the current display list, descendants included
    // The range recorded last, which unchanged frames reuse.
    TimelineDefinition::Frame now_;
    bool changed_ = false;
};

// Stored numbers are one above the enumerators: 3 becomes the value 2. Numbers past the last known
// mode count as normal.
Blend readBlend(BitReader& in) {
    const uint8_t number = in.byte(); // 0 and 1 are both normal
    constexpr auto last = static_cast<uint8_t>(Blend::HardLight) + 1;
    return number < 2 || number > last ? Blend::Normal : static_cast<Blend>(number - 1);
}

// --- placing

void placeVersion1(BitReader in, TimelineBuilder& builder, ClipLibrary& library) {
    Placement child;
    child.character = library.character(in.word());
    child.depth = in.word();
    child.matrix = in.matrix();
    // The colour is optional and has no flag here; only leftover bytes show that it is there.
    if (in.bytesLeft()) child.color = in.colorTransform(false);
    if (child.character) builder.put(std::move(child));
}

// Adds a child, modifies the one at that depth, or replaces its character and keeps the properties that the tag omits.
// Trailing scripts are ignored.
void place(Tag kind, BitReader in, TimelineBuilder& builder, ClipLibrary& library) {
    enum { Changes = 1, HasCharacter = 2, HasMatrix = 4, HasColor = 8, HasRatio = 16, HasName = 32, HasMask = 64 };
    enum { HasFilters = 1, HasBlend = 2, HasCache = 4, HasSymbol = 8, IsPicture = 16, HasVisible = 32 };
    const int flags = in.byte();
    // The older tag has no second byte of flags, so everything announced there is off.
    const int flags2 = kind == Tag::Place2 ? 0 : in.byte();
    const int depth = in.word();
    // A picture without a character id is also named by its symbol.
    const bool bySymbol = flags2 & HasSymbol || (flags2 & IsPicture && !(flags & HasCharacter));

    // Without the Changes flag the child starts from defaults and replaces whatever is at that
    // depth.
    const Placement* present = flags & Changes ? builder.at(depth) : nullptr;
    Placement child = present ? *present : Placement{.depth = depth};
    if (bySymbol) child.character = library.character(library.idOf(in.text()));
    if (flags & HasCharacter) child.character = library.character(in.word());
    // Reached if the character is unknown, or if a change finds nothing at its depth. The rest of
    // the tag can stay unread, because `in` is a copy.
    if (!child.character) return builder.remove(depth);

    // The order of these reads is that of the stream and must not change.
    if (flags & HasMatrix) child.matrix = in.matrix();
    if (flags & HasColor) child.color = in.colorTransform(true);
    if (flags & HasRatio) child.ratio = in.word() / 65535.0;
    if (flags & HasName) child.name = in.text();
    if (flags & HasMask) child.maskUpTo = in.word();
    if (flags2 & HasFilters) child.filters = readFilters(in);
    if (flags2 & HasBlend) child.blend = readBlend(in);
    if (flags2 & HasCache) child.cached = !in.bytesLeft() || in.byte(); // some files leave the value out
    if (flags2 & HasVisible) child.visible = in.byte();
    builder.put(std::move(child));
}

void readSceneLabels(BitReader in, TimelineBuilder& builder) {
    // The scenes aren't kept, but must be read to reach the labels behind them.
    for (uint32_t scenes = in.varint(); scenes; --scenes) {
        in.varint(); // the scene's first frame
        in.text();
    }
    for (uint32_t labels = in.varint(); labels; --labels) {
        // Stored frames count from 0. The limit keeps the cast and the + 1 within an int; finish()
        // drops frames that don't exist.
        const int frame = static_cast<int>(std::min(in.varint(), 1u << 30)) + 1;
        builder.listLabel({frame, in.text()});
    }
}
} // namespace

TimelineDefinition readTimeline(BitReader in, ClipLibrary& library) {
    TimelineBuilder builder(library);
    Tags tags(in);
    while (tags.next()) {
        BitReader body = tags.body;
        switch (tags.kind) {
        case Tag::ShowFrame: builder.endFrame(); break;
        case Tag::Place: placeVersion1(body, builder, library); break;
        case Tag::Place2:
        case Tag::Place3:
        case Tag::Place4: place(tags.kind, body, builder, library); break;
        // The older tag has the character id before the depth; past that, both are the same.
        case Tag::Remove: body.word(); [[fallthrough]]; // the character id
        case Tag::Remove2: builder.remove(body.word()); break;
        case Tag::FrameLabel: builder.label(body.text()); break;
        case Tag::SceneLabels: readSceneLabels(body, builder); break;
        default: break;
        }
    }
    return builder.finish();
}

// --- buttons

TimelineDefinition readButton(BitReader in, bool version2, int id, ClipLibrary& library) {
    // The low four are states that can be combined: a record with flags 7 appears in the first
    // three frames but not in the fourth.
    enum { Up = 1, Over = 2, Down = 4, Area = 8, HasFilters = 16, HasBlend = 32 };
    struct Part {
        int states;
        Placement child;
    };
    if (version2) in.take(3); // the button type and the offset of its scripts
    // The first version keeps its colours apart from the records, in the same order. One is used
    // up even for a record whose character is missing, so that the rest stay in step.
    BitReader colors = library.buttonColors(id);
    std::vector<Part> parts;
    while (const int flags = in.byte()) {
        Part part{flags, {}};
        Placement& child = part.child;
        child.character = library.character(in.word());
        child.depth = in.word();
        child.matrix = in.matrix();
        if (version2) child.color = in.colorTransform(true);
        else if (colors.bytesLeft()) child.color = colors.colorTransform(false);
        if (version2 && flags & HasFilters) child.filters = readFilters(in);
        if (version2 && flags & HasBlend) child.blend = readBlend(in);
        library.charge(memoryOf(child));
        if (child.character) parts.push_back(std::move(part));
    }

    TimelineBuilder builder(library);
    for (const int state : {Up, Over, Down, Area}) {
        // Also marks the list as changed, so a state without parts gets an empty frame and not a
        // repeat of the one before.
        builder.removeAll();
        for (const Part& part : parts)
            if (part.states & state) builder.put(part.child);
        builder.endFrame();
    }
    TimelineDefinition timeline = builder.finish();
    // The frames are states to choose from, so they must not run as an animation.
    timeline.plays = false;
    return timeline;
}

} // namespace platform
