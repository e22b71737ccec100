#pragma once
#include "game/activity/Activity.h"
#include "game/activity/spelldrop/SpongeWord.h"
#include "platform/display/DisplayObject.h"

namespace game {

// Spell Drop: letters fall down the middle of the board, and the player slides a row of sponges so that each lands on
// its place in the word.
class Spelldrop : public Activity {
public:
    static constexpr char kind[] = "spelldrop";
    explicit Spelldrop(Container* container = nullptr, const std::string& lessonPrefix = "",
                       const std::string& lessonSuffix = "");

    const SpongeWord& spongeWord() const { return word_; }
    // The letter that is on its way down, or 0 if none is.
    char currentLetter() const { return letter_; }
    // Returns the index of the sponge on which a letter would land now.
    size_t selectedIndex() const;

private:
    static constexpr double boardWidth = 640, spongeWidth = 50, rowSpeed = 200, fallSpeed = 80;

    void parse(const Xml& set) override;
    void setupActivity() override;
    Story startActivity() override;
    void setUpBubbles();
    void createSponges();
    double startX() const;
    Thing createDropLetter();
    void fillSponge(size_t index);
    void showScore();
    void grab();
    Story dragRow();
    void letGo() { drag_.cancel(); }
    void keyChanged(const InputEvent& event);

    int lives_ = 0;
    int arbitraryScore_ = 0; // The points on screen, which have no part in passing.
    SpongeWord word_;
    char letter_ = 0;
    Thing row_, drop_;
    std::vector<Ref<Clip>> sponges_; // Null for a space.
    Story drag_;
};

} // namespace game
