/*
 * Keeps cursors by name, the selected name and the visibility, and raises a version number by
 * which a reader can notice changes without comparing pictures.
 */
#include "platform/display/SystemPointer.h"

namespace platform {

void SystemPointer::define(const std::string& name, Cursor cursor) {
    cursors_[name] = std::move(cursor);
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

const SystemPointer::Cursor* SystemPointer::cursor() const {
    const auto found = cursors_.find(used_);
    // A cursor without frames counts as undefined.
    return found == cursors_.end() || found->second.frames.empty() ? nullptr : &found->second;
}

} // namespace platform
