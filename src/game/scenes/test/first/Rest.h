#pragma once
#include "game/gameNamespace.h"
#include "game/ui/UIView.h"
#include "platform/text/TextFormat.h"

namespace game::test {

inline const TextFormat caption{.font = "CreativeBlock BB", .size = 24, .color = 0x4B2E39}; // of buttons

// The scene stands still until somebody wakes the mouse.
class Rest : public UIView {
public:
    using UIView::UIView;
    void initialise() override;
    void loaded() override;

private:
    void wake();
};

} // namespace game::test
