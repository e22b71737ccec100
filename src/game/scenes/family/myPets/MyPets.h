#pragma once
#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// The pet show. The player labels a poster of lost pets and then finds the pets of four owners, which brings Rob out.
class MyPets : public FamilyScene {
public:
    MyPets() : FamilyScene(FOUND_ROB) {}
    void loaded() override;

private:
    void finishedActivity(const ActivityResult& result) override;

    Story guardPoster();
    Story makePoster();

    void walkDog();

    void fillCages();
    void emptyCages();
    void empty(const Thing& cage);
    void cageTapped(const Thing& cage);
    Story serveOwners();
    Story serveOwner(int number);
    Story describePet(Character owner, std::string line);
    Story sendHome(Character owner);
    Story findRob();
    // The camera shows the speaker, who will repeat the line when tapped.
    Done spokenTurn(const Character& speaker, const std::string& line);
    int petsHome() const;
    Character owner(int number) const;

    Story posterGuard_;
    std::vector<Thing> cages_; // Those that held a pet when the player came.
    Thing openCage_;
    Signal<> petOffered_; // The open cage was tapped.
    Done ownersHelped_ = Done::already();
};

} // namespace game::family
