#pragma once
// The base of the floors of Zendell's museum:
//
//     void ZeroFloor2::loaded() {
//         ExhibitionFloor::loaded();
//         setupExhibition({DEE, ROB});
//     }
//
// Where the player stands before a case, the detector shows who is in it, and its light leads to that friend. A tap on
// a case takes him there, and shows it from near. Once the friend is saved the case is empty, and the tap opens a quiz.

#include "game/scenes/future/FutureScene.h"

namespace game::future {

class ExhibitionFloor : public FutureScene {
public:
    void loaded() override;

protected:
    ExhibitionFloor() = default;
    void setupExhibition(const std::vector<std::string>& people); // The player's own case comes last.
    Story sendToSerena(); // Once all friends are safe, Ida at the elevator tells where the story goes on.

private:
    void remindOfCases(const std::vector<std::string>& people);
    void setUpCase(const std::string& id);
    void setUpLight(const std::string& id);
    void showCase(const std::string& id);
    void travel(const std::string& id);
    Story travelTo(std::string id);

    Story journey_;
};

} // namespace game::future
