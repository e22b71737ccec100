#pragma once
#include <string>

namespace game::ice {

// A talk with Al, by the ids of lines in the scene's "dialog.xml".
struct PdaTalk {
    std::string startingDialogId = {};  // The first line. By default the speaker says what is due.
    std::string endingDialogId = {};    // Al's last line. By default he says all that is linked.
    std::string dialogInitiator = "al"; // Who speaks first: "al" or "player".
};

} // namespace game::ice
