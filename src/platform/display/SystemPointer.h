#pragma once
#include "platform/base/geometry.h"
#include "platform/paint/Pixels.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace platform {

// The appearance of the mouse cursor. The window applies it; a touch device ignores it.
class SystemPointer {
public:
    struct Cursor {
        std::vector<std::shared_ptr<const Pixels>> frames; // Each has at most 32 × 32 pixels.
        Point hotSpot;
        double frameRate = 0; // In frames per second.
    };
    static constexpr const char* automatic = "auto"; // Names the system's default cursor.

    void define(const std::string& name, Cursor); // Defines or replaces a cursor, even one in use.
    void use(const std::string& name);            // An undefined name selects the default cursor.
    void show(bool);

    bool shown() const { return shown_; }
    const Cursor* cursor() const;                 // Returns null for the default cursor.
    uint32_t version() const { return version_; } // Increases with every change.

private:
    std::map<std::string, Cursor> cursors_;
    std::string used_ = automatic;
    bool shown_ = true;
    uint32_t version_ = 0;
};

} // namespace platform
