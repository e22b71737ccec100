/*
 * Builds the popup from the rows of SettingsPanel and connects them to handlers. The music,
 * effects and dialog speed handlers receive the knob's fraction, put it into effect, and report
 * its quarter of the track through `track`. Quality takes another path: the panel handles the
 * choice and calls `qualitySaved`, which adapts the rendering and reports the level itself.
 */
#include "game/ui/settings/SettingsPopup.h"

#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/data/sound/SoundNames.h"
#include "engine/util/DisplayAlignment.h"
#include "engine/util/PerformanceUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/data/profile/ProfileData.h"
#include "game/managers/LanguageManager.h"
#include "game/ui/hud/SceneUIGroup.h"
#include "platform/display/TextField.h"

namespace game {
namespace {

// Speeds run from 0.5 to 3. `build` and `dialogChanged` must use the same pair, or the knob would
// reopen in another place than the one chosen.
constexpr double minDialogSpeed = 0.5, dialogSpeedRange = 2.5;

} // namespace

void SettingsPopup::build() {
    const double speed = shellApi->currentProfile()->dialogSpeed;
    setUpFrame();
    addSlider("music", "Music", volume(SoundModifier::MUSIC), {this, &SettingsPopup::musicChanged});
    addSlider("effects", "Effects", volume(SoundModifier::EFFECTS), {this, &SettingsPopup::effectsChanged});
    // The inverse of `dialogChanged`. A speed that is not a number counts as 1, which puts the
    // knob at (1 - 0.5) / 2.5 = 0.2.
    addSlider("dialog", "Dialog Speed", ((std::isnan(speed) ? 1 : speed) - minDialogSpeed) / dialogSpeedRange,
              {this, &SettingsPopup::dialogChanged});
    addQualitySlider();
    addButtons(PlatformUtils::isMobileOS());
    addVersionLine();
}

void SettingsPopup::addVersionLine() {
    const Ref<Clip> background = panel().child<Clip>("background");
    if (!background || app::AppConfig::appVersionString.empty()) return;
    const Ref<TextField> line = ButtonCreator::addLabel(background, app::AppConfig::appVersionString,
                                                        {.font = "Verdana", .size = 13, .color = 0xB1DFFF});
    DisplayAlignment::alignFit(line, {-300, 438, 600, 30});
}

void SettingsPopup::style(Confirmation& confirmation, Question question) const {
    confirmation.modal = true;
    // The quality question keeps the buttons it came with; the other two get one button and a
    // close button.
    if (question == Question::Quality) return;
    confirmation.buttons = 1;
    confirmation.withClose = true;
    if (question == Question::LogOut) confirmation.text.insert(0, "\r");
}

std::string SettingsPopup::islandName() const {
    return shellApi->languageManager()->get("island.islandName", shellApi->islandName);
}

void SettingsPopup::qualitySaved(int level) {
    PerformanceUtils::determineAndSetVectorQuality();
    PerformanceUtils::determineAndSetDefaultBitmapQuality();
    track(GRAPHICS_QUALITY_CHANGED, std::to_string(level));
}

void SettingsPopup::musicChanged(double fraction) {
    setMusicVolume(fraction);
    track(MUSIC_VOLUME_CHANGED, getSliderQuadrant(fraction));
}

void SettingsPopup::effectsChanged(double fraction) {
    setEffectsVolume(fraction);
    track(SFX_VOLUME_CHANGED, getSliderQuadrant(fraction));
}

void SettingsPopup::dialogChanged(double fraction) {
    shellApi->currentProfile()->dialogSpeed = minDialogSpeed + fraction * dialogSpeedRange;
    track(DIALOG_SPEED_CHANGED, getSliderQuadrant(fraction));
}

std::string SettingsPopup::getSliderQuadrant(double fraction) {
    // A fraction of 0.3 gives 1 and so "2". A knob at the very end gives 4, which the clamp lowers
    // to 3, so the result is "4".
    return std::to_string(std::clamp(static_cast<int>(fraction * 4), 0, 3) + 1);
}

void SettingsPopup::track(const std::string& event, const std::string& choice) {
    shellApi->track(event, {.choice = choice, .campaign = SceneUIGroup::UI_EVENT});
}

} // namespace game
