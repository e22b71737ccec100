#pragma once
// A walk order: its entity goes to the end of a path, or after another entity, and tells when it is there.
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
    // One of the two is told, once. A new order forgets who listened to the old one.
    Signal<Entity&> onFinalReached, onInterrupted;
    Done ends(); // over with the order, whatever became of it

    enum class Use : uint8_t { NONE, PATH, TARGET }; // its Navigation, or its TargetEntity
    void begin(Use, bool lockControl);               // with the next update
    Use useType() const { return useType_; }
    bool active() const { return useType_ != Use::NONE; }
    bool interrupt = false; // ends it with the next update

    // --- on arrival
    void setDirectionOnReached(std::string_view face); // it looks "left" or "right"
    void setDirectionOnReached(Point towards);
    std::vector<Motion::Axis> motionToZero;   // on which it stops
    std::vector<std::string> validCharStates; // a character has arrived when it is in one of these; none: in any
    bool nextReachAsFinal = false;            // the first point that it reaches is the last
    bool removeOnReset = false;               // the component goes with the order

    bool lockControl = false;          // the pointer doesn't steer it meanwhile; else a press interrupts
    bool ignorePlatformTarget = false; // a character may drop through the platform that it stands on

    // --- for the DestinationSystem
    void turn(Spatial&) const;
    void reset();
    void tellEnd(); // in the next turn
    bool begun = false;
    bool ownsLock = false; // this order has locked the control, or the one before it
    Point goal;            // to which it was at best so near, so many seconds ago
    double nearest = 0, idle = 0;

private:
    Use useType_ = Use::NONE;
    std::string directionFace_;
    std::optional<Point> directionTarget_;
    std::vector<Done> waiting_;
};

} // namespace game
