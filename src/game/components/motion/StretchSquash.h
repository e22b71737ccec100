#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "platform/base/geometry.h"
#include "platform/tween/Ease.h"
#include "vessa/Component.h"

#include <string_view>

namespace game {

// Squashes or stretches an entity while one of its edges stays in place. A request made during a morph is dropped, so
// chain them on `complete`:
//
//     const Ref<StretchSquash> morph = MotionUtils::addStretchSquash(player, this);
//     morph->squash();
//     await(morph->complete);
//     morph->original();
class StretchSquash : public Component {
public:
    enum Anchor : uint8_t { ANCHOR_BOTTOM, ANCHOR_TOP, ANCHOR_LEFT, ANCHOR_RIGHT, ANCHOR_CENTER };
    enum State : uint8_t { ORIGINAL, SQUASH, STRETCH };

    explicit StretchSquash(double scalePercent = 0.5, double duration = 1, std::string_view axis = "y",
                           Anchor anchorEdge = ANCHOR_BOTTOM);

    void squash(std::string_view axis = "y") { request(SQUASH, axis); }
    void stretch(std::string_view axis = "y") { request(STRETCH, axis); }
    void original(std::string_view axis = "y") { request(ORIGINAL, axis); }
    Signal<> complete;

    double scalePercent;    // A squash scales its axis by this, and a stretch by 2 minus this.
    double inverseRate = 1; // How much of that change the other axis makes up for.
    double duration;
    Ease transition = Ease::QuadIn;
    Anchor anchorEdge;

    std::string_view axis() const { return horizontal_ ? "x" : "y"; }
    void setAxis(std::string_view axis); // Accepts "x" or "y" in either case.
    State state() const { return state_; }
    bool active() const { return active_; } // Whether a request is waiting or running.

    // Returns the factors by which the requested state scales x and y.
    Point factors() const;
    // Ends the running morph and dispatches `complete`.
    void stateComplete();
    bool morphing = false; // Whether the request's tweens are running.
    bool deformed = false; // Whether a morph has taken the entity from its base scale. Its Edge then keeps its size.

private:
    void request(State state, std::string_view axis);

    State state_ = ORIGINAL;
    bool horizontal_ = false, active_ = false;
};

} // namespace game
