#pragma once
#include "app/Shell.h"
#include "devtools/devtoolsNamespace.h"
#include "platform/input/Keys.h"
#include "platform/input/Pointer.h"

#include <iosfwd>
#include <string>
#include <vector>

namespace devtools {

// Plays the game from a file, one command a line, once the program has started:
//
//     wait 2               seconds
//     tap 300 200          a place in the viewport; `tap 300 200 3` holds it for so many seconds
//     key Enter            or Escape, Space, Tab, Backspace, Left, Right, Up, Down, a letter, a digit
//     picture street.png   the viewport as it looks, one pixel for each unit
//     loadScene First test whatever the developer's console knows
//
// It is over when all is played, or with the first fault: a step of the start that fails, an uncaught error, a missing
// file, a command that nobody knows.
class Script : public Object {
public:
    Script(const std::string& file, Shell*);
    bool over() const { return played_ || failed(); }
    bool failed() const;

    // Knows more of them. The next line waits until what this one began is over.
    Callback<const std::string& /*line*/, Done& /*over*/, bool& /*known*/> otherCommands;

    Stories stories{this};

private:
    void watchFiles();
    void fault() { fault_ = true; }
    Story play();
    Done run(const std::string& line);
    Done wait(std::istream&);
    Done tap(std::istream&);
    Done key(std::istream&);
    Done picture(std::istream&);

    Ref<Shell> shell_;
    std::vector<std::string> lines_;
    Pointer pointer_;
    Keys keys_;
    int errorsBefore_;
    bool fault_ = false, played_ = false;
};

} // namespace devtools
