#pragma once
#include "game/scenes/start/startScreen/groups/AgeDial.h"
#include "game/scenes/start/startScreen/groups/SlidingPanel.h"

namespace game::start {

// Asks for an age with two digit wheels.
class DialGroup : public SlidingPanel {
public:
    explicit DialGroup(Container* container = nullptr);

    Signal<int> clicked; // From 1 to 99.

    void loaded() override;

private:
    void addWheel(const Thing& body, Ref<AgeDial>& wheel, const std::string& prefix, const std::string& side);
    void roll(const Ref<AgeDial>& wheel, bool up);
    void confirm();
    void showError(bool show);

    Ref<AgeDial> left_, right_;
    Thing error_;
};

} // namespace game::start
