#pragma once
#include "game/scenes/family/FamilyScene.h"

namespace game::family {

// A spoken sentence about a toy.
struct ToyCharacter {
    std::string audioUrl; // Below the speech folder of the player's language.
    bool right = false;   // Whether the sentence is true.
};

// The factory's hall. Four toys drop into the sorting machine, and the player judges a sentence about each. Amber hides
// in the machine.
class ToyFactoryEntrance : public FamilyScene {
public:
    ToyFactoryEntrance() : FamilyScene(FOUND_AMBER) {}
    void loaded() override;

private:
    void readSentences();
    void setUpMachine();
    void lightArrows();
    void enableButtons(bool enable);

    Story playGame();
    Story judgeToy(int index);
    Done sayAboutToy(const ToyCharacter& sentence);
    Story revealAmber();
    Story revealAmberLate();

    void paintHands(Color color);
    Story changeHands();

    std::map<std::string, std::vector<ToyCharacter>, std::less<>> sentences_; // By the label of the toy's frame.
    Thing toy_, trueArrow_, falseArrow_, again_;
    int mistakes_ = 0;
};

} // namespace game::family
