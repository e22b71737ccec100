#pragma once
// A movement order: the entity travels along a path or follows another entity, and signals its arrival.
//
//     MotionUtils::moveToTarget(ball, {400, 300})->onFinalReached.addOnce(this, &Street::kick);
//     await(MotionUtils::followPath(dog, {{100, 300}, {250, 200}})->ends());

#include "engine/components/Motion.h"
#include "engine/components/Spatial.h"
#include "game/gameNamespace.h"
#include "platform/base/Done.h"
#include "platform/base/Signal.h"
#include "vessa/Entity.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game {

class Destination : public Component {
public:
    // Exactly one of these is dispatched per order. A new order drops the listeners of the previous one.
    Signal<Entity&> onFinalReached, onInterrupted;
    Done ends(); // Completes when the order ends, whether it was reached or interrupted.

    enum class Use : uint8_t { NONE, PATH, TARGET }; // PATH uses Navigation, TARGET uses TargetEntity.
    void begin(Use use, bool lockControl);           // Starts an order with the next update.
    Use useType() const { return useType_; }
    bool active() const { return useType_ != Use::NONE; }
    bool interrupt = false; // Set this to end the order with the next update.

    // --- on arrival
    void setDirectionOnReached(std::string_view face); // Faces "left" or "right" on arrival.
    void setDirectionOnReached(Point towards);
    std::vector<Motion::Axis> motionToZero; // The axes on which motion is zeroed on arrival.
    // A character counts as arrived only in one of these states. An empty list allows any state.
    std::vector<std::string> validCharStates;
    bool nextReachAsFinal = false; // Treats the next point reached as the final one.
    bool removeOnReset = false;    // Removes this component when the order ends.

    // When true the pointer is ignored during the order; otherwise a press interrupts it.
    bool lockControl = false;
    bool ignorePlatformTarget = false; // Lets a character drop through the platform that it stands on.

    // --- for the DestinationSystem
    void turn(Spatial& spatial) const;
    void reset();
    void notifyEnd(); // Completes the results of `ends` in the next turn.
    bool begun = false;
    bool ownsLock = false; // True if this order, or the one it replaced, locked the control.
    Point goal;            // Stall detection: the current goal, the closest approach to it, and the seconds since then.
    double nearest = 0, idle = 0;

private:
    Use useType_ = Use::NONE;
    std::string directionFace_;
    std::optional<Point> directionTarget_;
    std::vector<Done> waiting_;
};

} // namespace game
