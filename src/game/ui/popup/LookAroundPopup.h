#pragma once
// A popup with a panorama, larger than the screen, that slides away under the pointer: the further that is from the
// middle, the faster. Its art has a child "content" with the panorama, "vector", and perhaps with "binoculars", the
// window through which it is seen:
//
//     open<LookAroundPopup>(Panorama{.art = "scenes/space/nature/picture", .size = {1920, 480}});
//
// A subclass brings the panorama to life in its build(), which calls this one first.

#include "game/ui/popup/Popup.h"

namespace game {

struct Panorama {
    std::string art;
    Point size;
    enum Axis : uint8_t { X, Y, BOTH } axis = X; // How it can be moved.
    Point view = {640, 480};                     // The part that must fit the screen.
    double drift = 0; // How fast it slides to the left by itself until a finger touches it, which shows that it can.
};

class LookAroundPopup : public Popup {
public:
    explicit LookAroundPopup(Panorama panorama);

protected:
    void build() override;
    void pointAt(Point middle); // Moves the panorama so that this point of it is in the middle, as far as it reaches.

    Thing panorama;

private:
    Story lookAround();
    void hold(bool held);
    Point pointerFromMiddle() const;

    Panorama spec_;
    bool held_ = false;    // A finger rests on the popup.
    bool touched_ = false; // It has done so before.
};

} // namespace game
