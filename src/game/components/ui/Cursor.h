#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

#include <string>

namespace game {

// What kind of pointer the player sees: "arrow", "click", "navigationArrow" and so on. The input entity has one.
class Cursor : public Component {
public:
    explicit Cursor(std::string type = "") : defaultType(type), type_(std::move(type)) {}

    std::string defaultType; // when nothing under the pointer asks for another
    const std::string& type() const { return type_; }
    void setType(const std::string& type) {
        invalidated |= type != type_;
        type_ = type;
    }
    bool invalidated = false; // to be drawn anew

private:
    std::string type_;
};

} // namespace game
