#pragma once
#include "game/gameNamespace.h"
#include "platform/display/TextField.h"
#include "vessa/Component.h"

namespace game::start {

// One digit wheel. Its art has two text fields, prefix + "0" and prefix + "1", which take turns in the window.
class AgeDial : public Component {
public:
    explicit AgeDial(std::string prefix = "left") : prefix(std::move(prefix)) {}

    std::string prefix;
    int offsetY = 130;    // From the digit in the window to the one that waits outside it.
    double centerY = -55; // Of the field in the window.

    bool up = false, down = false; // Requests to roll. Up lowers the digit.
    bool locked = false;           // While the wheel rolls, requests are dropped.
    Ref<TextField> current;        // The field in the window.

    int digit() const { return current && !current->text().empty() ? current->text()[0] - '0' : 0; }
};

} // namespace game::start
