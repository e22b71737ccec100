#pragma once
#include <cstdint>

namespace platform {

// Key codes. Letters and digits use the ASCII code of the capital letter or digit.
struct Key {
    enum : uint32_t {
        Backspace = 8,
        Tab = 9,
        Enter = 13,
        Shift = 16,
        Control = 17,
        Alternate = 18,
        Escape = 27,
        Space = 32,
        PageUp = 33,
        PageDown = 34,
        End = 35,
        Home = 36,
        Left = 37,
        Up = 38,
        Right = 39,
        Down = 40,
        Insert = 45,
        Delete = 46,
        F1 = 112,
        GraveAccent = 192
    };
};

} // namespace platform
