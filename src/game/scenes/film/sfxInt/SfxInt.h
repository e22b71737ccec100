#pragma once
#include "game/scenes/film/FilmScene.h"

namespace game::film {

struct Weather;

// The hall of the special effects. The weather machine has lost its four buttons, and gives a shock to whoever pulls
// its levers. When the player has found them, Fizz asks for one kind of weather after another.
class SfxInt : public FilmScene {
public:
    void loaded() override;

private:
    void setUpMachine();
    void showButton(const Thing& button);
    Story beginSearch();

    void allowLevers(bool allow = true);
    Story pull(Thing lever);
    Story giveShocks();

    Story makeWeather();
    Story pullLeverFor(Weather weather);
    Story askAgain(std::string weather);
    Story show(Weather weather);

    Story finishSet();
    void openDoor();

    std::vector<Thing> levers_;
    Story shocks_;
};

} // namespace game::film
