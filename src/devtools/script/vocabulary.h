#pragma once
// The commands and conditions that scripts can use. Any file in this folder adds its own by defining a table:
//
//     void enterDoor(Script& script, Arguments& arguments) {
//         tap(script, Locator::named(arguments.word()));
//         script.until([&] { return !script.sceneReady(); }, "the door did not open");
//     }
//     const ScriptCommands doorCommands{{"enter", enterDoor}};

#include "devtools/script/Arguments.h"

#include <initializer_list>
#include <utility>

namespace devtools {

class Script;

// A command runs frames until it has finished, and throws a ScriptFailure if it can't.
using ScriptCommand = void (*)(Script&, Arguments&);
// A condition, for `until` and `expect`, reads all its arguments and looks at the game without changing it.
using ScriptCondition = bool (*)(Script&, Arguments&);

struct ScriptCommands {
    ScriptCommands(std::initializer_list<std::pair<const char*, ScriptCommand>> rows);
};
struct ScriptConditions {
    ScriptConditions(std::initializer_list<std::pair<const char*, ScriptCondition>> rows);
};

ScriptCommand findCommand(const std::string& name); // Returns null for an unknown name.
// Evaluates "[not] CONDITION ARGUMENTS…".
bool holds(Script& script, Arguments condition);

} // namespace devtools
