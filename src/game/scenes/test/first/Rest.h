#pragma once
#include "game/gameNamespace.h"
#include "game/ui/UIView.h"
#include "platform/text/TextFormat.h"

namespace game::test {

// The format of button labels.
inline const TextFormat caption{.font = "CreativeBlock BB", .size = 24, .color = 0x4B2E39};

// A popup that pauses the scene until the player wakes the mouse.
class Rest : public UIView {
public:
    using UIView::UIView;
    void initialise() override;
    void loaded() override;

private:
    void wake();
};

} // namespace game::test
