#pragma once
#include "game/scenes/future/FutureScene.h"

namespace game::future {

// The square beside the lake, where Rob sells trips. The player sells six guests their tickets, finds what they have
// lost meanwhile, and gives each his own thing back. Then Rob is to be saved.
class Trips : public FutureScene {
public:
    void loaded() override;

private:
    struct Customer {
        std::string lost;         // The item.
        std::string aspect, part; // How he wears it. The item's card announces the part.
        double place;             // The x at which he waits once he has his tickets.
        std::vector<int> request; // The boards of his tickets, in any order.
    };
    static const std::vector<Customer> customers; // In the order in which they stand in line.
    Character npc(int customer) const { return character("customer" + std::to_string(customer)); }

    // --- The ticket booth
    Story sellTickets();
    Story enterBooth();
    Story leaveBooth();
    void letPeopleTalk(bool talk);
    Story serve(int customer);
    void layOut(int ticket);
    Story giveTickets(Character customer);

    // --- What the customers have lost
    bool isReturned(const Customer& customer) const {
        return stored("gotItem_" + customer.lost) && !has(customer.lost);
    }
    Story findProperties();
    void returnProperties() { store(RETURN_LOST_PROPERTIES); }
    void select(int customer) { selected_ = customer; }
    Story useClothes(std::string part) override;
    double distanceTo(int customer) const; // Infinite if he has got back what he had lost.
    int receiver() const; // Whom the player has asked last, if he is still near, or else the nearest customer.
    Story giveBack(int customer);
    void checkReturned();
    Story thankPlayer();

    Character rob_;
    std::vector<Thing> boards_;
    std::vector<Thing> tickets_; // On the counter.
    int selected_ = -1;          // The customer whom the player has asked last, or -1.
};

} // namespace game::future
