#pragma once
#include "platform/base/geometry.h"
#include "platform/paint/Pixels.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace platform {

// How the mouse pointer looks. The window follows it; on a touch device nobody does.
class SystemPointer {
public:
    struct Look {
        std::vector<std::shared_ptr<const Pixels>> frames; // of at most 32 × 32 pixels
        Point hotSpot;
        double frameRate = 0; // a second
    };
    static constexpr const char* automatic = "auto"; // the system's own

    void define(const std::string& name, Look); // anew, also while it is shown
    void use(const std::string& name);          // a name that nobody defined is the system's own
    void show(bool);

    bool shown() const { return shown_; }
    const Look* look() const;                     // none: the system's own
    uint32_t version() const { return version_; } // changes with each change

private:
    std::map<std::string, Look> looks_;
    std::string used_ = automatic;
    bool shown_ = true;
    uint32_t version_ = 0;
};

} // namespace platform
