#pragma once
// A box that reports on long work, such as a download. Everything may be set before its art has loaded.
//
//     const auto box = open<ProgressBox>();
//     box->setup({.state = ProgressBox::STATE_LOADING, .title = "Island Setup"});
//     box->popupRemoved.add(this, &IslandPage::cancel); // The action button closes the box.
//     box->setProgressPercent(0.5);

#include "game/ui/popup/Popup.h"

namespace game {

class ProgressBar;

class ProgressBox : public Popup {
public:
    static constexpr char GROUP_ID[] = "progressPopup";
    enum State : uint8_t {
        STATE_NONE,    // Shows the close button.
        STATE_WAITING, // Shows the waiting animation.
        STATE_LOADING, // Shows the bar, and the action button labelled "CANCEL".
        STATE_COMPLETE // Shows the close button, and the action button with its own text.
    };
    struct Setup {
        State state = STATE_NONE;
        std::string title = {}; // HTML.
        std::string message = {};
        bool darken = true, createClose = false;
        std::string buttonText = "Complete";
    };

    explicit ProgressBox(Container* container = nullptr);
    ~ProgressBox() override;
    void setup(Setup setup); // Must be called before the art has loaded.

    State state() const { return setup_.state; }
    void setState(State state);
    const std::string& message() const { return setup_.message; }
    void setMessage(std::string message);
    void setTitle(std::string html);
    void setButtonText(std::string text);
    void disableButton(bool disable = true);

    double progressPercent() const; // From 0 to 1; NaN until the art has loaded.
    void setProgressPercent(double fraction);
    void resetProgressBar(); // Empties the bar at once.

    // These override the state for one element of a loaded box, until the state is set again.
    void showCloseButton(bool show = true);
    void showCompleteButton(bool show = true);
    void showWaitTicker(bool show = true);
    void showProgressBar(bool show = true);
    void hideDarkenBG(bool hide = true);

    void destroy() override;

private:
    void build() override;
    void showState();
    void showButtonText();

    Setup setup_;
    bool buttonDisabled_ = false;
    Ref<ProgressBar> bar_;
    double earlyProgress_ = 0; // The progress that was set before there was a bar.
    Ref<Entity> completeButton_, waitTicker_, barEntity_;
    Ref<TextField> titleField_, messageField_, buttonField_;
};

} // namespace game
