#pragma once
#include "game/ui/popup/Popup.h"

namespace game::examples {

// Shows how art is laid out against the screen's edges, and how a popup reports to its scene.
class ExamplePopup : public Popup {
public:
    ExamplePopup();

    Signal<int> ballReachedTarget; // Carries the number of flights that the ball has begun.

private:
    void build() override;
    void pin(const std::string& name, std::string_view edge, std::string_view caption, Point margins = {});
    Story flyBall();
};

} // namespace game::examples
