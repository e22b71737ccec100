#pragma once
// Buttons that are UIElements rather than entities. Their faces are frames of their clip and are shown at once. The
// factories are in "game/creators/ui/elementButtons.h".

#include "game/ui/elements/UIElement.h"
#include "platform/data/Value.h"

namespace game {

// A button without faces.
class BasicButton : public UIElement {
public:
    Value value;                                                         // User data for the button's owner.
    void addPressAction(Callback<const InputEvent&, UIElement&> action); // Calls the action on every press.
};

// A button with the faces "up", "over" and "down".
class StandardButton : public BasicButton {
public:
    static constexpr std::string_view UP = "up", OVER = "over", DOWN = "down";

    const std::string& state() const { return state_; }
    virtual void setState(std::string_view state);
    void setPosition(double x, double y); // Truncates to whole units.

    virtual void overHandler();
    virtual void downHandler() { setState(DOWN); }
    virtual void upHandler() { setState(UP); }
    virtual void outHandler() { setState(UP); }

protected:
    bool showFace(std::string_view label) const; // Returns false if the clip has no such frame.
    std::string state_;
};

// Adds a disabled state, in which the clip ignores the pointer. Without a frame "disabled" it turns translucent.
class MultiStateButton : public StandardButton {
public:
    static constexpr std::string_view INIT = "init", DISABLED = "disabled";
    MultiStateButton() { state_ = INIT; }

    void setState(std::string_view state) override;
    bool enabled() const { return enabled_; }
    bool selected() const { return selected_; }
    virtual void setSelected(bool selected);

    void overHandler() override { follow(OVER); }
    void downHandler() override { follow(DOWN); }
    void upHandler() override { follow(OVER); }
    void outHandler() override { follow(UP); }

protected:
    void follow(std::string_view state); // Sets the state unless the button is disabled.
    void enter(std::string_view state, bool enabled);
    bool selected_ = false;

private:
    bool enabled_ = true;
};

// A button that every release selects or deselects. It has a second set of faces for the selected state.
class MultiStateToggleButton : public MultiStateButton {
public:
    static constexpr std::string_view SELECTED_UP = "selectedUp", SELECTED_OVER = "selectedOver",
                                      SELECTED_DOWN = "selectedDown", SELECTED_DISABLED = "selectedDisabled";

    bool grouped = false; // A release leaves the selection to the owner of the group.

    void setState(std::string_view state) override;
    void setSelected(bool selected) override;
    void setActivated(bool activated); // Enables or disables the button and keeps its selection.

    void overHandler() override { follow(selected_ ? SELECTED_OVER : OVER); }
    void downHandler() override { follow(selected_ ? DOWN : SELECTED_DOWN); } // Previews what the release will give.
    void upHandler() override;
    void outHandler() override { follow(selected_ ? SELECTED_UP : UP); }
};

} // namespace game
