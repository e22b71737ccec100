#pragma once
#include "game/ui/popup/Popup.h"

namespace game::space {

// A window of the tower, seen through binoculars, and what somebody does behind it.
class ApartmentActivities : public Popup {
public:
    explicit ApartmentActivities(int activity); // From 0, at the top, to 4.

private:
    void build() override;
    Story moveIn();
    Story runToAndFro(Character runner);

    int activity_;
};

} // namespace game::space
