#pragma once
#include "game/ui/popup/HowToPlay.h"

namespace game::family {

// Ends with those whom the player is to find.
class HelpFamily : public HowToPlay {
public:
    HelpFamily() : HowToPlay("scenes/family/intro/popups/helpFamily") {}
};

} // namespace game::family
