#pragma once
#include "game/scenes/film/FilmScene.h"

namespace game::film {

// The Wild West, which is only a front. Harry wants photos of five actors, Harriet wants to know how they feel, and
// below a house lies a hungry dog. The way to the beach is open for whoever has helped both and comes with the dog.
class WildWest : public FilmScene {
public:
    void loaded() override;

private:
    // --- Harry
    void lookAtPhotos();
    Story takePhotos();

    // --- Harriet
    Story beginTalking();
    Story offerComputer();
    Story writeNews();
    Story finishSet();

    // --- The dog
    Story guardGate();
    void greetDog();
    Story useBone() override;

    Thing computer_;
};

} // namespace game::film
