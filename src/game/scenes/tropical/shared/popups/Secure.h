#pragma once
#include "game/ui/popup/Popup.h"

namespace game::tropical {

struct Clue { // What somebody says about the password: the text, and its recording below the speech folder.
    std::string text, recording;
};

// A lock that opens to one of six words. There are three of them in the hideout:
//
//     const auto lock = open<Secure>(0, Clue{"It has two wheels.", "tropical/weatherInt/lucy_password.mp3"});
//     await(lock->removed);
//     if (lock->wasCorrect) store("block0_lifted");
class Secure : public Popup {
public:
    explicit Secure(int gameNumber = 0, Clue clue = {});

    int gameNumber; // 0 to 2: toys, farm animals, food.
    bool wasCorrect = false, wasAnswered = false;

private:
    void build() override;
    void artIsMissing() override { wasCorrect = true; }
    Story pick(int word);
    void sayClue() { speak(clue_.recording); }

    Clue clue_;
};

} // namespace game::tropical
