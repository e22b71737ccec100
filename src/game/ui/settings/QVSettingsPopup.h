#pragma once
#include "game/ui/settings/SettingsPanel.h"

namespace game {

// This edition's settings: effects and graphics quality. A new quality's stage and bitmap settings apply from the next
// start on.
class QVSettingsPopup : public SettingsPanel {
    void build() override;
    void style(Confirmation& confirmation, Question question) const override;
    void logOut() override;
};

} // namespace game
