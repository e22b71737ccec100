#pragma once
// The base of the film island's scenes. Whoever finishes a set wins the charm of its act, which "scene.xml" names:
//
//     void WildLife::loaded() {
//         FilmScene::loaded();
//         setUpArcade("L4S2_quizgame_Ainteraction"); // The lesson appears with the charm.
//         task("animals_begun", WILDLIFE_FINISHED, &WildLife::bringAllHome);
//     }
//
//     Story WildLife::bringAllHome() {
//         …
//         store(WILDLIFE_FINISHED);
//         winCharm();                                // Stores "got_charm_2" in the same turn.
//         await(silence(*this));                     // The keeper has just seen it.
//         await(showBracelet());
//     }
//
// Without being asked, the base
//  - brings the hit-layer clip "front" before the people,
//  - lets the dog follow the player once he has given the bone away,
//  - shows the right card when the player gets a part of the robot dinosaur ("gotItem_trex_tail"), finds a weather
//    button ("sunny_button_found") or brings an animal home ("lion_delivered"), once for each,
//  - gives the present that a line announces: "hat_and_apron", "jacket", "got_goggles",
//  - lets Tilda say at the first visit what is to do,
//  - lets her call whoever has won the charm, give him the silver star, and say where he is needed next,
//  - lets whoever knows it best tell a player who comes back what is next (`hosts` in FilmScene.cpp).
//
// Two people stand in most sets and have no code. Tilda gives the silver star, Poppy the gold one:
//
//     <npc id="tilda" voice="girl-2">
//       <statement>…</statement>                             <!-- whom to talk to, and what to do -->
//       <statement event="wildlife_finished" …>…</statement> <!-- raises get_silver_star_2 -->
//       <statement event="got_silver_star_2">…</statement>   <!-- the next set -->
//     </npc>
//     <npc id="poppy" voice="woman">
//       <statement>My game needs a charm! …</statement>
//       <statement event="got_charm_2">Tap my game! …</statement>
//       <statement event="passed_L4S2_quizgame_A" …>…</statement> <!-- raises get_gold_star_2 -->
//       <statement event="got_gold_star_2">…</statement>
//     </npc>
//
// A bus stop is one line, since the door itself waits for "bus_1" in "doors.xml":
//
//     clip("busStop").stop(stored("bus_1") ? 1 : 0);
//
// Who is met in several scenes keeps the voice: Cleo ("director", "char8") woman-3, Zarava woman-4, Pat ("pa") woman-2,
// Tilda girl-2, Poppy woman, Vidodovo man-3, Gus man-4, Fizz ("sfxman", "sfxMan") man, Ann ("assistant") girl-4, Harry
// boy-3, Harriet girl-3.

#include "game/scene/template/MoxRoredorScene.h"
#include "game/scenes/film/FilmEvents.h"

namespace game::film {

class FilmScene : public MoxRoredorScene, protected FilmNames {
public:
    void load() override;
    void loaded() override; // An override calls this first.

protected:
    FilmScene() = default;
    Story getStar(bool gold, int number) override;

    Ref<FilmEvents> film; // What the island's scenes remember, from `loaded` on.

    // --- The bracelet
    // Wins the charm of the scene's act. What else was won is stored in the same turn, before anybody says so.
    void winCharm();
    // Likewise, and shows the charm on the bracelet when nobody speaks any more. Completes when that card has gone, or
    // at once if it was shown earlier.
    Story showBracelet();
    // Hides the clip "<lesson>interaction" until the charm is won.
    void setUpArcade(const std::string& clipId);
    Thing arcade;

    // --- The dog
    // Calls the dog, who follows the player from now on. Completes when he is there.
    Story createDogFollower();
    Character dog; // Is missing until then.

    // --- Speaking unasked
    // Completes when nobody speaks, and the player is not on his way to somebody who would.
    Story quiet();
    // Lets somebody say a line in view of the camera, wherever the player is, once the others have finished. By default
    // it is his current one. Does nothing if he is not there.
    Story callOut(Character speaker, std::string line = "");
    // Lets somebody say his current line once the others have finished, unless the player has asked him meanwhile.
    Story sayInTurn(Character speaker);

    // --- Stunts
    // Puts a figure that looks like the player into the art of a thing, with which it moves. There is one at a time.
    Story castDouble(Thing holder, std::string path);
    Character stuntDouble;

    // Called when the player uses a thing from the boxes, which belongs in a star's trailer. Elsewhere nobody wants it.
    virtual Story useDelivery(std::string item);
    virtual Story useBone(); // Likewise, for the dog in the Wild West.

private:
    static constexpr char CAST_URL[] = "scenes/film/shared/npcs.xml";

    void loadPlace() { MoxRoredorScene::load(); }
    std::string charm() const; // The event of the act's charm.
    Story welcome();
    Story receive(std::string present);
    Story callWinner();
    void revealArcade();
    // Puts what was found on its card, and shows that once. A part of the robot dinosaur stores its own name too.
    Story showProgress(std::string event, std::string part, std::string card);
    bool foundAllFor(const std::string& card) const;
    void bark();
};

} // namespace game::film
