#pragma once
#include "game/scene/Thing.h"

namespace platform {
class DisplayObject;
}

namespace game {

// A panel that slides on and off screen along one axis. A slide can only start from rest.
class UIDrawer : public Object {
public:
    static constexpr double DEFAULT_DURATION = 0.5;
    enum Travel : uint8_t { VERTICAL_TRAVEL, HORIZONTAL_TRAVEL };
    enum State : uint8_t { HIDDEN_STATE, ARRIVING_STATE, SHOWING_STATE, DEPARTING_STATE };

    struct Options {
        std::string name = {}; // The id of its entity.
        Travel travel = VERTICAL_TRAVEL;
        double onscreen = 0, offscreen = 0; // The two values of the coordinate that travels.
        bool startsShowing = false;
        double entranceDuration = DEFAULT_DURATION, exitDuration = DEFAULT_DURATION;
        Ease entranceLerp = Ease::SineInOut, exitLerp = Ease::SineInOut;
    };
    // Puts the view where it starts.
    UIDrawer(Group& group, DisplayObject* view, Options options);

    Callback<> entranceCallback, exitCallback; // Called when a slide has ended.

    State state() const { return state_; }
    bool isMoving() const { return state_ == ARRIVING_STATE || state_ == DEPARTING_STATE; }
    void show(bool show = true);
    void toggle() { show(state_ == HIDDEN_STATE); }
    // Visibility is separate from the state: a drawer can slide unseen.
    void setVisible(bool visible);

private:
    void slideEnded();

    Options options_;
    State state_;
    Thing panel_;
};

} // namespace game
