#pragma once
#include "platform/display/stage.h"

namespace platform {

// Key codes. Letters and digits have the code of their capital.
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

// Brings what happens at the keyboard to the stage. A window feeds it, and so do tests.
class Keys {
public:
    explicit Keys(Stage& stage) : stage_(&stage) {}

    void press(uint32_t key); // again for each repeat while it is held
    void release(uint32_t key);
    void type(std::string_view text); // into the focused field

private:
    void hold(uint32_t key, bool held);
    void tell(InputKind, uint32_t key);
    Ref<Stage> stage_;
    bool shift_ = false, control_ = false;
};

} // namespace platform
