#pragma once
// The base of the islands' learning popups. Its art's "content", whose origin is its top left corner, is fitted to the
// screen. Speakers are invisible characters over the art, which say their lines from the scene's "dialog.xml":
//
//     HouseQuiz::HouseQuiz() : RoredorPopup("scenes/family/shared/popups/houseQuiz/houseQuiz") {
//         addSpeaker({"rita", {250, 250}});
//     }
//     void HouseQuiz::build() { button("btn_true", &HouseQuiz::answer, true); }
//     Story HouseQuiz::wrongAnswer() {
//         await(mainSpeaker().say(WRONG));
//         await(ask("question"));
//     }

#include "game/scene/Character.h"
#include "game/ui/popup/Popup.h"

namespace game {

struct SpeakerData {
    std::string id;             // The character whose lines it says. `character(id)` finds the speaker.
    Point position = {100, 50}; // From the content's top left corner, in unscaled units of the viewport.
};

class RoredorPopup : public Popup {
public:
    explicit RoredorPopup(std::string art = "");

    bool complete = false; // Set when the player has finished the task, for the opener to read after `removed`.

    void addSpeaker(SpeakerData speaker) { speakers_.push_back(std::move(speaker)); } // Only before the art has loaded.
    Done close() { return Popup::close(); } // A learning popup is always removed, after a moment.

    void destroy() override;

protected:
    std::string CORRECT = "well done", WRONG = "try again"; // The ids of the main speaker's comments.
    bool fitScreen = true;                                  // Otherwise the content is only centred.
    // The size to fit and centre, instead of the content's own. That also counts what a mask hides.
    std::optional<Point> resolution;
    bool addCloseButton = true;

    Ref<Container> dialogContainer; // The layer of the speakers and their balloons, above the art.
    const Character& mainSpeaker() const { return mainSpeaker_; } // The first speaker; missing if there is none.

    // Says a question, by default the speaker's current line. Its sentence stands until the speaker's next line.
    Done ask(const Character& speaker, std::string_view line = "") const;
    Done ask(std::string_view line) const { return ask(mainSpeaker(), line); }

    void preparePopup() override;
    void artIsMissing() override { complete = true; }

private:
    void createDialogEntities();

    std::vector<SpeakerData> speakers_;
    Character mainSpeaker_;
};

} // namespace game
