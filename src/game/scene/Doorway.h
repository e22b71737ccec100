#pragma once
#include "game/scene/Thing.h"

namespace game {

// A Thing that is a door of the scene:
//
//     door("door2").opensAfter("has_ticket", this, &Hall::askForTicket);
//
//     void Hall::askForTicket() { character("conductor").say("ticket"); }
class Doorway : public Thing {
public:
    using Thing::Thing;

    // Takes the player through the door, wherever he stands. A story that awaits this ends there, with its locks. It
    // only goes on if the door leads nowhere.
    Done open() const;
    // Keeps the door shut until that event is stored. Whoever comes to it meanwhile is told why.
    void opensAfter(const std::string& event, Callback<Entity&, Entity&> refuse) const;
    template <class T, class F, class... B>
    void opensAfter(const std::string& event, T* owner, F refuse, B... bound) const {
        opensAfter(event, Callback<Entity&, Entity&>(owner, refuse, std::move(bound)...));
    }
    void block() const;   // Removes the tooltip, and makes arriving at the door or touching it do nothing.
    void restore() const; // Undoes `block` and `onReached`.

private:
    bool checkIsDoor(std::string_view action) const;
};

} // namespace game
