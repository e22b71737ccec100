#pragma once
#include "game/scenes/examples/ExampleScene.h"

namespace game {
class DialogData;
}

namespace game::examples {

// Shows a talking object that is no character, the signals of a speaker, and lines that announce events.
// Tap the post box, and ask the wizard to change your size.
class ComplexDialog : public ExampleScene {
public:
    void loaded() override;
    void removeAllDialog();

protected:
    void addCharacterDialog(Container* balloonContainer) override;
    void allCharactersLoaded() override;

private:
    void wizardStarted(DialogData& line);
    void wizardFinished(DialogData& line);
    void scalePlayer(double scale);
};

void describe(ClassOf<ComplexDialog>& c);

} // namespace game::examples
