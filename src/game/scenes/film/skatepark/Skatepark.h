#pragma once
#include "game/scenes/film/FilmScene.h"

namespace game::film {

class SkateQuiz;

// The skatepark: a cat with a half-pipe between her ears. Whoever answers questions during the ride can break Zarava's
// record.
class Skatepark : public FilmScene {
public:
    void loaded() override;

private:
    Story ride();
    Story jump();
    Story seatDouble();
    Story win();
    double zoom(double scale); // Never shows more than the park. Returns the scale so far.

    Story countAlong(Ref<SkateQuiz> quiz);
    void showScore(const std::string& text);
    void showRecord();
    void giveBoardAway();
    Story getBoard();

    Character zarava_, sam_;
    Thing skateboard_;
};

} // namespace game::film
