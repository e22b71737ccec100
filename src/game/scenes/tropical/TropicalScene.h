#pragma once
// The base of the tropical island's scenes:
//
//     class Animals : public TropicalScene {
//     public:
//         Animals() : TropicalScene(Sky::Stormy) {}
//         void loaded() override;
//         …
//     };
//
//     void Animals::loaded() {
//         TropicalScene::loaded();
//         setupFoodCard("item225", SUNFLOWER_SEEDS_CARD);
//         task(FOUND_ALL_ANIMALS, FOUND_FARMER, &Animals::goToFarmer);
//     }
//
//     Story Animals::findKey() {
//         …
//         await(showKey()); // Its blue piece lights up.
//     }
//
// Without being asked, the base
//  - lets it rain outdoors until Bob-a-Job has been stopped, and hides the layers "rainCloud" and "glow" afterwards,
//  - brings the hit-layer clip "front" before the people: call toFront() after `loaded` for what stands before that,
//  - wakes the parrot in a hit-layer clip "pippin", whose lines are those of character("pippin"),
//  - shows the rainbow key's card at the event "get_key",
//  - answers the player who gives something from the chest where nobody wants it,
//  - keeps the event DISGUSED stored while the player is dressed as Disguiso.

#include "game/scene/template/MoxRoredorScene.h"
#include "game/scenes/tropical/TropicalEvents.h"

namespace game::tropical {

enum class Sky : bool { Indoors, Stormy };

class TropicalScene : public MoxRoredorScene, protected TropicalNames {
public:
    explicit TropicalScene(Sky sky = Sky::Indoors) : sky_(sky) {}
    void loaded() override; // An override calls this first.

protected:
    // Makes a hit-layer clip give the food card when the player reaches it. The clip is removed if the card is gained.
    void setupFoodCard(std::string_view clipName, const std::string& card);
    // Stores and shows the card, and then its piece of the jigsaw. Completes when that has closed.
    Story giveFoodCard(std::string card);

    // Shows the rainbow key's card, on which the colours of finished tasks light up. Completes when the card has flown.
    Done showKey();

    void removePippin();

private:
    Story storm();
    void checkDisguise();
    Story offerFoodCard(Thing picture, std::string card);

    Sky sky_;
};

} // namespace game::tropical
