#pragma once
#include "game/ui/settings/SettingsPanel.h"

namespace game {

// The general HUD's settings: music, effects, dialog speed and graphics quality. Every change is tracked.
class SettingsPopup : public SettingsPanel {
public:
    static constexpr char MUSIC_VOLUME_CHANGED[] = "MusicVolumeChanged", SFX_VOLUME_CHANGED[] = "SfxVolumeChanged",
                          DIALOG_SPEED_CHANGED[] = "DialogSpeedChanged",
                          GRAPHICS_QUALITY_CHANGED[] = "GraphicsQualityChanged";

    // Returns the quarter of the track in which a knob stands, from "1" to "4".
    static std::string getSliderQuadrant(double fraction);

private:
    void build() override;
    void style(Confirmation& confirmation, Question question) const override;
    std::string islandName() const override;
    void qualitySaved(int level) override;

    void musicChanged(double fraction);
    void effectsChanged(double fraction);
    void dialogChanged(double fraction);
    void track(const std::string& event, const std::string& choice);
    void addVersionLine();
};

} // namespace game
