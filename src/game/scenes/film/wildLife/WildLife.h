#pragma once
#include "game/scenes/film/FilmScene.h"

namespace game::film {

// The wildlife set. Its four stars have left their wagons because they are hungry. Whoever feeds one is followed by it,
// and can bring it home.
class WildLife : public FilmScene {
public:
    void load() override;
    void loaded() override;

private:
    struct Star {
        std::string name, food, question;
        bool facesRight;
    };
    static const Star stars[4]; // In the order in which they eat.

    void loadPlace() { FilmScene::load(); }
    void showStar(const Star& star);

    void begForFood(Entity& animal, const Star& star);
    void remark(const std::string& line);

    Story begin();
    Story bringAllHome();
    Story fetchFood(Star star);
    Story feed(Star star);
    void follow(const Star& star, const Place& from);
    void callFollower();
    Story enterWagon(Star star, Thing follower);
    Story finish();

    Character keeper_, mo_, expert_;
    Thing follower_; // The star who was fed last.
};

} // namespace game::film
