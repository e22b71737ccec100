/*
 * Turns a clip definition into the bytes of a compressed clip file. Writing the root's frames
 * leads to define() for the characters they place, and defining a sprite writes its own frames in
 * the same way. Definitions gather in one buffer shared by the whole walk, while each timeline
 * writes its frames into the buffer it is given. Frames hold only differences: change() compares
 * the children of a frame with those shown before.
 */
#include "art-compiler/writer/writer.h"

#include "art-compiler/writer/shapeWriter.h"
#include "platform/base/Error.h"
#include "platform/data/deflate.h"

#include <map>
#include <numbers>
#include <unordered_map>

namespace art {

namespace {

// Factors are stored in 256ths and offsets as whole numbers, all eight with one width. A factor of
// 1 becomes 256, which takes 10 bits with its sign.
void writeColors(BitWriter& out, const ColorTransform& color) {
    auto whole = [](float value, int factor) {
        return static_cast<int>(std::lround(std::clamp(value * factor, -32768.f, 32767.f)));
    };
    const int factors[4] = {whole(color.redFactor, 256), whole(color.greenFactor, 256), whole(color.blueFactor, 256),
                            whole(color.alphaFactor, 256)};
    const int offsets[4] = {whole(color.redOffset, 1), whole(color.greenOffset, 1), whole(color.blueOffset, 1),
                            whole(color.alphaOffset, 1)};
    const int size =
        signedBits({factors[0], factors[1], factors[2], factors[3], offsets[0], offsets[1], offsets[2], offsets[3]});
    out.align();
    out.bits(0b11, 2), out.bits(size, 4);
    for (int factor : factors) out.bits(factor, size);
    for (int offset : offsets) out.bits(offset, size);
}

void writeFilter(BitWriter& out, const Filter& filter) {
    // The low five bits hold the quality, and bit 5 is the inverse of hideObject. An inner glow of
    // quality 2 without knockout that keeps its object gives 128 + 32 + 2 = 162.
    const int sides = filter.inner << 7 | filter.knockout << 6 | !filter.hideObject << 5 | (filter.quality & 31);
    switch (filter.kind) {
    case Filter::DropShadow:
        out.u8(0), out.color(filter.color), out.fixed(filter.blurX), out.fixed(filter.blurY);
        out.fixed(filter.angle * std::numbers::pi / 180), out.fixed(filter.distance), out.fixed8(filter.strength);
        out.u8(sides);
        break;
    case Filter::Blur: out.u8(1), out.fixed(filter.blurX), out.fixed(filter.blurY), out.u8(filter.quality << 3); break;
    case Filter::Glow:
        out.u8(2), out.color(filter.color), out.fixed(filter.blurX), out.fixed(filter.blurY);
        out.fixed8(filter.strength), out.u8(sides);
        break;
    case Filter::ColorMatrix:
        out.u8(6);
        for (float value : filter.matrix) out.real(value);
        break;
    default: throw Error("this kind of filter can't be written into a clip");
    }
}

class Writer {
public:
    std::string write(const ClipDefinition& clip) {
        const TimelineDefinition* root = std::get_if<TimelineDefinition>(&clip.root->content);
        if (!root) throw Error("the root of a clip must have frames");
        BitWriter frames;
        // The frames go into their own buffer first, because writing them fills definitions_,
        // which has to precede them in the file.
        writeFrames(frames, *root);

        BitWriter body;
        body.box({clip.box.left(), clip.box.top(), clip.box.right(), clip.box.bottom()});
        body.fixed8(clip.frameRate);
        body.u16(root->frames.size());
        BitWriter attributes;
        attributes.u32(0);
        body.tag(Tag::Attributes, attributes);
        body.raw(definitions_.data());
        body.raw(frames.data());

        BitWriter file;
        // The size is that of the uncompressed file: the body plus the 8 bytes in front of it,
        // which are the three letters, the version byte and these four bytes. Only the body is
        // deflated.
        file.raw("CWS"), file.u8(10), file.u32(body.data().size() + 8);
        file.raw(deflated(body.data()));
        return file.data();
    }

private:
    // Emits a definition before its first use and returns its id. Identical definitions share one.
    int define(Tag tag, const BitWriter& body) {
        // The key is the tag and the body without an id, so equal content finds the earlier id.
        // The size is read before the insertion, so ids run from 1 and 0 stays unused.
        const auto [place, isNew] = ids_.try_emplace(static_cast<char>(tag) + body.data(), ids_.size() + 1);
        if (isNew) {
            if (place->second > 0xFFFF) throw Error("a clip can hold 65,535 definitions");
            BitWriter numbered;
            numbered.u16(place->second), numbered.raw(body.data());
            // Whatever the body refers to was defined while the body was being built, so it
            // already stands in definitions_ ahead of this tag.
            definitions_.tag(tag, numbered);
        }
        return place->second;
    }

    int define(const SharedCharacter& what) {
        // Looking up by address saves building the body again. It relies on the objects staying
        // alive and unchanged while the Writer runs.
        if (const auto known = characters_.find(what.get()); known != characters_.end()) return known->second;
        BitWriter body;
        Tag tag = Tag::End;
        if (const SharedArt* art = std::get_if<SharedArt>(&what->content)) {
            tag = Tag::Shape4;
            writeShape(body, **art,
                       [this](const std::shared_ptr<const Pixels>& picture) { return definePicture(*picture); });
        } else if (const TimelineDefinition* timeline = std::get_if<TimelineDefinition>(&what->content)) {
            tag = Tag::Sprite;
            body.u16(timeline->frames.size());
            writeFrames(body, *timeline);
        } else if (const TextDefinition* text = std::get_if<TextDefinition>(&what->content)) {
            tag = Tag::EditText;
            writeText(body, *text);
        } else throw Error("a morph or a picture by itself can't be written into a clip");
        return characters_[what.get()] = define(tag, body);
    }

    int definePicture(const Pixels& picture) {
        if (const auto known = characters_.find(&picture); known != characters_.end()) return known->second;
        BitWriter pixels;
        for (uint32_t pixel : picture.data)
            pixels.u8(pixel >> 24), pixels.u8(pixel >> 16), pixels.u8(pixel >> 8), pixels.u8(pixel);
        BitWriter body;
        body.u8(5), body.u16(picture.width), body.u16(picture.height);
        body.raw(deflated(pixels.data()));
        return characters_[&picture] = define(Tag::Lossless2, body);
    }

    int defineFont(const TextFormat& format) {
        BitWriter body;
        // The size of the text isn't part of the font, so formats that differ in size alone share
        // one definition.
        body.u8(format.italic << 1 | int(format.bold)), body.u8(0);
        body.u8(format.font.size()), body.raw(format.font);
        body.u16(0); // no glyphs: texts are drawn with the program's own fonts
        return define(Tag::Font3, body);
    }

    void writeText(BitWriter& out, const TextDefinition& text) {
        const TextFormat& format = text.format;
        const int font = defineFont(format);
        out.box({text.box.left(), text.box.top(), text.box.right(), text.box.bottom()});
        out.align();
        // Some of these 16 flags announce optional fields below: the first one the text at the
        // end, the seventh the maximal length. The conditions there have to stay the same as here,
        // or a reader would lose its place.
        for (bool flag : {!text.text.empty(), text.wordWrap, text.multiline, text.password, !text.editable, true,
                          text.maxLength > 0, true, false, text.autoSize != TextDefinition::None, true,
                          !text.selectable, text.border, false, text.html, false})
            out.bits(flag, 1);
        out.u16(font), out.u16(toTwips(format.size)), out.color(format.color | 0xFF000000);
        if (text.maxLength > 0) out.u16(text.maxLength);
        constexpr int aligns[] = {0, 2, 1, 3}; // left, center, right, justify
        out.u8(aligns[static_cast<int>(format.align)]);
        out.u16(toTwips(format.leftMargin)), out.u16(toTwips(format.rightMargin));
        out.u16(toTwips(format.indent)), out.u16(toTwips(format.leading));
        out.text(""); // no variable
        if (!text.text.empty()) out.text(text.text);
    }

    void writeFrames(BitWriter& out, const TimelineDefinition& timeline) {
        std::map<int, const Placement*> shown;
        auto label = timeline.labels.begin();
        const TimelineDefinition::Frame* last = nullptr;
        const auto writeLabel = [&](std::string_view text) {
            BitWriter body;
            body.text(text);
            out.tag(Tag::FrameLabel, body);
        };
        if (!timeline.plays) writeLabel(stillLabel);
        for (const TimelineDefinition::Frame& frame : timeline.frames) {
            const int number = static_cast<int>(&frame - timeline.frames.data()) + 1;
            // Labels must be sorted by frame, as the iterator only moves forward: one that is out
            // of order would hold back those after it. Frames count from 1.
            for (; label != timeline.labels.end() && label->frame == number; ++label) writeLabel(label->text);
            // The same range of `timeline.shown` means the same children, so there is nothing to
            // compare. The frame still gets its ShowFrame below.
            if (!last || last->first != frame.first || last->count != frame.count)
                change(out, shown, childrenOf(timeline, frame));
            out.tag(Tag::ShowFrame, {});
            last = &frame;
        }
        out.tag(Tag::End, {});
    }

    static std::map<int, const Placement*> childrenOf(const TimelineDefinition& timeline,
                                                      const TimelineDefinition::Frame& frame) {
        std::map<int, const Placement*> children;
        // A frame is a range in `timeline.shown`, whose entries are indices of placements: first 2
        // and count 3 use shown[2] to shown[4]. If two children share a depth, the later one wins.
        for (uint32_t i = frame.first; i < frame.first + frame.count; ++i) {
            const Placement& child = timeline.placements[timeline.shown[i]];
            children[child.depth] = &child;
        }
        return children;
    }

    // Returns whether a later frame can modify the existing instance instead of replacing it.
    bool sameChild(const Placement& a, const Placement& b) {
        // A different name or mask forces a replacement, as place() writes these for new children
        // only. Comparing ids lets equal characters in different objects count as the same. The
        // calls may also emit definitions, so this isn't a pure test.
        return a.name == b.name && a.maskUpTo == b.maskUpTo && define(a.character) == define(b.character);
    }

    void change(BitWriter& out, std::map<int, const Placement*>& shown, std::map<int, const Placement*> next) {
        // Removals come before placements, so a replaced child has left its depth when the new one
        // arrives.
        for (const auto& [depth, before] : shown) {
            const auto after = next.find(depth);
            if (after != next.end() && sameChild(*before, *after->second)) continue;
            BitWriter body;
            body.u16(depth);
            out.tag(Tag::Remove2, body);
        }
        for (const auto& [depth, child] : next) {
            const auto before = shown.find(depth);
            const bool stays = before != shown.end() && sameChild(*before->second, *child);
            if (!stays) place(out, *child, nullptr);
            else if (before->second != child) place(out, *child, before->second);
        }
        shown = std::move(next);
    }

    // Places a child, or changes what is different from `before`.
    void place(BitWriter& out, const Placement& child, const Placement* before) {
        // A new child is compared with a default Placement, so only its deviations from the
        // defaults are written.
        const Placement plain;
        const Placement& old = before ? *before : plain;
        const bool matrix = child.matrix != old.matrix, color = child.color != old.color;
        const bool name = !before && !child.name.empty(), mask = !before && child.maskUpTo > 0;
        const bool filters = child.filters != old.filters, blend = child.blend != old.blend;
        const bool visible = child.visible != old.visible;
        if (before && !(matrix || color || filters || blend || visible)) return;

        BitWriter body;
        // The bits tell which fields follow, and the writes below have to keep to them. A new
        // child with a matrix and a name gives 32 + 4 + 2 = 38, while a change of the matrix alone
        // gives 4 + 1 = 5.
        body.u8(mask << 6 | name << 5 | color << 3 | matrix << 2 | !before << 1 | int(before != nullptr));
        const bool rare = filters || blend || visible;
        if (rare) body.u8(visible << 5 | blend << 1 | int(filters));
        body.u16(child.depth);
        if (!before) body.u16(define(child.character));
        if (matrix) body.matrix(child.matrix);
        if (color) writeColors(body, child.color);
        if (name) body.text(child.name);
        if (mask) body.u16(child.maskUpTo);
        if (filters) {
            body.u8(child.filters.size());
            for (const Filter& filter : child.filters) writeFilter(body, filter);
        }
        // The number in the file is one above the value of the enum.
        if (blend) body.u8(static_cast<int>(child.blend) + 1);
        if (visible) body.u8(child.visible);
        out.tag(rare ? Tag::Place3 : Tag::Place2, body);
    }

    BitWriter definitions_;
    std::unordered_map<std::string, int> ids_;
    std::unordered_map<const void*, int> characters_;
};

} // namespace

std::string writeClip(const ClipDefinition& clip) { return Writer().write(clip); }

} // namespace art
