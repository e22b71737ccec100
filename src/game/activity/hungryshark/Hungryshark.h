#pragma once
#include "game/activity/Activity.h"
#include "game/activity/hungryshark/PlankWord.h"

namespace game {

// Hungry Shark: the player guesses the letters of a word, and each wrong one is a step along the plank.
class Hungryshark : public Activity {
public:
    static constexpr char kind[] = "hungryshark";
    explicit Hungryshark(Container* container = nullptr, const std::string& lessonPrefix = "",
                         const std::string& lessonSuffix = "");

    static constexpr std::string_view ALPHABET = "abcdefghijklmnopqrstuvwxyz"; // Its buttons are "letter0" and so on.
    const PlankWord& plankWord() const { return word_; }
    bool awaitsLetter() const { return !guessed_.isOver() && !isOver(); }

private:
    static constexpr double plankLength = 168, plankY = 207, pirateStartX = 50, avatarStartX = 125;
    static constexpr int COLS = 4, ROWS = 7;

    void parse(const Xml& set) override;
    void setupActivity() override;
    Story startActivity() override;
    void setUpNpcs();
    void setUpSea();
    void setUpLetters();
    void positionLetters();
    void clickLetter(Entity&, size_t index);
    void fillOutLetters();
    Story walk(double distance, double seconds, Facing facing);
    Story fall();

    double lives_ = 6;
    PlankWord word_;
    Done guessed_ = Done::already(); // Pending while taps on letters count.
    bool guessWasRight_ = false;
    Character pirate_, avatar_;
    Done charactersLoaded_;
    Thing correct_, wrong_, splash_;
    std::vector<Ref<Clip>> guesses_; // On each letter of the alphabet: whether it was right.
    std::vector<Ref<Clip>> answerLetters_;
};

} // namespace game
