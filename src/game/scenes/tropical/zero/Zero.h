#pragma once
#include "game/scenes/tropical/TropicalScene.h"

namespace game::tropical {

// The beach below the castle, where the adventure begins and ends. The snake charmer's tune raises nine magic ropes for
// a while, and in each of the three rows only one leads on.
class Zero : public TropicalScene {
public:
    Zero() : TropicalScene(Sky::Stormy) {}
    void loaded() override;

private:
    Story partFromEmily();
    void showPipe() { enableItem(thing(PIPE)); }

    struct Rope {
        Thing ladder, basket, art;
        int row;
        bool leadsOn;
    };
    void setUpRopes();
    Story aimAtRopes();
    bool isSolved(const Rope& rope) const;
    bool isOnTop() const;
    void raiseRopes();
    Story holdRopesUp();
    Story askForTune(std::string line);
    void lowerRopes();
    void move(const Rope& rope, bool up, double seconds = 1);
    void letClimb(const Rope& rope, bool climb);
    void tapRope(int index) { climb_ = climbTappedRope(index); }
    Story climbTappedRope(int index);
    Story climbRope(int index);
    void choose(const Rope& rope);

    Story finale();
    void endPopupRemoved() override;

    std::vector<Rope> ropes_;
    Story ropesAreUp_;
    Done climb_ = Done::already();
};

} // namespace game::tropical
