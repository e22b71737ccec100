#pragma once
#include "game/scenes/examples/ExampleScene.h"
#include "game/ui/popup/ProgressBox.h"

namespace game {
class CharacterDialogWindow;
}

namespace game::examples {

// Shows the kinds of popup: one with a character, the keyboard, the dialog window and the progress box.
// Open each with its button.
class CharacterPopup : public ExampleScene {
public:
    void loaded() override;
    void onKeyInput(const Value& key);

private:
    void openCharacterPopup();
    Story openKeyboard();
    Story playNextMessage();
    Story openDialogWindow();
    Story openProgressBox(ProgressBox::State state);

    std::string typed_;
    Weak<CharacterDialogWindow> window_;
    size_t messageIndex_ = 0;
};

} // namespace game::examples
