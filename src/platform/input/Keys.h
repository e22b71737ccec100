#pragma once
#include "platform/display/Key.h"
#include "platform/display/Stage.h"

namespace platform {

// Dispatches keyboard input to the stage. The window, tests and scripts feed it.
class Keys {
public:
    explicit Keys(Stage& stage) : stage_(&stage) {}

    void press(uint32_t key); // Call it again for each auto-repeat.
    void release(uint32_t key);
    void type(std::string_view text); // Inserts text into the focused field.

private:
    void trackModifier(uint32_t key, bool held);
    void dispatch(InputKind, uint32_t key);
    Ref<Stage> stage_;
    bool shift_ = false, control_ = false;
};

} // namespace platform
