#pragma once
#include "platform/base/Object.h"
#include "vessa/vessaNamespace.h"

namespace vessa {

// The part of a group (the owner of entities and systems) that the core needs.
class GroupBase : public Object {
public:
    bool paused() const { return paused_; }

protected:
    bool paused_ = false;
};

} // namespace vessa
