/*
 * Keeps what lay under a press when it began and answers later questions from it. The constructor
 * settles who hears the pointer, and the other methods read the stored path and times.
 */
#include "platform/display/Press.h"

#include "platform/base/Clock.h"
#include "platform/display/Stage.h"

namespace platform {

Press::Press(int number, int series, int64_t time, Point place, Path path)
    : path_(std::move(path)),
      place_(place),
      began_(time),
      number_(number),
      series_(series),
      isDown_(true),
      mayTap_(true),
      onTappable_(std::ranges::any_of(path_, [](auto& object) {
          return object->hasListeners(InputKind::Click) || object->hasListeners(InputKind::Down);
      })) {
    // Takes the innermost object that listens, or else the innermost of all; an empty path leaves
    // no taker.
    const auto taker = std::ranges::find_if(path_, [](auto& object) { return object->hasPointerListeners(); });
    if (taker != path_.end()) taker_ = *taker;
    else if (!path_.empty()) taker_ = path_.front();
}

double Press::seconds() const {
    // A press from 5000 to 5250 gives 0.25; while it is down, the value keeps growing.
    return static_cast<double>((isDown_ ? Clock::milliseconds() : ended_) - began_) / 1000;
}

bool Press::beganIn(const DisplayObject& holder) const {
    return std::ranges::any_of(path_, [&](const auto& object) { return object.get() == &holder; });
}

bool Press::beganOnStage() const { return !path_.empty() && path_.front() && path_.front()->stage(); }

} // namespace platform
