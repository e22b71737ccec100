#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Value.h"
#include "vessa/Component.h"

namespace game {

// Follows the pointer. The button system shows its state as the frame of that name, or while it is selected, as the
// frame "selected_up" and so on.
//
//     quiz->get<Button>()->setDisabled(true);
class Button : public Component {
public:
    static constexpr std::string_view UP = "up", OVER = "over", DOWN = "down", DISABLED = "disabled",
                                      SELECTED = "selected";

    Value value;        // what its maker wants to find there again
    bool active = true; // off: it keeps the face that it has

    const std::string& currentState() const { return state_; }
    void setState(std::string_view); // all but DISABLED and SELECTED enable it

    bool isSelected() const { return selected_; }
    void setSelected(bool);
    void toggleSelected() { setSelected(!selected_); }

    // Disabled, it still reports clicks: lock its Interaction to stop them.
    bool isDisabled() const { return disabled_; }
    void setDisabled(bool);

    void upHandler() { follow(UP); }
    void overHandler() {
        if (state_ != DOWN) follow(OVER); // on touch devices it comes with the press, and is told after it
    }
    void downHandler() { follow(DOWN); }
    void outHandler() { follow(UP); }

private:
    friend class ButtonSystem;
    void follow(std::string_view state);

    std::string state_{UP};
    bool selected_ = false, disabled_ = false;
    bool invalidate_ = false;        // its face is another one
    bool disableInvalidate_ = false; // it was disabled or enabled
};

} // namespace game
