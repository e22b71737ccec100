#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Value.h"
#include "vessa/Component.h"

namespace game {

// A button's state, driven by the pointer. The ButtonSystem shows the frame named after the state, or "selected_up" and
// so on while the button is selected.
//
//     quiz->get<Button>()->setDisabled(true);
class Button : public Component {
public:
    static constexpr std::string_view UP = "up", OVER = "over", DOWN = "down", DISABLED = "disabled",
                                      SELECTED = "selected";

    Value value;        // User data for the button's owner.
    bool active = true; // An inactive button keeps its current frame.

    const std::string& currentState() const { return state_; }
    void setState(std::string_view state); // Every state except DISABLED and SELECTED enables the button.

    bool isSelected() const { return selected_; }
    void setSelected(bool selected);
    void toggleSelected() { setSelected(!selected_); }

    // A disabled button still reports clicks; lock its Interaction to stop them.
    bool isDisabled() const { return disabled_; }
    void setDisabled(bool disabled);

    void invalidate() { invalidate_ = true; } // Makes the button system show the current state again.

    void upHandler() { follow(UP); }
    void overHandler() {
        if (state_ != DOWN) follow(OVER); // On touch devices "over" is dispatched right after "down".
    }
    void downHandler() { follow(DOWN); }
    void outHandler() { follow(UP); }

private:
    friend class ButtonSystem;
    void follow(std::string_view state);

    std::string state_{UP};
    bool selected_ = false, disabled_ = false;
    bool invalidate_ = false;        // The frame must be updated.
    bool disableInvalidate_ = false; // The button was just disabled or enabled.
};

} // namespace game
