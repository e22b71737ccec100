/*
 * Fills the settings panel with an effects slider, the quality slider and the buttons, offering to
 * log out only outside a browser. The base calls style() before it opens a question, and logOut()
 * once the player has confirmed.
 */
#include "game/ui/settings/QVSettingsPopup.h"

#include "engine/data/sound/SoundNames.h"
#include "engine/util/PlatformUtils.h"
#include "game/managers/SignIn.h"
#include "platform/net/PageBridge.h"

namespace game {

void QVSettingsPopup::build() {
    setUpFrame();
    addSlider("effects", "Sound FX", volume(SoundModifier::EFFECTS), {this, &QVSettingsPopup::setEffectsVolume});
    addQualitySlider();
    addButtons(!PlatformUtils::inBrowser());
}

void QVSettingsPopup::style(Confirmation& confirmation, Question question) const {
    confirmation.modal = true; // The panel's own buttons do nothing meanwhile.
    if (question != Question::LogOut) confirmation.height = 200;
}

void QVSettingsPopup::logOut() {
    // The cookie is emptied first, since the base's step leaves for the start screen.
    PageBridge::current().setCookie(SignIn::CAS_COOKIE_NAME, "");
    SettingsPanel::logOut();
}

} // namespace game
