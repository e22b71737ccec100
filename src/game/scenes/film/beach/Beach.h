#pragma once
#include "game/scenes/film/FilmScene.h"

namespace game::film {

// The last set. Bob has lost four things, and Stella is looking for somebody who can do all stunts: that is the player.
// He rides, swims, sails and surfs past Lobzilla, who spits water, and fishes his battery out. The last charm is in it.
class Beach : public FilmScene {
public:
    void loaded() override;

private:
    static constexpr char FOUND_SUITABLE_STUNT[] = "found_suitable_stunt";
    static constexpr char STUNT_LIST[] = "stunt_actor_list", CLEO[] = "char8", STELLA[] = "char7",
                          CRAB[] = "L4S8_photoshoot_BGinteraction";

    Story getStar(bool gold, int number) override;
    Story wander(Thing crab);

    // --- Bob's things
    void beginPropSearch();
    void letPropsBeFound();
    void reachSnorkel();
    Story tickOff(std::string prop);
    Story digOutSnorkel();
    Story returnProps();

    // --- Stella asks who can do which stunt.
    Story beginQuestions();
    Story askNext();
    void ask();
    Story lookThroughViewfinder();
    int question_ = 1;
    bool asked_ = true; // Whoever looks before she has asked at all may answer, too.

    // --- The stunts (BeachStunts.cpp), numbered from 0
    void setUpStunts();
    Story doStunts();
    Story meetLobzilla();
    void layOutProps(int stunt);
    Story chooseProp(int stunt, std::string comment = "");
    Story askForProp(std::string comment, std::string question);
    Story doStunt(int stunt);
    Story setOff(int stunt);
    void letOthersBeTapped(bool tappable);
    Story comeBack(int stunt, bool won);
    Story mount(int stunt);
    void dismount();
    Story steer(Thing ride, double left);
    double pointedAhead(const Thing& ride, double left) const;

    Thing ride_;
    Story steering_;

    // --- The last stunt and the end (BeachFinale.cpp)
    Story fishForBattery();
    Story stopLobzilla(Ref<Clip> art);
    Story surfHome();
    Story openBattery();
};

} // namespace game::film
