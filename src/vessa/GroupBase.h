#pragma once
#include "platform/base/Object.h"
#include "vessa/vessaNamespace.h"

namespace vessa {

// What the core knows of the group that owns entities and systems.
class GroupBase : public Object {
public:
    bool paused() const { return paused_; }

protected:
    bool paused_ = false;
};

} // namespace vessa
