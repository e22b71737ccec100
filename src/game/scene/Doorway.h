#pragma once
#include "game/scene/Thing.h"

namespace game {

// A Thing that is a door of the scene. A scene guards a door by taking its arrival over:
//
//     door("door2").onReached(this, &Hall::guard);
//
//     Story Hall::guard() {
//         if (stored("has_ticket")) door("door2").open();
//         else await(clip("gate").play("shake"));
//     }
class Doorway : public Thing {
public:
    using Thing::Thing;

    void open() const;    // Takes the player through the door, wherever he stands.
    void block() const;   // Removes the tooltip, and makes arriving at the door or touching it do nothing.
    void restore() const; // Undoes `block` and `onReached`.

private:
    bool checkIsDoor(std::string_view action) const;
};

} // namespace game
