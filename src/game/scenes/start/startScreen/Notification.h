#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

#include <string>
#include <vector>

namespace game::start {

// Makes a text field cycle through messages, with a fade between them. The entity must have no Spatial, because the
// render system would undo the fades.
class Notification : public Component {
public:
    enum State { VISIBLE_STATE, INVISIBLE_STATE, FADE_IN_STATE, FADE_OUT_STATE };

    std::vector<std::string> strings; // An empty list leaves the field blank.
    size_t index = 0;
    std::string string; // The message on show.

    State state = VISIBLE_STATE;
    double elapsedTime = 0;
    double visibleTime = 5, invisibleTime = 0.5; // In seconds.
    double fadeInRate = 1, fadeOutRate = 1;      // In opacity per second.
};

} // namespace game::start
