#pragma once
// The developer's console, at the top left above the game: a line for commands, their answers, and errors. What is
// written while it is hidden is lost, but an error opens it.
//
// It obeys only after the unlock word, or where the developer tools have unlocked it.

#include "devtools/CommandTable.h"
#include "devtools/devtoolsNamespace.h"
#include "platform/base/Signal.h"
#include "platform/display/Container.h"
#include "platform/display/TextField.h"

namespace game {
class LongTermMemoryManager;
}

namespace devtools {

class Console : public Object {
public:
    Console(Container*, ShellApi*);

    bool active() const { return input_; }
    void show();
    void hide();
    void toggle();
    std::string versionString = "Core 0214 moxzadadavcore-0214#47@20181107T2118"; // its first line

    void log(const std::string& text, const Object* source = nullptr, bool replace = true);
    void logError(const std::string& text, const Object* source = nullptr);

    void processCommands(); // what is typed
    Answer processCommand(const std::string& line);
    Signal<const CommandTable::Words&> triggerCommand; // after each one that it knew

    void unlockConsole();
    bool unlocked() const;
    void shiftCommandHistoryIndex(int step); // 1: to an older one, −1: to a newer one

private:
    void addHistoryButtons(double size);
    TextField* addField(const TextFormat&, Color background, double alpha, double y);
    void write(const std::string&);
    void fitOutput();
    Ref<game::LongTermMemoryManager> memory() const;

    Ref<Container> container_;
    ShellApi* shellApi_; // lives as long as the program
    Ref<CommandTable> commands_;
    Ref<TextField> input_, output_, errors_; // while it is shown
    std::vector<Ref<Container>> historyButtons_;
    int historyIndex_ = -1; // in the commands of before; −1: none of them
};

} // namespace devtools
