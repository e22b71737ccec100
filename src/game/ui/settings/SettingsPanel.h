#pragma once
#include "game/ui/popup/ConfirmationDialogBox.h"

namespace game {

// What the settings popups share: slider rows, the quality question, and the buttons that restart the island and log
// out. Changes go into the profile at once, and are saved when the panel goes away.
class SettingsPanel : public Popup {
public:
    void destroy() override;

protected:
    SettingsPanel();

    enum class Question : uint8_t { Quality, Restart, LogOut };
    // Gives a question the form that this panel uses.
    virtual void style(Confirmation& confirmation, Question question) const = 0;
    virtual std::string islandName() const;
    virtual void qualitySaved(int /*level*/) {}
    virtual void logOut();

    // Centres the panel, and adds its title and its close button.
    void setUpFrame();
    // The handler receives the knob's fraction at every step of a drag, and when the track is pressed.
    Thing addSlider(const std::string& row, std::string_view fallbackLabel, double fraction, Callback<double> changed);
    void addQualitySlider();
    void addButtons(bool offerLogOut);

    double volume(const std::string& category) const;
    void setEffectsVolume(double volume);
    void setMusicVolume(double volume);

    Clip& panel() const { return content ? *content : *screen; }
    std::string label(std::string_view key, std::string_view fallback) const;

private:
    struct Row {
        Thing knob, track;
        Callback<double> changed;
    };
    void knobDragged(Entity& knob, const std::string& row);
    void trackPressed(Entity& track, const std::string& row);

    void pickQuality(double fraction);
    void showQuality(int level);
    void onQualityChanged();
    void saveQualityChange();
    void cancelQualityChange();

    void addButton(std::string_view name, const std::string& text, bool centered, Callback<Entity&> onClick);
    void askToRestart();
    void askToLogOut();
    void ask(Question question, Confirmation confirmation);

    std::map<std::string, Row> rows_;
    int newQuality_ = 0;
    Weak<ConfirmationDialogBox> question_;
};

} // namespace game
