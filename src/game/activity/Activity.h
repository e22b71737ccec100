#pragma once
// The base of the learning games. It loads the lesson and its pictures, shows the intro, runs the clock, keeps the
// score, shows the verdict and records a pass. A game adds its board and its round:
//
//     const auto game = open<Matchcard>(nullptr, "L1S4_", "_BG"); // plays the lesson "L1S4_matchcard_BG"
//     await(game->removed);
//     if (game->passed()) celebrate();
//
// An activity whose lesson is missing or empty removes itself without a pass. Scenes go on as if it had been won.

#include "game/activity/lessons.h"
#include "game/ui/popup/Popup.h"

namespace platform {
class TextField;
}

namespace game {

class CharacterGroup;
class TimedEvent;

struct ActivityScore {
    int raw = 0; // The points.
    int max = 0; // The number of words or questions.
};

class Activity : public Popup {
public:
    // The user field that names the lesson that is won, while its end screen is open. Only closing it records the pass.
    static constexpr char WON_LESSON[] = "won_lesson";

    ~Activity() override;

    const std::string activityId; // The kind of game, such as "matchcard".
    std::string lesson;           // Names the lesson file and the event "passed_…". A card chooses its own in `init`.
    int passingScore = 4;
    bool complete = false; // True once the end screen is shown.

    const ActivityScore& score() const { return score_; }
    bool passed() const { return isShown_ && score_.raw >= passingScore; }
    bool wasShown() const { return isShown_; } // False for good if its files are missing.
    // True once the score is final: the round has ended or the activity is closing.
    bool isOver() const { return isOver_; }
    // The word whose turn it is; empty before the first one.
    const std::optional<PictionaryData>& currentPicData() const { return currentPicData_; }

    void init(Container* parent = nullptr) override;
    void load() override;
    using Popup::remove;
    void remove() override; // Records a pass, even in the middle of a round.
    void destroy() override;

protected:
    Activity(std::string kind, Container* container, const std::string& lessonPrefix, const std::string& lessonSuffix);

    // --- What a game provides, in the order of the calls
    // Reads the lesson. An override reads its own attributes, adds its own art to `files`, and calls this.
    virtual void parse(const Xml& set);
    // Builds the board. The art and the pictures have loaded.
    virtual void setupActivity() = 0;
    // Plays the round once the intro has closed. The story is cancelled when the round ends or the activity closes.
    virtual Story startActivity() = 0;
    // Called when the clock reaches 0.
    virtual void timeUp() { endActivity(); }
    // Called once, when the score has become final. An override plays a finale, and then calls showEndScreen.
    virtual void finale() { showEndScreen(); }

    // --- The round
    // Counts the time limit down in whole seconds, from the start. Without a limit it only notes the start time.
    void startClock();
    void stopClock();
    // Draws a word, counts a point for it and shows its picture. If none is left, it ends the round and returns false.
    bool nextWord();
    void addPoints(int points); // Does nothing once the round is over.
    void endActivity();         // Makes the score final. Further calls do nothing.
    void showEndScreen();

    // --- The board
    // Scales `content` so that a board of that size fits the viewport. Art beyond the board fills the margins.
    void fitBoard(Point size);
    // Returns a new copy of the child "content" of one of the game's `files`, or an empty clip if it is missing.
    Ref<Clip> newArt(std::string_view file) const;
    // Returns a descendant of some art. A missing one is reported, and one that is not on screen stands in for it.
    Ref<Clip> clipIn(const Container& art, std::string_view path) const;
    Ref<TextField> fieldIn(const Container& art, std::string_view path) const;
    Ref<Container> layer(std::string_view path) const; // The same for a container of the board.
    // Puts a new copy of the item's picture into the holder, in place of the previous one. An item without a picture
    // changes nothing.
    void showPicture(const PictionaryData& item, Container& holder) const;
    Done sayWord(const PictionaryData& item); // Pronounces the word of that picture.
    void effect(std::string_view name);       // Plays "effects/activity_<name>.mp3".
    // Creates a copy of the player's avatar that faces right, with its feet at that position.
    Character createAvatar(CharacterGroup& characters, Point position, double scale = notGiven);

    std::vector<PictionaryData> assetData;    // The lesson's items. `nextWord` removes those that it has drawn.
    std::string timerProperty = "roundTimer"; // The attribute of the lesson that holds the time limit.
    double timeLimit = notGiven;              // In seconds.
    Ref<Container> imageContainer;            // Where `nextWord` shows the picture, if anywhere.
    double imageScale = 0.5;
    Ref<TextField> clockText; // Shows the seconds left. Its parent is hidden if there is no time limit.
    int clockDigits = 2;      // Shorter numbers get leading zeros.

private:
    void lessonLoaded(const Content& file);
    void build() final;
    void closing() final;
    void substituteMissingPictures();
    Ref<Container> newPicture(const std::string& asset) const;
    void showStartScreen();
    void introClosed();
    int wholeSeconds() const;
    void showTime(int seconds);
    void tick();
    void stopRound();

    ActivityScore score_;
    std::optional<PictionaryData> currentPicData_;
    Story round_;
    Ref<TimedEvent> timer_;
    int secondsLeft_ = 0;
    std::optional<int64_t> startTime_; // In milliseconds of the program's clock.
    double secondsPlayed_ = 0;
    bool fromCard_ = false, isShown_ = false, isOver_ = false, isRecorded_ = false;
};

} // namespace game
