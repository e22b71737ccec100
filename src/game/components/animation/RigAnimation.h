#pragma once
#include "game/data/animation/Animation.h"
#include "platform/base/Signal.h"

namespace game {

// What an animation slot plays now and next. Slot 0 shares this component with the character.
class RigAnimation : public Component {
public:
    explicit RigAnimation(Anim next = Anim::None, std::vector<std::string> joints = {})
        : partsApplied(std::move(joints)), next_(next) {}

    // The joints that the slot drives. Empty means all animated joints.
    std::vector<std::string> partsApplied;
    void addParts(std::initializer_list<std::string> jointIds) { partsApplied.insert(partsApplied.end(), jointIds); }

    // The animation that is playing, or null.
    const Ref<Animation>& current() const { return current_; }
    Anim currentId() const { return current_ ? current_->id : Anim::None; }
    Anim previous() const { return previous_; }
    // For the AnimationLoaderSystem. It also clears the request.
    void setCurrent(const Ref<Animation>& animation);

    // The requested animation, which starts as soon as it has loaded.
    Anim next() const { return next_; }
    // A request for the animation that is playing is ignored. Anim::None cancels the request.
    void setNext(Anim animation);
    bool waitForEnd = false; // The request waits until the current animation has ended.
    std::vector<Anim> queue; // What slot 0 plays after the current animation, in order.

    // Whether the current animation has ended. It stays true until the next one starts.
    bool end() const { return end_; }
    void setEnd(bool end);
    Signal<Animation&> ended;

    int duration = 0;       // The steps left until the animation counts as ended; 0 is no limit.
    int nextDuration = 0;   // Becomes `duration` when the requested animation starts.
    bool loop = false;      // Resting on the last frame does not end the animation.
    bool manualEnd = false; // Ends the animation in the next step.

    bool changedEyes = false; // A frame of the current animation has set the eye state.

    // Returns the frame of a label in the current animation, or -1.
    [[nodiscard]] int getLabelIndex(std::string_view label) const {
        return current_ ? current_->data.getLabelIndex(label) : -1;
    }

private:
    Ref<Animation> current_;
    Anim previous_ = Anim::None, next_;
    bool end_ = false;
};

} // namespace game
