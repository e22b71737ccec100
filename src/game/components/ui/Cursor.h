#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

#include <string>

namespace game {

// The type of cursor to show: "arrow", "click", "navigationArrow" and so on. The input entity has this component.
class Cursor : public Component {
public:
    explicit Cursor(std::string type = "") : defaultType(type), type_(std::move(type)) {}

    std::string defaultType; // Used when nothing under the pointer has a tooltip.
    const std::string& type() const { return type_; }
    void setType(const std::string& type) {
        invalidated |= type != type_;
        type_ = type;
    }
    bool transparent = false; // The translucent look of a released pointer is showing.
    bool invalidated = false; // The cursor must be redrawn.

private:
    std::string type_;
};

} // namespace game
