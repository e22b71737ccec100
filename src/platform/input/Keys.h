#pragma once
#include "platform/display/Key.h"
#include "platform/display/Stage.h"

namespace platform {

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
