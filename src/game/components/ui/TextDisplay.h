#pragma once
#include "game/gameNamespace.h"
#include "platform/display/Container.h"
#include "platform/display/TextField.h"
#include "vessa/Component.h"

namespace game {

// Typewriter text: the characters of `queue` appear in `tf` one at a time. The owner formats the field and adds it to
// the entity's art.
//
//     TextDisplay* typewriter = sign->add<TextDisplay>();
//     typewriter->delay = 3;
//     typewriter->queue += "Welcome aboard!";
class TextDisplay : public Component {
public:
    std::string queue; // The characters that are still to be written.
    Ref<TextField> tf = make<TextField>();

    int delay = 0;          // Frames per character; 0 writes the whole queue at once.
    int lineMax = 0;        // The most lines shown; 0 for no limit.
    int lineCharMax = 0;    // The most characters on a line, two more on the first one; 0 for no limit.
    bool lineScroll = true; // At the line limit, drops the first line rather than the new characters.
    bool hasCaret = false, isCaretBlink = true;
    int caretDelay = 31; // The caret is shown or hidden for one frame more than this.

    // These take effect in the next frame.
    void clear() { clear_ = true; }   // Empties the field and the queue.
    void deleteLine() { ++deletes_; } // Deletes one character, like a backspace.

    const std::vector<std::string>& lines() const { return lines_; }
    const Ref<Container>& caret() const { return caret_; }

    void update(Container* art); // Runs one frame. The caret goes into `art`.

private:
    void updateCaret(Container* art);
    void moveCaret();
    void deleteCharacter();
    void writeStep();
    bool tryAppend(const std::string& character);
    bool addLine();
    void showLines();

    std::vector<std::string> lines_{""}; // One entry for each line of the field's layout; never empty.
    Ref<Container> caret_;
    int deletes_ = 0, duration_ = 0, caretCounter_ = 0;
    bool isFull_ = false, clear_ = false;
};

} // namespace game
