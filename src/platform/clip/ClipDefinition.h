#pragma once
// What an art clip file holds, read once and never changed: plain data, for any thread. The display tree makes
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

// One child in one frame.
struct Placement {
    SharedCharacter what;
    int depth = 0;
    std::string name; // empty: none was given
    Matrix matrix;
    ColorTransform color;
    double ratio = 0; // 0 to 1, of a morph
    int maskUpTo = 0; // above 0: masks all depths above its own up to this one
    Blend blend = Blend::Normal;
    bool visible = true;
    bool cached = false; // painted as a picture of its own, which begins on a whole pixel; so is all with filters
    Filters filters;
};

struct FrameLabel {
    int frame; // from 1
    std::string text;
};

struct TimelineDefinition {
    struct Frame {
        uint32_t first = 0, count = 0; // its children in `shown`, by rising depth
    };
    std::vector<Frame> frames;   // at least one
    std::vector<uint32_t> shown; // indexes of `placements`; frames without a change share their part
    std::vector<Placement> placements;
    std::vector<FrameLabel> labels; // by rising frame, as written
    uint32_t objects = 0;           // in its fullest frame, all levels together
    bool plays = true; // by itself. A button does not: its frames are up, over, down and the area that it reacts to
};

struct TextDefinition {
    Rectangle box; // its corner is already in the placements
    TextFormat format;
    std::string text; // markup when `html`
    bool html = false, multiline = false, wordWrap = false, editable = false, selectable = false, border = false;
    bool password = false;
    enum Auto : uint8_t { None, Left } autoSize = None;
    int maxLength = 0; // 0: any
};

struct MorphDefinition {
    SharedArt at(double ratio) const; // 0 is the start, 1 the end
    struct Shapes;
    std::shared_ptr<const Shapes> shapes;
};

struct PictureDefinition {
    std::shared_ptr<const Pixels> pixels;
};

struct CharacterDefinition {
    int id = 0;
    std::string symbol; // the name under which the file exports it: for traces
    std::variant<SharedArt, TimelineDefinition, TextDefinition, MorphDefinition, PictureDefinition> is;
};

struct ClipDefinition {
    Rectangle box; // of a frame
    double frameRate = 0;
    bool hasBackground = false;
    Color background = 0xFFFFFF;
    SharedCharacter root; // a TimelineDefinition
};
using SharedClip = std::shared_ptr<const ClipDefinition>;

} // namespace platform
