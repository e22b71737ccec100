#pragma once
#include "platform/clip/BitReader.h"

namespace platform {

// The record types of a clip file. The parser skips all others, such as scripts, sounds and video.
enum class Tag : uint16_t {
    End = 0,
    ShowFrame = 1,
    Background = 9,
    Attributes = 69, // Every file has this tag, but none of its flags matters here.

    Shape = 2,
    Shape2 = 22,
    Shape3 = 32,
    Shape4 = 83,
    Morph = 46,
    Morph2 = 84,

    JpegTables = 8,
    Jpeg = 6,
    Jpeg2 = 21,
    Jpeg3 = 35,
    Jpeg4 = 90,
    Lossless = 20,
    Lossless2 = 36,

    Font = 10,
    Font2 = 48,
    Font3 = 75,
    Font4 = 91,
    FontInfo = 13,
    FontInfo2 = 62,
    FontName = 88,
    StaticText = 11,
    StaticText2 = 33,
    EditText = 37,

    Sprite = 39,
    Button = 7,
    Button2 = 34,
    ButtonColor = 23,

    Place = 4,
    Place2 = 26,
    Place3 = 70,
    Place4 = 94,
    Remove = 5,
    Remove2 = 28,
    FrameLabel = 43,
    SceneLabels = 86,

    Exports = 56,
    Symbols = 76
};

// This label on its first frame keeps a clip from playing by itself. It is not listed among the labels.
inline constexpr std::string_view stillLabel = "still";

// Iterates over the tags of a file or sprite: `while (tags.next()) use(tags.kind, tags.body);`
class Tags {
public:
    explicit Tags(BitReader in) : in_(in) {}

    bool next() { // Returns false at the end tag or at the end of the data.
        if (in_.bytesLeft() < 2) return false;
        const uint16_t head = in_.word();
        constexpr uint32_t longer = 63; // This value means that a 32-bit length follows.
        const uint32_t length = head & longer;
        kind = static_cast<Tag>(head >> 6);
        body = in_.part(length == longer ? in_.number() : length);
        ended_ = kind == Tag::End;
        return !ended_;
    }
    bool ended() const { return ended_; } // Returns whether an end tag was reached.

    Tag kind = Tag::End;
    BitReader body;

private:
    BitReader in_;
    bool ended_ = false;
};

} // namespace platform
