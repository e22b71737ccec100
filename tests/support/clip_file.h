/*
 * Turns plain values into the bytes of a clip. The builders return finished tags as byte strings,
 * which a test joins with + in playing order and hands to clipFile for the header. A placement
 * names its shape or sprite by id, so the definition goes earlier in the string. clipFile adds no
 * end tag, whereas sprite appends one.
 */
#pragma once
// Builds small clip files tag by tag, including ones that no tool would write.

#include "art-compiler/writer/BitWriter.h"
#include "platform/clip/Tags.h"
#include "platform/data/deflate.h"

#include <string>
#include <vector>

namespace platform {

using art::BitWriter;

inline std::string tag(Tag kind, const BitWriter& body = {}) {
    BitWriter out;
    out.tag(kind, body);
    return out.data();
}

inline const std::string showFrame = tag(Tag::ShowFrame), endTag = tag(Tag::End);

// Returns a tag body that begins with 16-bit values: ids, depths, counts.
inline BitWriter words(std::initializer_list<int> values) {
    BitWriter out;
    for (int value : values) out.u16(value);
    return out;
}

using File = std::vector<uint8_t>;

// Builds an uncompressed file of 100 × 50 units.
inline File clipFile(const std::string& tags, int version = 10) {
    BitWriter out;
    out.raw("FWS"), out.u8(version), out.u32(0);
    out.box({0, 0, 100, 50});
    out.u16(32 << 8), out.u16(1);
    out.raw(tags);
    File file(out.data().begin(), out.data().end());
    // The length was written as 0, as it is known only now. It goes into bytes 4 to 7, lowest byte
    // first: 300 bytes give 44, 1, 0, 0.
    for (int i = 0; i < 4; ++i) file[4 + i] = static_cast<uint8_t>(file.size() >> 8 * i);
    return file;
}

// --- children

struct Placing {
    int depth, character = 0;
    bool changes = false;
    std::string name = {};
    Matrix matrix = {};
    int maskUpTo = 0;
};
inline std::string place(const Placing& child) {
    BitWriter out;
    const bool matrix = child.matrix != Matrix();
    // Apart from the lowest, the flags announce the fields below, which must follow in this order.
    // Depth 1, character 3 and `changes` give 0b11 and then the values 1 and 3. An identity matrix
    // is left out.
    out.u8(child.changes | (child.character > 0) << 1 | matrix << 2 | !child.name.empty() << 5 |
           (child.maskUpTo > 0) << 6);
    out.u16(child.depth);
    if (child.character) out.u16(child.character);
    if (matrix) out.matrix(child.matrix);
    if (!child.name.empty()) out.text(child.name);
    if (child.maskUpTo) out.u16(child.maskUpTo);
    return tag(Tag::Place2, out);
}

// `tags` without their end.
inline std::string sprite(int id, const std::string& tags) {
    BitWriter out = words({id, 1});
    out.raw(tags + endTag);
    return tag(Tag::Sprite, out);
}

// --- shapes. Lengths in twentieths of a unit

struct EdgeStep {
    int x, y; // how far it goes
    bool curved = false;
    // Counted from the edge's start; x and y then count from this control point. So {0, 100, true,
    // 100, 0} ends 100 to the right and 100 down.
    int controlX = 0, controlY = 0;
};
struct EdgeRun {
    int x, y; // where it begins
    int left, right, line;
    std::vector<EdgeStep> edges;
    std::string newStyles = {};
};

inline void addEdges(BitWriter& out, const std::vector<EdgeRun>& runs) {
    // Style indexes take 2 bits, so a run can pick 0 to 3, where 0 is none. New styles need these
    // sizes again.
    const auto sizes = [&] { out.align(), out.bits(2, 4), out.bits(2, 4); };
    sizes();
    for (const EdgeRun& run : runs) {
        out.bits(run.newStyles.empty() ? 0b001111 : 0b011111, 6);
        out.bits(16, 5), out.bits(run.x, 16), out.bits(run.y, 16);
        out.bits(run.left, 2), out.bits(run.right, 2), out.bits(run.line, 2);
        if (!run.newStyles.empty()) out.raw(run.newStyles), sizes();
        for (const EdgeStep& edge : run.edges) {
            out.bits(edge.curved ? 0b101110 : 0b111110, 6);
            if (edge.curved) out.bits(edge.controlX, 16), out.bits(edge.controlY, 16);
            else out.bits(1, 1);
            out.bits(edge.x, 16), out.bits(edge.y, 16);
        }
    }
    out.bits(0, 6), out.align();
}

// Clockwise on the screen, so the inside lies on the right and takes the run's `right` fill.
inline std::vector<EdgeStep> squareEdges(int side) { return {{side, 0}, {0, side}, {-side, 0}, {0, -side}}; }

inline void addSolidFills(BitWriter& out, std::initializer_list<uint32_t> colors) {
    out.u8(static_cast<uint32_t>(colors.size()));
    for (uint32_t color : colors) out.u8(0), out.color(color);
}

// A red square of 10 units.
inline std::string squareShape(int id) {
    BitWriter out = words({id});
    out.box({0, 0, 10, 10});
    addSolidFills(out, {0xFFFF0000});
    out.u8(0);
    addEdges(out, {{0, 0, 0, 1, 0, squareEdges(200)}});
    return tag(Tag::Shape3, out);
}

} // namespace platform
