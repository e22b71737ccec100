#pragma once
#include "game/ui/popup/Popup.h"

namespace game::examples {

// A popup that shows a copy of the player. It is ready when that has loaded.
class CharacterPopupScreen : public Popup {
public:
    CharacterPopupScreen();
    void loaded() override;
};

} // namespace game::examples
