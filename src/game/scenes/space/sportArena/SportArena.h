#pragma once
#include "game/scene/Companion.h"
#include "game/scenes/space/SpaceScene.h"

namespace game::space {

// The stadium, whose fans the blue trickster has put to sleep. Arnold asks for eight sports at the big board, and
// Linford for a team of four. Then the player can catch the trickster, and the fans wake up.
class SportArena : public SpaceScene {
public:
    void loaded() override;

private:
    Story meetTrickster();
    void showWay();
    void wakeFans();

    // --- Arnold's board
    void setUpBoard();
    void finishSports();
    void askArnold();
    Story teachSports();
    Story sitAtBoard();
    Story askSports();
    Story leaveBoard();

    // --- Linford's team
    void placeTeam();
    Story callForTeam();
    void callForNext();
    Story gatherTeam();
    Story joinTeam(Character newcomer, Point place);
    Story turnAway(Character newcomer);
    void follow(const std::string& contestant);
    Story goHome(Character contestant, Point home);
    void finishTeam();

    std::vector<Thing> buttons_;
    int sport_ = 0;         // How many have been named.
    bool teaching_ = false; // The buttons are answers.
    Companion companion_{{this, &SportArena::goHome}};
};

} // namespace game::space
