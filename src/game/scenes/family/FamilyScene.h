#pragma once
// The base of the family island's scenes. In each area one child hides, whose face the finder panel shows:
//
//     MyHouse::MyHouse() : FamilyScene(FOUND_ZAK) {}
//
//     void MyHouse::loaded() {
//         FamilyScene::loaded();
//         setupAnimalCard("item128", VICTOR_THE_VULTURE);
//         on("scare_zak", &MyHouse::scareZak);
//     }
//
//     Story MyHouse::scareZak() {
//         await(clip("mouse").play());
//         await(lookForKid("zak", {.runTo = thing("door1"), .line = "eek"}));
//     }
//
// The event "getanimalcard_<card>" gives an animal card in every scene.

#include "game/scene/template/MoxRoredorScene.h"
#include "game/scenes/family/FamilyEvents.h"

namespace game::family {

// How a child comes out of hiding.
struct Reveal {
    std::optional<Place> runTo = {};    // By default the child stays where it has landed.
    std::string line = "well done";     // What it says.
    std::optional<Place> jumpFrom = {}; // If given, the child is visible during its jump.
    bool unlockControls = true;         // When the child runs off. Otherwise the camera follows it to the end.
    bool stays = false;                 // Otherwise the child is removed when it has arrived.
};

class FamilyScene : public MoxRoredorScene, protected FamilyNames {
public:
    void load() override;
    void loaded() override; // An override calls this first.

protected:
    // `findEvent` is the "found_" event of the child who hides in this scene's area.
    // A wide screen comes closer to a small room, until it loses the ceiling. Up to `sideArt` of what is drawn on
    // either side of the room is shown first.
    explicit FamilyScene(std::string findEvent = "", double sideArt = 0)
        : findEvent_(std::move(findEvent)), sideArt_(sideArt) {}
    void addCamera() override;

    // The child jumps out, says its line, tells where to look next and runs off. Its "found_" event is stored when it
    // starts to run. Completes when it has arrived.
    Story lookForKid(std::string kidId, Reveal reveal = {});
    // Says the first of the child's lines "find_rob", "find_rita" and so on whose child is still hidden.
    Done sendOn(const Character& kid) const;
    // Says a line that asks the player to come and talk. A tap on the speaker may cut it short.
    Story invite(Character speaker, std::string line);

    // Makes a hit-layer clip give the card when the player reaches it. The clip is removed if the card is gained.
    void setupAnimalCard(std::string_view clipName, const std::string& cardId);
    // Stores the card. When all is said, shows it and then the album. Completes when the album has closed.
    Story giveAnimalCard(std::string event);

    void addFindPersonUI();  // Slides the finder panel in, unless the child has been found.
    void hideFindPersonUI(); // Slides it out.
    void removeBalloon();    // Takes the balloon off the player, in later scenes too.

    // The button "Give to Rita" of the sticker book's card. Only at home she takes it.
    virtual Story giveStickerBook();
    Story openStationeryList(); // The button "Look" of the stationery list's card.

private:
    void welcomeBack(); // Takes a player who comes back up to whoever waits for him, or lets him hear what is next.
    void finderLoaded(const Ref<Clip>& art);
    Story offerAnimalCard(Thing picture, std::string cardId);
    Story showAnimalCard(std::string cardId); // Then the album opens.
    void dyeHair();
    void paintSkin();
    bool holdsBalloon() const;

    std::string findEvent_;
    double sideArt_;
    Thing finder_;
    int lookTime_ = 1; // The frames between two looks for a child who is not placed yet. It grows with each look.
};

} // namespace game::family
