#include "platform/display/SystemPointer.h"

namespace platform {

void SystemPointer::define(const std::string& name, Look look) {
    looks_[name] = std::move(look);
    ++version_;
}

void SystemPointer::use(const std::string& name) {
    if (name == used_) return;
    used_ = name;
    ++version_;
}

void SystemPointer::show(bool shown) {
    if (shown == shown_) return;
    shown_ = shown;
    ++version_;
}

const SystemPointer::Look* SystemPointer::look() const {
    const auto found = looks_.find(used_);
    return found == looks_.end() || found->second.frames.empty() ? nullptr : &found->second;
}

} // namespace platform
