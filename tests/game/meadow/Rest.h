#pragma once
#include "game/gameNamespace.h"
#include "game/ui/popup/Popup.h"
#include "platform/text/TextFormat.h"

namespace game::test {

// The format of button labels.
inline const TextFormat caption{.font = "CreativeBlock BB", .size = 24, .color = 0x4B2E39};

// A popup that pauses the scene until the player wakes the mouse.
class Rest : public Popup {
public:
    Rest() : Popup({.art = "scenes/test/first/rest", .darken = 0.5, .layout = CENTER_ORIGIN, .slide = true}) {}

private:
    void build() override;
    void wake() { close(); }
};

} // namespace game::test
