#pragma once
#include "platform/base/geometry.h"

#include <string>

namespace app {

// What the program was called with.
struct Options {
    Options(int count, char** words);
    static int explain(); // how it is called; gives the program's result

    bool desktop = false, fullScreen = false, wrong = false;
    std::string content, storage, script; // "": as usual, or none
    platform::Point size{1138, 640};      // of the window
};

} // namespace app
