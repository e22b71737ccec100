#pragma once

#include "game/ui/popup/DragAndDropPopup.h"

namespace game::family {

// The cave's door, with a slot for each of the six symbol stones. Any stone fits any slot, and the door judges them
// when all are in. Success stores "cave_door_open" and uses the stones up.
class DoorPopup : public DragAndDropPopup {
public:
    DoorPopup();

    bool lacksSymbols = false; // The player does not hold all six.

private:
    void build() override;
    void placedEntity(Entity& piece, Entity& target, bool correct) override;
    void allDropsSatisfied() override;
    void moveInto(const Thing& stone, Container* container);
    void letFall(const Thing& stone);
    Story openDoor();
};

} // namespace game::family
