#pragma once
// The base of the space island's scenes. Each topic has a trickster, whose story is the same everywhere: it mocks the
// player, hunts him until its trick is undone ("foiled"), is caught with five taps, and then the professor calls:
//
//     void Animals::loaded() {
//         SpaceScene::loaded();
//         setUpTrickster(ORANGE_TRICKSTER, {.left = 1200, .right = 5700});
//         reportOn(ANIMALS, "good_work");
//         foilTricksterWith("toy");                          // Whoever gets the toy can catch the trickster.
//         if (firstVisit) tricksterMockPlayer("intro");
//         if (stored(FIXED_SIGN)) randomTricksterAttacks();
//     }
//
//     Story Animals::mendSign() {
//         …
//         store(FIXED_SIGN);
//         randomTricksterAttacks();
//     }
//
// Where something else foils it, the scene (or a line) stores that event, and the scene shows the detector:
//
//     Story Nature::colorizeWorld() {
//         await(event(foiled(YELLOW_TRICKSTER)));
//         …
//         showTricksterHud();
//     }
//
// Without being asked, the base
//  - lets the player wear the space glasses here, and his own things again everywhere else,
//  - leaves a caught trickster out, and lets one that is foiled be caught from the start,
//  - stores "caught_<trickster>" and shows the trickster list after the catch,
//  - lets the professor call again until "gave_report_on_<topic>" is stored, and then shows that page of the log,
//  - lets the robot at the gate ("gate1" to "gate8") roll aside when that opens, and say after its star what
//    is behind it,
//  - brings the hit-layer clip "front" before the people.

#include "game/scene/template/MoxRoredorScene.h"
#include "game/scenes/space/SpaceEvents.h"

namespace game::space {

struct TricksterOptions {
    double left = notGiven, right = notGiven; // How far it runs. By default to the scene's bounds.
    bool hides = false;                       // It cannot be seen until it is foiled.
};

class SpaceScene : public MoxRoredorScene, protected SpaceNames {
public:
    void load() override;
    void loaded() override; // An override calls this first.

protected:
    SpaceScene() = default;

    bool firstVisit = false; // To this act, from `loaded` on.

    // What the "Use" button of a card does here, such as "voodle". Where nobody wants it, the player says so.
    virtual Story useCard(std::string card);

    // --- The trickster
    Character trickster; // Is missing once it has been caught.
    // Prepares the character with that id, which stands still until it is told to attack.
    void setUpTrickster(const std::string& id, const TricksterOptions& options = {});
    // The camera shows it laughing at the player. Completes when the player has the controls back.
    Story tricksterMockPlayer(std::string line = "hehehe");
    // On the first visit the character with that id laughs at the player and runs through the door. Later it is gone.
    Story tricksterRunsInside(std::string id, std::string door, std::string event, std::string line = "hehehe");
    // It runs off, waits, and runs at the player, again and again. One that is foiled only runs to and fro.
    void randomTricksterAttacks();
    void standFirm(const Character& person); // It knocks him over no more.
    // Holds the attacks while the player has something to do, or goes on with them.
    void setAttacking(bool on = false);
    // Getting this item stores "foiled_<trickster>". The player celebrates, and can then catch it.
    void foilTricksterWith(const std::string& item);
    // Lets somebody give the player that item, as `thankWith` does.
    Done reward(const Character& giver, std::string thanks, Done first = Done::already());
    Done captureEnds() const { return capture_; } // The trickster counts as caught from its beginning.
    // Slides the detector in, whose wave gets faster near the trickster, and lets the player catch a trickster that
    // setUpTrickster has prepared; or slides it out.
    void showTricksterHud(bool show = true);

    // --- The professor, a hologram that only the space glasses show
    Character professor;
    void setupProfessor(const std::string& id = "professor");
    // After the catch the professor calls with that line. What follows from it must store "gave_report_on_<topic>".
    void reportOn(const std::string& topic, std::string line = "q1");
    // Where the gate stands outside: whoever comes back is told by that character what is next, and after the report by
    // the professor that the gate has a star for him.
    void remindIndoors(const std::string& guide, const std::string& star);
    // He appears before the player, says the line and what follows from it, and fades out. Completes when the player
    // has the controls back.
    Story professorIncomingMessage(std::string line);
    Story fadeProfessor(bool on = true);        // Where he stands.
    void playGlasses(const std::string& label); // The lights of the player's glasses: "turnOn", "turnOff" or "off".

    // --- Tasks
    // Completes at the end of a comment on an answer, whose line announces "next" or "repeat". The winner is 0 if the
    // next question follows; else the same is asked again, also if the line has been cut off.
    Race judge(const Done& comment);

private:
    static constexpr char SPACE_GLASSES[] = "spaceglasses";
    static constexpr char DETECTOR_URL[] = "ui/hud/tricksterDetector.swf";
    static constexpr char BUBBLE_URL[] = "scenes/space/shared/bubble.swf";
    static constexpr char HOLOGRAM_URL[] = "scenes/space/shared/hologram.swf";

    void loadPlace() { MoxRoredorScene::load(); }

    Story openGate(Character robot);
    Story getStar(bool gold, int number) override;

    void placeProfessor();
    Story callForReport();
    Story showReport(std::string event, std::string removedEvent);

    void tricksterHit();
    Story foilTrickster();
    void makeCatchable();
    Story teasePlayer();
    void tagTrickster();
    Story captureTrickster();
    Story standBesideTrickster();
    Story wrapTrickster();
    Thing addBubble();

    std::string tricksterId_, foiledWith_, reportId_, reportLine_;
    Thing detector_;
    Thing light_;             // Behind the professor.
    std::vector<Thing> tags_; // The bubbles of the taps.
    Story capture_, call_, teasing_, thanks_;
};

} // namespace game::space
