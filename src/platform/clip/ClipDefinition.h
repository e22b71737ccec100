#pragma once
// The parsed contents of a clip file. It is immutable plain data that any thread may read. The display tree creates
// instances of it.

#include "platform/base/geometry.h"
#include "platform/paint/Art.h"
#include "platform/paint/Filter.h"
#include "platform/text/TextFormat.h"

#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace platform {

struct CharacterDefinition;
using SharedCharacter = std::shared_ptr<const CharacterDefinition>;

// The state of one child in one frame of a timeline.
struct Placement {
    SharedCharacter character;
    int depth = 0;
    std::string name; // The instance name; empty for an unnamed child.
    Matrix matrix;
    ColorTransform color;
    double ratio = 0; // The position within a morph, from 0 to 1.
    int maskUpTo = 0; // If positive, this child masks the depths above its own up to this one.
    Blend blend = Blend::Normal;
    bool visible = true;
    bool cached = false; // Whether it is rendered to a pixel-aligned bitmap first, as all children with filters are.
    Filters filters;
};

struct FrameLabel {
    int frame; // Frames count from 1.
    std::string text;
};

struct TimelineDefinition {
    struct Frame {
        uint32_t first = 0, count = 0; // The frame's range in `shown`, sorted by depth.
    };
    std::vector<Frame> frames;   // There is at least one frame.
    std::vector<uint32_t> shown; // Indexes into `placements`. Identical consecutive frames share a range.
    std::vector<Placement> placements;
    std::vector<FrameLabel> labels; // The labels are sorted by frame; their text is unparsed.
    uint32_t objects = 0;           // The number of display objects in the fullest frame, descendants included.
    // Whether it plays by itself. Neither a button does so, nor a clip whose states or movements the game starts.
    bool plays = true;
};

struct TextDefinition {
    Rectangle box; // The box's top left corner is already included in the placement's matrix.
    TextFormat format;
    std::string text; // The text is markup if `html` is set.
    bool html = false, multiline = false, wordWrap = false, editable = false, selectable = false, border = false;
    bool password = false;
    enum Auto : uint8_t { None, Left } autoSize = None;
    int maxLength = 0; // 0 means unlimited.
};

struct MorphDefinition {
    [[nodiscard]] SharedArt at(double ratio) const; // Interpolates the shape: 0 gives the start, 1 the end.
    struct Shapes;
    std::shared_ptr<const Shapes> shapes;
};

struct PictureDefinition {
    std::shared_ptr<const Pixels> pixels;
};

// A reusable element of a clip file: a shape, a timeline, a text field, a morph or a bitmap.
struct CharacterDefinition {
    int id = 0;
    std::string symbol; // The name under which the file exports it, for log messages.
    std::variant<SharedArt, TimelineDefinition, TextDefinition, MorphDefinition, PictureDefinition> content;
};

struct ClipDefinition {
    Rectangle box; // The stage rectangle.
    double frameRate = 0;
    bool hasBackground = false;
    Color background = 0xFFFFFF;
    SharedCharacter root; // The root always holds a TimelineDefinition.
};
using SharedClip = std::shared_ptr<const ClipDefinition>;

} // namespace platform
