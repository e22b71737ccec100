#pragma once
#include "game/ui/tabs/TabElement.h"

namespace game {

// A tab that shows its title, and the frame of its icon that is labelled with its id.
class InventoryTab : public TabElement {
public:
    using TabElement::TabElement;
    void init() override;
};

} // namespace game
