#pragma once
// The base of the start screen's panels. A panel loads its art, lets its pieces spring up from below the screen and
// dispatches `ready`. It reports one answer through a signal named `clicked`, drops its pieces and removes itself.

#include "game/creators/ui/ButtonCreator.h"
#include "game/scene/ScriptedGroup.h"

namespace game::start {

class SlidingPanel : public ScriptedGroup {
public:
    void init(Container* parent = nullptr) override; // Also starts loading.
    void load() override;
    void destroy() override;

    // Locks the buttons, slides the pieces out in the order in which they came, and removes the panel.
    Story close();

protected:
    // `files` are the art files in the panel's folder, which is named after its id.
    SlidingPanel(Container* container, const std::string& id, std::vector<std::string> files = {});

    // One of the round, bobbing buttons.
    struct RoundButton {
        std::string id; // Also the key of its label among the start screen's texts.
        bool green = false;
        double scale = 1;
        double x = 0;
        double phase = 0;      // Of its bobbing, in radians.
        std::string icon = {}; // One of the panel's files.
        double iconScale = 1;
        double labelY = 0; // Of the label's centre.
    };
    // The button waits below the screen for `slideIn`.
    Thing addRoundButton(const RoundButton& button, Callback<Entity&> onClick);
    // Makes a button of a clip of the panel's art.
    Thing addButton(Clip* art, std::string_view id, Callback<Entity&> onClick,
                    const ButtonSpec& spec = {.bitmap = true, .bitmapScale = 2});
    void addTitle(std::string_view key, std::string_view fallback);
    // Returns a new copy of one of the panel's files, or an empty clip if it is missing.
    Ref<Clip> art(std::string_view file, Url from = Url::Relative) const;

    // Lets a piece float up and down.
    void hover(const Thing& piece, double phase);
    // Moves a piece from below the screen to `y`, shortly after the piece before it.
    void slideIn(const Thing& piece, double y);
    void keepInPlace(const Entity& piece); // The piece will not slide out.

    void lockButtons(bool lock = true);
    bool isClosing() const { return isClosing_; }
    // Plays the click and closes the panel. Returns false if it is closing already, so that only one answer counts.
    bool acceptAnswer();

    double slideInTime = 1, slideOutTime = 0.7; // In seconds.

private:
    struct Piece {
        Thing thing;
        double hiddenY; // Where it came from, and where it goes when the panel closes.
    };
    std::vector<std::string> files_;
    std::vector<Piece> pieces_;
    std::vector<Thing> buttons_;
    bool isClosing_ = false;
};

} // namespace game::start
