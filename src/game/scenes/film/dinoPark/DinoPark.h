#pragma once
#include "game/scenes/film/FilmScene.h"

namespace game::film {

class Pterodactyl;

// The jungle of the robot dinosaur. The player brings its four parts, and then runs from a bird of cloth and wood, from
// hideout to hideout.
class DinoPark : public FilmScene {
public:
    void loaded() override;

private:
    // --- The robot
    Story beginSearch();
    std::vector<std::string> heldParts() const;
    void greet();
    Story receiveParts();
    void showRobot();
    void openGate();

    // --- The movie
    Story shootMovie();
    Story callBird();
    Story watchWilderness();
    void letCrewTalk(bool talk);
    void watchHideouts();
    bool isHunted() const;
    void hide(int hideout);
    void leaveHideout();
    void beginHunt();
    Story hunt();
    void letGo();
    void sendTo(int hideout);
    Story repeatCalls();
    Story carryBack();

    Character director_, megaphone_;
    Thing bird_;
    int hideout_ = 0; // Where she sends the player.
    Ref<Pterodactyl> hunter_;
    Story hunt_;
};

} // namespace game::film
