#pragma once
// What the costumizer, its tray and the closet share.

#include "game/group/CharacterGroup.h"

namespace game {

class Popup;

namespace dressingRoom {

// Makes the popup drop in from above with a bounce, and rise out again.
void dropIn(Popup& popup);

// Creates a figure that belongs to the group. It never sleeps, can't be picked as a model, and gets no special
// abilities from what it wears.
Ref<Entity> createFigure(Group& group, const std::string& id, const LookData& look, DummyOptions options);

} // namespace dressingRoom
} // namespace game
