#include "game/ui/settings/QVSettingsPopup.h"

#include "engine/data/sound/SoundNames.h"
#include "engine/util/PlatformUtils.h"

namespace game {

void QVSettingsPopup::build() {
    setUpFrame();
    addSlider("effects", "Sound FX", volume(SoundModifier::EFFECTS), {this, &QVSettingsPopup::setEffectsVolume});
    addQualitySlider();
    addButtons(!PlatformUtils::inBrowser());
}

void QVSettingsPopup::style(Confirmation& confirmation, Question question) const {
    if (question != Question::LogOut) confirmation.height = 200;
}

} // namespace game
